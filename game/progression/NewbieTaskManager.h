// The newcomers' tasks. Until they are built everyone has finished them.
#pragma once

#include <cstdint>

#include "engine/host/Log.h"
#include "game/progression/tasks/TaskTypes.h"

class NewbieTaskManager {
public:
    static bool ExtraRewardReceived() {
        UNBUILT("newcomer tasks");
        return true;
    }
    static bool IsNewbieTaskFinished() { return ExtraRewardReceived(); }
    static void TryAddNewbieTaskValue(NewbieTaskType type, int value) {}
    // Which objects have been counted.
    static bool CanAdd(uint64_t guid) { return false; }
    static void AddCacheGuids(uint64_t guid) {}
};
