// What the player has bought that can be bought once only, what the shops have on offer, and when they get new goods.
#pragma once

#include <string_view>

#include "features/shops/state/SaveData_Shop.h"

class ShopSaveManager {
public:
    static constexpr int NormalShopRefreshHour = 6;
    static inline SaveData_Shop state;

    // ---- what was bought ----

    static bool DidPlayerActivateUnlock(std::string_view saveId);
    static void NewUnlockActivated(const std::string& saveId);
    static bool HardCoinEverPurchased(std::string_view pack);
    static void HardCoinPurchaseMade(const std::string& pack);
    static bool DidPurchaseEventTimedOffer(std::string_view id);
    static void EventTimedOfferPurchased(const std::string& id);
    // Bundles in chests, and packs that are sold once.
    static bool HasPurchasedTimedBundleChest(std::string_view id);
    static void PurchasedTimedBundleChest(const std::string& id);
    // Copies in glass cases.
    static bool HasPurchasedProgressionDupe(std::string_view id);
    static void PurchasedProgressionDupe(const std::string& id);
    static void RemovePurchasedProgressionDupe(const std::string& id);

    // None when the timed shop doesn't offer it.
    static SaveData_TimedShopEntry* TimedShopEntry(std::string_view timedShopId);
    static void PurchaseSmartTimedShopItem(std::string_view timedShopId);
    static SaveData_ShopLimitedItem* GetIngredientSaveDataDefinition(std::string_view shopId);

    // ---- new goods ----

    // Seconds; below 0 when new goods are overdue.
    static double GetNextRefreshTime();
    // Every six hours, counted from the first time.
    static void CheckRefresh();
    // At once, and only what this land offers; the six hours go on.
    static void ForceRefresh(LandType land) { RefreshShopDatas(land); }

private:
    static void RefreshShopDatas(LandType land);
};
