// Whether the downloaded groups of an island or an activity are here. Who needs their drawings enters them.
#pragma once

#include <string>

#include "game/assets/ABGroup.h"

class ACServerUtil {
public:
    static IABGroup* GetLevelABGroup(const std::string& levelName);
    static ABLoadingState GetLevelLoadState(const std::string& levelName);  // NONE without a group

    static bool IsLoadComplte();  // that of the present server island
    static bool IsLoadComplteByName(const std::string& levelName);
    static bool IsLoadComplteByName_B(const std::string& levelName);  // its companion
    static bool IsChainABGroupAllComplted(const std::string& levelName);
    static bool IsLimitedBuildLoadComplete(const std::string& eventName);
};

// The same for islands that a store delivers in packs.
class GPServerUtil {
public:
    static bool IsLoadComplte();  // that of the present one
    static bool IsLoadComplteByName(const std::string& levelName);
};
