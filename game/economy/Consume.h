// The activity that rewards spent energy.
#pragma once

#include "engine/host/Log.h"

class Consume {
public:
    static void AddConsumeExp(int amount) { UNBUILT("rewards for spent energy"); }
};
