// A side of the Hud: a base class of it with a file of its own.
#pragma once

#include "game/ui/widgets/SetShown.h"

class Hud;

template <class Side>
class HudSide {
protected:
    Hud& Owner();
    const Hud& Owner() const { return const_cast<HudSide*>(this)->Owner(); }
};

// Each side's source says it once, where Hud is known.
#define DEFINE_HUD_SIDE(Side)                                \
    template <>                                              \
    Hud& HudSide<Side>::Owner() {                            \
        return static_cast<Hud&>(static_cast<Side&>(*this)); \
    }
