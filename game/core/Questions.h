// What the core asks features, each with the answer of a game without them; see Question.h.
#pragma once

#include "game/core/Question.h"

class DrawnObject;
class SceneObject;

namespace Questions {

// ---- guides ----
inline Question<bool()> IsGuiding{false};
inline Question<bool(int)> IsGuideDone{true};

// ---- panels ----

// ---- islands, goals and experience ----
inline Question<bool(int)> HasRole{true};        // the character of that number is awake
inline Question<bool(int, int)> HasHouse{true};  // of that BuildType, with so many stars
inline Question<bool()> IsLandOpen{true};        // but for what is bought

// ---- creatures ----
inline Question<DrawnObject*()> WeakestEnemy;
inline Question<float()> DragonsAsleep{0};  // seconds until all are awake

// ---- account, shops and settings ----

}  // namespace Questions
