// Hides a part of an object while it is dead: its shine, its smoke.
#pragma once

#include "engine/scene/SceneObject.h"

class Component_DisableOnDeath : public Component {
    DESCRIBED(Component_DisableOnDeath, Component)
protected:
    void Enabled() override { checks = Run(Check()); }
    void Disabled() override { checks.Stop(); }

private:
    Routine Check();

    Ref<SceneObject> target;
    RoutineHandle checks;
};
