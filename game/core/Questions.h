// What the core asks features, each with the answer of a game without them; see Question.h.
#pragma once

#include "game/core/Question.h"

class Cell;
class DrawnObject;
class Level;
class LevelData;
class SceneObject;

namespace Questions {

// ---- guides ----
inline Question<bool()> IsGuiding{false};
inline Question<bool(int)> IsGuideDone{true};
inline Question<bool(int)> IsGuideOpen{true};  // also while it leads to what it opens
// The button was clicked: whether it may answer.
inline Question<bool(const SceneObject&)> MayClick{true};

// ---- the finger ----
inline Question<bool(const DrawnObject*)> MayTouch{true};  // with none, the bare board
inline Question<bool(const DrawnObject&)> MayDrag{true};
inline Question<bool(const DrawnObject&)> TakesLongPress{false};  // or else it shows the object's chain
// Where an object belongs that was let go in a wrong place.
inline Question<const Cell*(const DrawnObject&)> GoesBackTo;
// Where the result of a merge appears, if not beside it.
inline Question<const Cell*()> MergesAt;

// ---- panels ----
// Panels wait meanwhile.
inline Question<bool()> KeepsScreen{false};
// Everything is closed, and panels wait: whether the feature opens something before them.
inline Question<bool()> OpensNext{false};

// ---- islands, goals and experience ----
inline Question<bool(int)> HasRole{true};        // the character of that number is awake
inline Question<bool(int, int)> HasHouse{true};  // of that BuildType, with so many stars
inline Question<bool()> HidesDeadLand{false};    // there is some to come yet, but for what is bought
// Now, or as it was so many seconds ago; without a change since the island was saved but for what has ended.
inline Question<int(const LevelData&, int)> QuickerEnergy{0};  // seconds by which each point comes sooner
inline Question<int(const LevelData&, int)> MoreEnergy{0};     // points by which the island holds more
inline Question<bool(const std::string&)> IsLive{false};       // the event of that level runs

// The place of a magic island among those of the VIP pass, from 1; 0 when the pass hasn't got it.
inline Question<int(const std::string&)> MagicStage{0};
inline Question<double()> VipPassLeft{0};  // seconds

// ---- creatures ----
inline Question<DrawnObject*()> WeakestEnemy;
inline Question<float()> DragonsAsleep{0};  // seconds until all are awake

}  // namespace Questions
