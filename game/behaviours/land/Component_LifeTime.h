// Shows how long an object still lives.
#pragma once

#include "engine/host/Log.h"
#include "engine/scene/SceneObject.h"

class DrawnObject;

class Component_LifeTime : public Component {
    DESCRIBED(Component_LifeTime, Component)
public:
    void Init(DrawnObject& owner) { UNBUILT("the display of lifetimes"); }
    void UpdateProgress(int secondsLeft) {}
};
