// The activity in which a look can be won, by the name of its level.
#pragma once

#include <string>

namespace SkinActivity {

bool IsOn(const std::string& activityLevel);
void Enter(const std::string& activityLevel);

}  // namespace SkinActivity
