// The activities of the home island that last for some days.
#pragma once

#include "engine/host/Log.h"

class MainlandActivityManager {
public:
    static void AddJigsawEnergy(int amount) { UNBUILT("the jigsaw activity"); }
};
