// The pass that brings gems each day.
#pragma once

#include "engine/host/Log.h"

class DailyPass {
public:
    static bool IsRunning() {
        UNBUILT("the daily pass");
        return true;
    }
};
