// The tasks of the week, from Monday to Monday. Each also gives experience for the week, and every forty of it open a
// reward.
#pragma once

#include "engine/text/Date.h"
#include "features/tasks/TaskList.h"
#include "features/tasks/TaskTypes.h"
#include "game/economy/Reward.h"

class WeeklyTaskManager {
public:
    static constexpr int rewardMax = 200, rewardInterval = 40, marks = rewardMax / rewardInterval;
    static TaskList tasks;

    static bool TryAddTaskValue(WeeklyTaskType type, int value) { return tasks.CountType(int(type), value); }
    // Whether a new week has begun.
    static bool CheckRefresh();
    static Date NextRefresh() { return lastRefreshTime.AddDays(7); }

    // ---- the week's experience, and its rewards from 1 to 5 ----
    static inline int currentExp = 0;
    static bool OnReceive(int taskID);  // whether it was there to claim; the caller gives its reward
    static bool IsExtraRewardReceived(int mark);
    static bool CanReceive(int mark) { return currentExp >= rewardInterval * mark && !IsExtraRewardReceived(mark); }
    static std::optional<Reward> ExtraReward(int mark);
    static std::optional<Reward> ClaimExtraReward(int mark);  // once: the caller gives it

private:
    static inline Date lastRefreshTime;  // the Monday that began the week
    static inline std::array<int, marks> rewardReceivedMark{};

    friend struct WeeklyTaskKeeper;
};
