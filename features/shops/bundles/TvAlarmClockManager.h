// The alarm clocks that are offered for a time on the home island; bought ones let the dragons sleep less. There are
// none yet: who adds some to the list offers them, as the island's stars are won.
#pragma once

#include <string>
#include <vector>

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
    static inline std::vector<TvAlarmClock> alarmClocks;
    static inline std::vector<std::string> purchasedAlarmIds;
    static inline std::vector<int> spawnedStarGoals;  // they have had their clock
    static inline int totalSleepReduction = 0;        // percent, of the clocks that were bought

    // The first one that is neither bought nor on the board, or none.
    static TvAlarmClock* GetNextAlarmClock();
    static TvAlarmClock* GetAlarmClockWithId(const std::string& id);
    static TvAlarmClock* GetAlarmClockWithStoreId(const std::string& storeId);

    // Which numbers of stars bring a clock now, three at most.
    static std::vector<int> GetAwardingStarGoals(int starCount);
    static void OnStarCountUpdated();
    static void OnEnterHome();  // the first stars of an island that was played before pass without one
    static void OnPurchaseAlarm(const std::string& alarmStoreId);
    static void OnAlarmsMerge() { totalSleepReduction = 50; }

private:
    static bool CanSpawnAlarm();
};
