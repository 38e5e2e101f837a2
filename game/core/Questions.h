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

// ---- creatures ----

// ---- account, shops and settings ----

}  // namespace Questions
