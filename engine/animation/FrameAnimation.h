// Shows pictures one after the other, on the sprite of its object.
#pragma once

#include "engine/render/Pictured.h"
#include "engine/scene/SceneObject.h"

class FrameAnimation : public Component {
    DESCRIBED(FrameAnimation, Component)
public:
    std::vector<PictureRef> frames;
    float framesPerSecond = 30;
    bool loop = true;

    void Restart() { time = 0; }

protected:
    void Enabled() override;
    void EachFrame() override;

private:
    void Show();
    float time = 0;
};
