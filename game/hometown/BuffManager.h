// Boosts that last for a time.
#pragma once

#include "engine/host/Log.h"
#include "game/core/Singletons.h"

class BuffManager : public SingletonMgr<BuffManager> {
public:
    void UpdateBuff() { UNBUILT("timed boosts"); }
};
