// The activities of the islands beside the home island.
#pragma once

#include <string>
#include <vector>

#include "engine/host/Log.h"

class IslandActivityManager {
public:
    static inline bool m_IsLVDrawning = false;  // a new level of one is being unveiled; panels wait meanwhile
    // How much its character has of what the next part of the island costs.
    static float GetLvDrawmProgress() {
        UNBUILT("characters of activity islands");
        return 1;
    }
    // What the player has unlocked of the current island's materials.
    static std::vector<std::string> GetUnlockMaterialNameList() {
        UNBUILT("materials of activity islands");
        return {};
    }
};
