// The packs that are on sale for some hours, a list for each kind of island.
#pragma once

#include <string>

#include "engine/host/Log.h"
#include "game/travel/schedule/LandType.h"

class PurchaseShopUtils {
public:
    static bool HaveCurShopItem(const std::string& shopId, LandType land = LandType::MainLand) {
        UNBUILT("packs for some hours");
        return true;
    }
    // Once for each pack.
    static void TryAddShopData(const std::string& shopId, LandType land = LandType::MainLand) {
        UNBUILT("packs for some hours");
    }
};
