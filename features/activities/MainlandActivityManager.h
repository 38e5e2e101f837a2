// The activities of the home island that last for some days.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/host/Log.h"

struct MainlandSunManager {
    bool m_IsTriggleSunIslandAc = false;  // the sun activity runs
};

struct ShipActivityManager {
    bool m_IsTriggleShipAc = false;  // the ship activity runs
};

struct WaterDropMgr {
    bool IsInEventTime() const {
        UNBUILT("the water drops");
        return false;
    }
};

class MainlandActivityManager {
public:
    // Of the activity that runs for a day; 0 without one.
    static int GetDailyActivityID() { return 0; }
    // By the level that stands for it.
    static bool IsActivityInTime(const std::string& activityLevel) { return false; }

    // The groups of activities that the player has been at, and of looks that he was given; none for a new player. Each
    // start loads them, though their time is over.
    static inline std::optional<std::vector<std::string>> m_RecordActivityName;
    static void AddActivityGroup(const std::string& group) {
        auto& record = m_RecordActivityName ? *m_RecordActivityName : m_RecordActivityName.emplace();
        if (std::find(record.begin(), record.end(), group) == record.end()) record.push_back(group);
    }

    static inline MainlandSunManager SunMgr;
    static inline ShipActivityManager ShipMgr;
    static inline WaterDropMgr waterDropMgr;
};
