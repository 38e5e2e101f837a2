// What somebody takes, and what he gives for it: both at once, so that no end of the game comes between.
#pragma once

#include "engine/scene/Vector.h"
#include "features/orders/MaterialOrder.h"
#include "game/economy/Reward.h"

class DrawnObject;

struct Exchange {
    MaterialOrder order;
    std::vector<Reward> things;  // objects

    bool HasRoom() const;  // on the island
    // False, and nothing happens, when something is missing or there is no room. What he gives comes from `place`.
    bool Make(const DrawnObject& guest, Vec2 place);
};
