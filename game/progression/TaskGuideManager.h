// The task guide: one task after another, on the main land.
#pragma once

#include <cstdint>

#include "engine/host/Log.h"
#include "game/progression/tasks/TaskTypes.h"

class TaskGuideManager {
public:
    static bool TryAddTaskValue(TaskGuideType type, int value) {
        UNBUILT("the task guide");
        return false;
    }
    // Which objects have been counted.
    static bool CanAddGuid(uint64_t guid) { return false; }
    static void AddGuid(uint64_t guid) {}
};
