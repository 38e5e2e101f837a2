// The alarm clocks that are offered for a time on the home island; bought ones let the dragons sleep less.
#pragma once

#include <string>

#include "engine/host/Log.h"

struct TvAlarmClock {
    std::string id;
    int timeout = 0;  // seconds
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
