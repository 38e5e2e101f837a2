// Packs that come when something happens.
#pragma once

#include <string>

#include "game/lands/LandType.h"

class GiftPackUtil {
public:
    // From now on for some hours, and its page opens. False when it can't be bought, or no longer.
    static bool Offer(const std::string& shopId, LandType land = LandType::MainLand);
    // Coins for who spends some, once a day. Whether it was offered.
    static bool TryAddCoinSupplyGift();
};
