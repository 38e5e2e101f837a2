// Whatever has a colour that others may change over time: sprites, widgets, texts, figures.
#pragma once

#include "engine/scene/Vector.h"

class Tinted {
public:
    virtual Color Tint() const = 0;
    virtual void SetTint(Color to) = 0;

protected:
    ~Tinted() = default;
};
