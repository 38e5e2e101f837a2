// The task guide: one task after another, on the main land.
#pragma once

#include "engine/host/Log.h"

enum class TaskGuideType : int {};

class TaskGuideManager {
public:
    static bool TryAddTaskValue(TaskGuideType type, int value) {
        UNBUILT("the task guide");
        return false;
    }
};
