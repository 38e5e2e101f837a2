// The character on the HUD that comments on what happens.
#pragma once

#include "engine/host/Log.h"
#include "engine/scene/Enumeration.h"

class TvTamselHud {
public:
    NESTED_ENUMERATION(Expression, Normal, Happy, Excited, Worried, Surprised, Impressed)

    // Plays it with that chance. Without the character nothing happens.
    static void SetExpression(Expression expression, float chance = 1) { UNBUILT("the guide character"); }
};
