// Where a window has closed, nothing takes the second of two quick taps: it was meant for the window.
#pragma once

#include "game/core/Singletons.h"

class SecondTap : public Component, public USingletonMono<SecondTap> {
    DESCRIBED(SecondTap, Component)
public:
    // From now on for a moment, around the place that was pressed last.
    void Catch();

protected:
    void EachFrame() override;
};
