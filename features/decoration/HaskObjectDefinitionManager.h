// The kinds of decorations of the home-decoration island.
#pragma once

#include "engine/host/Log.h"
#include "game/core/Singletons.h"

class HaskObjectDefinitionManager : public SingletonMgr<HaskObjectDefinitionManager> {
public:
    void SetFirstHouse() { UNBUILT("the home-decoration island"); }
    void AddGuideChair() {}
};
