// Makes objects around its own from time to time.
#pragma once

#include "engine/host/Log.h"
#include "engine/scene/SceneObject.h"

class DrawnObject;

class Component_Spawner : public Component {
    DESCRIBED(Component_Spawner, Component)
public:
    void Init(DrawnObject& owner) { UNBUILT("spawners"); }
};
