// The tasks of the day.
#pragma once

#include "engine/host/Log.h"
#include "game/progression/tasks/TaskTypes.h"

class DailyTaskManager {
public:
    static bool TryAddTaskValue(DailyTaskType type, int value) {
        UNBUILT("daily tasks");
        return false;
    }
};
