// The guide tasks teach the ways of the main island, one after another, from its fifth level on. A week after they have
// begun nothing counts any more.
#pragma once

#include <string>

#include "engine/text/Date.h"
#include "features/tasks/TaskList.h"
#include "features/tasks/TaskTypes.h"

class TaskGuideManager {
public:
    static constexpr int durationDays = 7, firstLevel = 5;
    static TaskList tasks;

    static bool TryAddTaskValue(TaskGuideType type, int value);  // whether such a task is at its target now
    static CountedTask* GetCurrentTaskVo();                      // the first that isn't claimed, or none

    // ---- the week, which begins when the button for them first shows ----
    static bool RecordEndTime();  // whether it began now
    static bool IsInEventTime();
    static double SecondsLeft();

    // ---- things that count only once, however often their island is loaded ----
    static inline std::vector<std::string> cacheGuids;
    static bool CanAddGuid(uint64_t guid);
    static void AddGuid(uint64_t guid) { cacheGuids.push_back(std::to_string(guid)); }

private:
    static inline std::optional<Date> endTime;

    friend struct GuideTaskKeeper;
};
