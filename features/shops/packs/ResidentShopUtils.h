// The packs that are always on offer, each once a day.
#pragma once

#include <string>

#include "engine/text/Date.h"
#include "features/shops/purchases/PurchaseShopData.h"
#include "game/lands/LandType.h"

class ResidentShopUtils {
public:
    // Those that the land offers now, the best first.
    static PurchaseShopData::List GetAvailableData(LandType land);
    static bool IsGiftPurchasedToday(const std::string& shopId);
    // It counts for the day on which it was paid for.
    static void SetGiftPurchased(const std::string& shopId, Date paidAt);
    // After midnight all are on offer again.
    static void CheckRefresh();
};
