// The tasks of the day: seven drawn at midnight. Who has done all of them gets the day's own reward; five such days
// make a round.
#pragma once

#include "engine/text/Date.h"
#include "features/tasks/TaskList.h"
#include "features/tasks/TaskTypes.h"
#include "game/economy/Reward.h"

class DailyTaskManager {
public:
    static constexpr int dailyTaskCount = 7, totalDays = 5;
    static TaskList tasks;

    static bool TryAddTaskValue(DailyTaskType type, int value) { return tasks.CountType(int(type), value); }
    // Whether new tasks were drawn: a day has begun, or it was asked for.
    static bool CheckRefresh(bool forceRefresh = false);
    static Date NextRefresh() { return lastRefreshTime.AddDays(1); }

    // ---- the reward for all of a day ----
    static inline int allTaskFinishDays = 0;  // of this round
    static inline bool extraRewardReceived = false;
    static bool HaveExtraReward() { return tasks.AllDone() && !extraRewardReceived; }
    static std::optional<Reward> ExtraReward(int day);  // from 1
    // Today's, once: the caller gives it.
    static std::optional<Reward> ClaimExtraReward();

private:
    static void RandomDailyTasks();
    static inline Date lastRefreshTime;  // midnight of the day when they were drawn

    friend struct DailyTaskKeeper;
};
