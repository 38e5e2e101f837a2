// The activity in which a look can be won, by the name of its level.
#pragma once

#include <string>

#include "engine/scene/Event.h"

namespace SkinActivity {

bool IsOn(const std::string& activityLevel);
// `leaving` is called when the player goes there; what must be downloaded first is offered meanwhile.
void Enter(const std::string& activityLevel, const Callback<>& leaving);

}  // namespace SkinActivity
