// The building of the home island that can be finished only for a time.
#pragma once

#include "engine/host/Log.h"

class LimitedIslandBuildMgr {
public:
    static void AddExp(int amount) { UNBUILT("the limited build"); }
    static void AddPieceCount(int count) {}
};
