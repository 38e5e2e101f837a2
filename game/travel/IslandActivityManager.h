// The activities of the islands beside the home island.
#pragma once

#include <string>
#include <vector>

#include "engine/host/Log.h"

class IslandActivityManager {
public:
    static inline bool m_IsLVDrawning = false;  // a new level of one is being unveiled; panels wait meanwhile
    // What the player has unlocked of the current island's materials.
    static std::vector<std::string> GetUnlockMaterialNameList() {
        UNBUILT("materials of activity islands");
        return {};
    }
};
