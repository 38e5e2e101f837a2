// The boost activity: spent energy brings it forward.
#pragma once

#include "engine/host/Log.h"
#include "game/core/Singletons.h"

class DrawnBuffManager : public SingletonMgr<DrawnBuffManager> {
public:
    void AddBuffExp(int amount) { UNBUILT("the boost activity"); }
};
