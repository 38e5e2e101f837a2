// The alarm clocks that are offered for a time on the home island; bought ones let the dragons sleep less.
#pragma once

#include <string>

#include "engine/host/Log.h"

struct TvAlarmClock {
    std::string id;
    std::string iapId;       // its pack in the store's catalogue
    std::string prefabName;  // what stands for it on the board
    int sleepReduction = 0;  // percent
    int timeout = 0;         // seconds
    int discount = 0;        // percent
    std::string attachedDrawnObjectGuid;
};

class TvAlarmClockManager {
public:
    // The first one that qualifies and isn't on the board, or none.
    static TvAlarmClock* GetNextAlarmClock() {
        UNBUILT("alarm clocks");
        return nullptr;
    }
    static TvAlarmClock* GetAlarmClockWithId(const std::string& id) {
        UNBUILT("alarm clocks");
        return nullptr;
    }
    static inline int totalSleepReduction = 0;  // percent, of the clocks that were bought
    static void OnAlarmsMerge() { totalSleepReduction = 50; }
};
