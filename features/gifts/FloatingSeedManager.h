// Which levels have drifting seeds, and how many the player has had of late: who has had many sees fewer.
#pragma once

#include <string>

#include "engine/text/Date.h"
#include "game/core/time/SyncTime.h"

class FloatingSeedManager {
public:
    static void Init();
    static void LoadConfigData(const std::string& table);

    // Begins a new period when it is time.
    static void CheckRefresh();
    static inline Date lastRefreshTime = SyncTime::Greenwich0();  // the period's begin, UTC
    static inline int FloatingWeightRefreshHour = 6;              // its length
    static inline int curFloatingSeedsCount = 0;                  // in it

    // Whether one may come that gives something for watching a film.
    static bool CheckFloatingAD();
    static void SetFloatingADTime() { lastFloatingADTime = SyncTime::UtcNow(); }
    static constexpr int FloatingADRefreshHour = 1;
    static inline Date lastFloatingADTime = SyncTime::Greenwich0();
};
