// Fits widgets to screens of all shapes.
#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Enumeration.h"

ENUMERATION(ScreenOrientation, LandscapeLeft, LandscapeRight)

// Keeps the sides of a widget clear of the notch that very wide screens have. Such a screen may lie either way round.
class LiuHaiSuit : public Component {
    DESCRIBED(LiuHaiSuit, Component)
public:
    int initLeft = 0, initRight = 0;  // offsets of its sides
    int toLeft = 0, toRight = 0;      // those while the notch is on its side
    ScreenOrientation changeOrientation = ScreenOrientation::LandscapeLeft;

    static bool IsLiuHai();
    static inline ScreenOrientation orientation = ScreenOrientation::LandscapeLeft;  // a window's never changes

protected:
    void Started() override { SetAnchors(); }
    void EachFrame() override;

private:
    void SetAnchors();
    ScreenOrientation lastOrientation = ScreenOrientation::LandscapeLeft;
};

// Other offsets of the sides, left and right, on such screens.
class ItemPositionCorrect : public Component {
    DESCRIBED(ItemPositionCorrect, Component)
public:
    Vec2 initPos, toPos;

protected:
    void Enabled() override;
};

// Covers any screen.
class ApplyScreenSize : public Component {
    DESCRIBED(ApplyScreenSize, Component)
protected:
    void Started() override;
};
