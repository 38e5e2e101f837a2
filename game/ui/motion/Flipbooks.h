// Pictures that change by themselves.
#pragma once

#include "engine/render/Pictured.h"
#include "engine/render/SpriteRenderer.h"
#include "game/core/time/Timer.h"

class Sprite;

namespace Marrick {

// Shows one picture after the other. All that have the same speed and number of pictures show the same one.
class SpritesAnim : public Component {
    DESCRIBED(SpritesAnim, Component)
public:
    float speed = 10;  // pictures a second
    std::vector<PictureRef> arr;

protected:
    void Created() override { EachFrame(); }
    void EachFrame() override;

private:
    int ind = -1;
};

}  // namespace Marrick

// Shows the pictures "libao_00" to "libao_89", or others so numbered, on a sprite of the UI.
class FrameSprite : public Component {
    DESCRIBED(FrameSprite, Component)
public:
    bool ActivateWait = true;  // it plays; otherwise nothing is seen
    std::string spriteName = "libao_";
    int length = 90;
    float fireRate = 0.2f;  // seconds for each picture

protected:
    void EachFrame() override;

private:
    int i = 0;
    double nextFire = 0;
};

// Shows one of its pictures, by chance.
class Component_RandomizedSprite : public Component {
    DESCRIBED(Component_RandomizedSprite, Component)
public:
    std::vector<PictureRef> sprites;

protected:
    void Created() override;
};

// Shows its picture for short moments only, as eyelids do.
class Component_Blinker : public Component {
    DESCRIBED(Component_Blinker, Component)
public:
    void TryFirstUnblink();

protected:
    void Started() override;
    void EachFrame() override;

private:
    void Unblink();
    Ref<Renderable> picture;
    Timer m_blinkDelay, m_blinkDuration{0.2f};
    bool m_blinking = false;
    int m_updatesToFirstUnblink = 3;
};

// Is worn in December.
class ChristmasHat : public Component {
    DESCRIBED(ChristmasHat, Component)
protected:
    void Started() override;
};
