// The fog over one square: it shows what lies below once the player may open it, and blinks when all is ready.
#pragma once

#include "engine/render/SpriteRenderer.h"

class FogTile : public Component {
    DESCRIBED(FogTile, Component)
public:
    void ShowWhatLiesBelow(bool show);
    void Blink(bool on);

protected:
    void Started() override;

private:
    std::vector<PictureRef> pictures;  // that take turns
    Ref<SpriteRenderer> fogPic;
    Ref<SceneObject> fog_Fade;
};
