// Whether a reward waits in a list of tasks, or for all of them: the red marks at tabs and buttons.
#pragma once

class TaskRedUtils {
public:
    static constexpr int dailyGuideMark = 31, weeklyGuideMark = 31;  // the guides that open these lists
    static bool IsOpen(int guide);

    static bool HaveDailyTaskRed();
    static bool HaveWeeklyTaskRed();
    static bool HaveNewbieTaskRed();
    static bool HaveNewbieTaskRedByLevel(int level);
    static bool HaveAnyRed() { return HaveDailyTaskRed() || HaveWeeklyTaskRed() || HaveNewbieTaskRed(); }
};
