// What the player has bought in the shops, as far as it can be bought once only.
#pragma once

#include <string>

#include "engine/host/Log.h"

class ShopSaveManager {
public:
    static bool DidPurchaseStarterPack() {
        UNBUILT("the starter pack");
        return true;
    }
    // Copies in glass cases, by their ids.
    static bool HasPurchasedProgressionDupe(const std::string& id) {
        UNBUILT("copies that were bought");
        return false;
    }
    // Packs that are sold once, and bundles in chests.
    static bool HasPurchasedTimedBundleChest(const std::string& id) {
        UNBUILT("packs that were bought");
        return false;
    }
    static void PurchasedTimedBundleChest(const std::string& id) { UNBUILT("packs that were bought"); }
    static void HardCoinPurchaseMade(const std::string& pack) { UNBUILT("packs of gems that were bought"); }
    static void PurchasedProgressionDupe(const std::string& id) { UNBUILT("copies that were bought"); }
};
