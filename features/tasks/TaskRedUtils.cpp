/*
 * Tells whether a red mark is due by asking the task managers anew at each call, so no mark is
 * ever stored here.
 */
#include "features/tasks/TaskRedUtils.h"

#include "features/guides/GuideManager.h"
#include "features/tasks/DailyTaskManager.h"
#include "features/tasks/NewbieTaskManager.h"
#include "features/tasks/WeeklyTaskManager.h"
#include "game/devtools/CheatManager.h"

// The cheat opens a list even if its guide wasn't done.
bool TaskRedUtils::IsOpen(int guide) {
    return GuideManager::IsAlreadyGuide(guide) || CheatManager::Instance()->JumpGuide;
}

bool TaskRedUtils::HaveDailyTaskRed() {
    return IsOpen(dailyGuideMark) && (DailyTaskManager::tasks.HaveRed() || DailyTaskManager::HaveExtraReward());
}

bool TaskRedUtils::HaveWeeklyTaskRed() {
    if (!GuideManager::IsAlreadyGuide(weeklyGuideMark)) return false;
    // Marks count from 1, the last one included.
    for (int mark = 1; mark <= WeeklyTaskManager::marks; ++mark)
        if (WeeklyTaskManager::CanReceive(mark)) return true;
    return WeeklyTaskManager::tasks.HaveRed();
}

bool TaskRedUtils::HaveNewbieTaskRed() { return NewbieTaskManager::tasks.HaveRed() || NewbieTaskManager::CanReceive(); }

// Looks at the tasks of one level only, for the mark on that level's button.
bool TaskRedUtils::HaveNewbieTaskRedByLevel(int level) {
    for (const CountedTask* each : NewbieTaskManager::OfLevel(level))
        if (each->CanReceive()) return true;
    return false;
}
