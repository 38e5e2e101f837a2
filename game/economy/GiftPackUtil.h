// Offers packs when the player may need them.
#pragma once

#include "engine/host/Log.h"

class GiftPackUtil {
public:
    static void TryAddCoinSupplyGift() { UNBUILT("the daily pack of coins"); }
};
