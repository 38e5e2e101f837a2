// Packs that come when something happens.
#pragma once

#include <string>

#include "game/lands/LandType.h"

class GiftPackUtil {
public:
    // From now on for some hours, and its page opens. False when it can't be bought, or no longer.
    static bool Offer(const std::string& shopId, LandType land = LandType::MainLand);
    // For what he has shown no need of: its page opens only when no other one did by itself today; its icon comes
    // anyway.
    static bool Suggest(const std::string& shopId);
    // Coins for who spends some, once a day. Whether it was offered.
    static bool TryAddCoinSupplyGift();
};
