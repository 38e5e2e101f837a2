// Which bundles were bought, and how a bought one reaches the player: in its chest on the home island.
#pragma once

#include <string>

#include "game/shops/bundles/BundleService.h"

class BundleStore {
public:
    // Once bought, its chest opens.
    static bool IsBought(const BundleData& bundle);
    // There is such a chest, and all that it holds.
    static bool CanGive(const BundleData& bundle);
    // The chest that stands on the island is the player's now. Without one, or for who pays twice, another comes.
    static void Give(const BundleData& bundle);

    static int GetPremiumCost(const BundleData& bundle);  // in gems
};
