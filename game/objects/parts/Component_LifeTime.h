// Shows over an object that dies by itself how long it still lives.
#pragma once

#include "engine/scene/SceneObject.h"

class Component_ProgressMeter;
class DrawnObject;

class Component_LifeTime : public Component {
    DESCRIBED(Component_LifeTime, Component)
public:
    void Init(DrawnObject& owner);
    void UpdateProgress(int secondsLeft);
    void UpdateProgressSort(int offset);  // with the object, when that changes its layer

private:
    Ref<Component_ProgressMeter> m_progressMeter;
};
