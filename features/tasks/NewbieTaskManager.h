// The newcomers' tasks, a handful for each of the island's first eight levels. Who has done all gets a last reward, and
// they are over.
#pragma once

#include <string>

#include "features/tasks/TaskList.h"
#include "features/tasks/TaskTypes.h"
#include "game/economy/Reward.h"

class NewbieTaskManager {
public:
    static constexpr int lastLevel = 8;
    static TaskList tasks;

    static void TryAddNewbieTaskValue(NewbieTaskType type, int value);
    // The home island's level, also while the player is elsewhere; 0 before there is one.
    static int GetMainLandLevel();
    static std::vector<CountedTask*> OfLevel(int level);

    // ---- the last reward ----
    static const std::vector<Reward>& ExtraReward();
    static inline bool isExtraRewardReceived = false;
    static bool ExtraRewardReceived() { return isExtraRewardReceived; }
    static bool CanReceive() { return tasks.AllDone() && !isExtraRewardReceived; }
    static bool SetExtraRewardReceived();  // whether it was there to claim; the caller gives it
    static bool IsNewbieTaskFinished() { return isExtraRewardReceived && tasks.AllReceived(); }

    // ---- things that count only once, however often their island is loaded ----
    static inline std::vector<std::string> newbieTaskGuids;
    static bool CanAdd(uint64_t guid);
    static void AddCacheGuids(uint64_t guid) { newbieTaskGuids.push_back(std::to_string(guid)); }
};
