// The tasks of the week.
#pragma once

#include "engine/host/Log.h"

enum class WeeklyTaskType : int {};

class WeeklyTaskManager {
public:
    static bool TryAddTaskValue(WeeklyTaskType type, int value) {
        UNBUILT("weekly tasks");
        return false;
    }
};
