// The packs that are always on offer, each once a day.
#pragma once

#include <string>

#include "features/shops/purchases/PurchaseShopData.h"
#include "game/lands/LandType.h"

class ResidentShopUtils {
public:
    // Those that the land offers now, the best first.
    static PurchaseShopData::List GetAvailableData(LandType land);
    static bool IsGiftPurchasedToday(const std::string& shopId);
    static void SetGiftPurchasedToday(const std::string& shopId);
    // After midnight all are on offer again.
    static void CheckRefresh();
};
