// Turns a creature towards where it flies, or towards what it works on.
#pragma once

#include "game/ui/motion/TvRotator.h"

class DrawnObject;

class Component_RotatesWithMovement : public TvRotator {
    DESCRIBED(Component_RotatesWithMovement, TvRotator)
public:
    Ref<DrawnObject> FlipTarget;

protected:
    void Started() override;
    Vec3 Place() const override;
    float Way() override;

private:
    Ref<DrawnObject> m_drawnObject;
};
