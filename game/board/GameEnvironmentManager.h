// The weather over a level.
#pragma once

#include "engine/host/Log.h"

class GameEnvironmentManager {
public:
    static void UpdateEnvironment() { UNBUILT("weather"); }
};
