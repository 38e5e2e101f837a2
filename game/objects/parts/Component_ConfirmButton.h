// The tick that appears over an object whose tap is to be confirmed.
#pragma once

#include "engine/scene/SceneObject.h"

class DrawnObject;

class Component_ConfirmButton : public Component {
    DESCRIBED(Component_ConfirmButton, Component)
public:
    Ref<DrawnObject> forObject;
    void Clicked();

protected:
    void Created() override;
};
