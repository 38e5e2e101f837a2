// Keeps the sides of a widget clear of the notch that very wide screens have. Such a screen may lie either way round.
#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Enumeration.h"

ENUMERATION(ScreenOrientation, LandscapeLeft, LandscapeRight)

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
