// Something that looks different in the game's Chinese package.
#pragma once

#include "engine/scene/SceneObject.h"

class AdsItem : public Component {
    DESCRIBED(AdsItem, Component)
public:
    Ref<SceneObject> ads_GP, ads_Cn;

protected:
    void Enabled() override;
};
