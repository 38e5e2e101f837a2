// The heads-up display of a level: bars, buttons and red marks.
#pragma once

#include "game/core/Singletons.h"

class Hud : public Component, public USingletonMono<Hud> {
    DESCRIBED(Hud, Component)
public:
    // Tells the player that the server can't be reached; once until it is closed.
    void ShowOfflinePop();
};
