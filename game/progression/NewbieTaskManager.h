// The newcomers' tasks. Until they are built everyone has finished them.
#pragma once

#include "engine/host/Log.h"

enum class NewbieTaskType : int {};

class NewbieTaskManager {
public:
    static bool ExtraRewardReceived() {
        UNBUILT("newcomer tasks");
        return true;
    }
    static bool IsNewbieTaskFinished() { return ExtraRewardReceived(); }
    static void TryAddNewbieTaskValue(NewbieTaskType type, int value) {}
};
