// Where the rounds of an object that shoots start.
#pragma once

#include "engine/host/Log.h"
#include "engine/scene/SceneObject.h"

class DrawnObject;

class Component_ProjectileLauncher : public Component {
    DESCRIBED(Component_ProjectileLauncher, Component)
public:
    void Init(DrawnObject& owner) { UNBUILT("projectiles"); }
    void StartShootingAt(DrawnObject& target) { UNBUILT("projectiles"); }
    void StopShootingAt(DrawnObject& target) {}
    void StopShooting() {}
};
