// The activities of the home island that last for some days.
#pragma once

#include <string>

#include "engine/host/Log.h"

struct MainlandSunManager {
    bool m_IsTriggleSunIslandAc = false;  // the sun activity runs
};

class MainlandActivityManager {
public:
    // By the level that stands for it.
    static bool IsActivityInTime(const std::string& activityLevel) { return false; }
    static void AddJigsawEnergy(int amount) { UNBUILT("the jigsaw activity"); }

    static inline MainlandSunManager SunMgr;
};
