// For developers, from a debugger or a test: how far an island's book and its first person's wish have come.
#pragma once

#include <string>

namespace ActivityUtils {

void CheckAtlasProgresss(const std::string& levelID);
void CheckRoleData();

}  // namespace ActivityUtils
