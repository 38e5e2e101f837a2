// What the shops remember of the player. The record is the live state itself; ShopSaveManager holds it.
//
// Times are file times on the game's clock; 0 stands for never.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "features/passes/daily/DailyPass.h"
#include "game/lands/LandType.h"
#include "game/objects/definitions/ChainNameManager.h"
#include "game/save/records/SaveFields.h"

// An offer of the coin shop, until the next refresh.
struct SaveData_ShopLimitedItem {
    std::string m_prefabId;  // the row's shop id
    int m_totalPurchased = 0;
    std::string tag;                           // by which the shop that owns the list knows why it is offered
    bool isBuilding = false, builded = false;  // belongs to a building under construction, or to a completed one
    bool isActivityItem = false;
    int extraShopType = 0;  // 1: of the water drops
    static const SaveFields<SaveData_ShopLimitedItem> fields;

    BuildType GetBuidType() const;  // what the tag names, or else none
};

struct SaveData_TimedShopEntry {
    std::string m_timedShopId, m_prefabId;
    int m_saleLimit = 0, m_timesPurchased = 0;
    static const SaveFields<SaveData_TimedShopEntry> fields;
};

// A pack that is sold for some hours.
struct SaveData_PurchaseShop {
    std::string shopId;
    int64_t disappearTime = 0;
    static const SaveFields<SaveData_PurchaseShop> fields;

    double GetLeftTime() const;  // seconds
    bool ShoudDisapper() const { return GetLeftTime() <= 0; }
};

// A lottery of the decoration island; LotteryBase.h tells of it. Its tickets and points are currencies.
struct SaveData_Lottery {
    int todayDrawCount = 0, todayFreeDrawCount = 0;
    int guaranteedValue = 0;  // misses since the last of the two best qualities
    int64_t nextFreeDrawTime = 0;
    int lotteryTicket = 0, lotteryPoints = 0;
    int64_t nextRestDrawTime = 0;        // midnight of the day that the first two belong to
    bool haveClickTenDrawGuide = false;  // the first ten draws for coins, which are a fixed set
    static const SaveFields<SaveData_Lottery> fields;
};

struct SaveData_Shop {
    std::vector<std::string> UnlocksActivatedByPlayer;
    std::vector<std::string> HardCoinIDsPurchased;  // packs of gems
    std::vector<std::string> EventTimedOffersPurchased;
    std::vector<std::string> PurchasedTimedBundleChests;  // and packs that are sold once
    std::vector<std::string> PurchasedProgressionDupes;
    bool DidPurchasePremiumLand = false, DidPurchasePremiumLand2 = false, DidPurchasePremiumLand3 = false;
    bool DidPurchaseStarterPack = false;
    std::vector<std::string> AwaitedPacks;  // paid for, but their goods are still to come
    int64_t lastPaidAt = 0;                 // for the last of them; a file time
    std::vector<std::string> EffectsHad;    // of packs whose letter waits, as another effect has failed
    std::vector<SaveData_TimedShopEntry> SmartTimedShopEntries;

    // What the coin shop offers: two tabs, and the special one of each island.
    using Offers = std::vector<SaveData_ShopLimitedItem>;
    Offers ingreditentShopLimitedItems, houseShopLimitedItems;
    Offers specialShopLimitedItems, specialShopLimitedItems_SpecialLevel, specialShopLimitedItems_ServerLevel,
        specialShopLimitedItems_GPLevel, specialShopLimitedItems_MagicLevel, specialShopLimitedItems_Ocean;
    Offers* SpecialItemsOf(LandType land);  // none where nothing special is sold

    // Packs that are on sale now, in the order in which they came.
    using Packs = std::vector<SaveData_PurchaseShop>;
    Packs purchaseLimitItems, purchaseLimitItems_AC, purchaseLimitItems_Fixed, purchaseLimitItems_Ocean,
        purchaseLimitItems_Magic;

    std::optional<SaveData_DailyPass> m_dailyPass;
    SaveData_Lottery lottery_Premium, lottery_Coin, lottery_Limit;

    int64_t lastPurchaseShopRefreshTime = 0, lastRefreshTime = 0, firstPurchaseShopLoginTime = 0;

    TvSyncObject others;
    static const SaveFields<SaveData_Shop> fields;
};
