// A pack that is sold for money: a row of "_Data_PurchaseShop".
#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Enumeration.h"
#include "features/rewards/RewardDataType.h"
#include "game/economy/ItemData.h"

class Component_CurrencyBar;
class ExcelRow;
class SceneObject;
class UIShowItem;

// Prices as the tables have them; any other language shows the English one.
class TablePrices {
public:
    TablePrices() = default;
    explicit TablePrices(const ExcelRow& row);
    float Cost() const;
    std::string LocalizedCost() const;  // "$4.99"

private:
    std::map<std::string, float, std::less<>> prices;
};

class PurchaseShopData {
public:
    explicit PurchaseShopData(const ExcelRow& row);

    std::string shopId;
    bool normalGift = false;        // always in the shop
    bool isTriggerGift = false;     // offered when something happens
    bool isRightLimitGift = false;  // may come into the shop for some hours
    bool isRightTopGift = false;    // a resident one
    std::string giftLevelName;      // its island
    bool isMainLandGift = false, isActivityLandGift = false, isActivityLandGift_Special = false;
    bool isOceanLandGift = false, isMagicLandGift = false;
    bool haveLimit = false;  // with a duration: sold once
    bool showInOther = false;
    int U3DID = 0;  // the item by which the toolkit knows it
    std::string key_Sizzle, iconPrefab, itemNameKey, itemDesKey;
    int sort = 0;
    int premiumCount = 0, coinCount = 0, energyCount = 0;
    RewardDataType rewardDataType_1 = RewardDataType::None;
    std::string rewardValue_1;
    int duration = 0;  // seconds: on offer, or in effect
    int unlockLevel = 0;
    std::string uiPrefabName;
    int cnPrice = 0;  // the points for paying it
    TablePrices costDic;
    std::vector<ItemAmountPair> mapRewards;

    bool IsSoldOnce() const { return haveLimit && duration > 0; }
    // The store's price, or else the table's; empty for what the store doesn't sell.
    std::string Price() const;
    std::string LocalizedCost() const { return costDic.LocalizedCost(); }
    void TryAddReawrdType_1() const;
    // The player's already: this only shows gems and coins on their way to these bars, or else to the HUD's.
    void ShowGain(SceneObject& from, Component_CurrencyBar* toGems = nullptr,
                  Component_CurrencyBar* toCoins = nullptr) const;
    static void ShowSpriteByType(RewardDataType type, const std::string& value, UIShowItem& item);

    // ---- all of them ----
    static std::vector<PurchaseShopData> purchaseShopDatas;
    static void LoadDefinitions();
    static const PurchaseShopData* GetDataByShopID(std::string_view shopId);
    using List = std::vector<const PurchaseShopData*>;
    static List GetCommonDatas();
    static List GetRightAllData();
    static List GetRightLimitDatasByLevel(int level);
    static List GetRightTopDatas();
};
