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
    static void PurchasedProgressionDupe(const std::string& id) { UNBUILT("copies that were bought"); }
};
