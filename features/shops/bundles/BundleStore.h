// Which bundles were bought, and how a bought one reaches the player: it lies in its chest on the home island.
#pragma once

#include <string>

#include "features/shops/bundles/BundleService.h"

class BundleStore {
public:
    static bool IsBought(const BundleData& bundle);
    // All that it holds exists.
    static bool CanGive(const BundleData& bundle);
    // Into the chest that stands on the island. Without one, or for who pays twice, its things come in an orb.
    static void Give(const BundleData& bundle);

    static int GetPremiumCost(const BundleData& bundle);  // in gems
};
