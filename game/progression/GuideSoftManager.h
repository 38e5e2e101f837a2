// The guides that only hint and never hold the player up.
#pragma once

#include "engine/host/Log.h"

class GuideSoftManager {
public:
    static void EndUnlockMist() { UNBUILT("soft guides"); }
};
