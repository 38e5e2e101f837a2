// A house in which dragons sleep.
#pragma once

#include "engine/host/Log.h"
#include "engine/scene/SceneObject.h"

class Component_MonsterHome : public Component {
    DESCRIBED(Component_MonsterHome, Component)
public:
    void MakeFocusedHome() { UNBUILT("dragon homes"); }
};
