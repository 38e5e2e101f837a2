// The tasks of the week.
#pragma once

#include "engine/host/Log.h"
#include "game/progression/tasks/TaskTypes.h"

class WeeklyTaskManager {
public:
    static bool TryAddTaskValue(WeeklyTaskType type, int value) {
        UNBUILT("weekly tasks");
        return false;
    }
};
