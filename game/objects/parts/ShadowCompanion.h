// Marks the shadow of a board object, so that all its shadows can be switched off together.
#pragma once

#include "engine/scene/SceneObject.h"

class ShadowCompanion : public Component {
    DESCRIBED(ShadowCompanion, Component)
public:
    void TurnOffShadow() { Object().SetActive(false); }
    void TurnOnShadow() { Object().SetActive(true); }
};
