// The VIP pass: rewards for the tasks of sixteen days.
#pragma once

#include "engine/host/Log.h"

enum class VipDailyTaskType : int {};

class VipBattlePassMgr {
public:
    static bool TryAddTaskValue(VipDailyTaskType type, int value) {
        UNBUILT("the VIP pass");
        return false;
    }
};
