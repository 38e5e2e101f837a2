// What the core asks features, each with the answer of a game without them; see Question.h.
#pragma once

#include "game/core/Question.h"

class DrawnObject;
class Level;
class SceneObject;

namespace Questions {

// ---- guides ----
inline Question<bool()> IsGuiding{false};
inline Question<bool(int)> IsGuideDone{true};

// ---- the finger ----
inline Question<bool(const DrawnObject&)> MayDrag{true};
inline Question<bool(const DrawnObject&)> TakesLongPress{false};  // or else it shows the object's chain

// ---- panels ----

// ---- islands, goals and experience ----
inline Question<bool(int)> HasRole{true};                 // the character of that number is awake
inline Question<bool(int, int)> HasHouse{true};           // of that BuildType, with so many stars
inline Question<bool()> IsLandOpen{true};                 // but for what is bought
inline Question<int(const Level&)> QuickerEnergy{0};      // seconds by which each point comes sooner
inline Question<int(const Level&)> MoreEnergy{0};         // points by which the island holds more
inline Question<bool(const std::string&)> IsLive{false};  // the event of that level runs

// ---- creatures ----
inline Question<DrawnObject*()> WeakestEnemy;
inline Question<float()> DragonsAsleep{0};  // seconds until all are awake

// ---- account, shops and settings ----

}  // namespace Questions
