// What the coin shop can sell: a row of its tables "_Data_NormalShop_Special", "_House" and "_Ingredients", and the
// packs of coins. Which of them are on offer now tells ShopOffers.h.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/economy/Reward.h"
#include "game/objects/definitions/ChainNameManager.h"

class ExcelRow;
class MatchObjectDefinition;

struct ShopGoods {
    using List = std::vector<ShopGoods>;
    static List shopSpecialDatas, shopHouseDatas, shopIngredientDatas;
    static const ShopGoods* Find(const List& rows, std::string_view shopId);  // the first one, or none

    explicit ShopGoods(const ExcelRow& row);

    std::string shopId;    // by which an offer names its row
    Reward reward;         // objects; "RewardLevel" is the island they are for, the current one without it
    ItemData price;        // an amount below 1: a gift
    int limitCount = 0;    // so many in a stock; below 1 they never run out
    int unlockLevel = -1;  // of the island
    bool isGiftBox = false;
    std::string tipKey;
    const MatchObjectDefinition* Definition() const;  // none for an unknown object
    bool IsDiscovered() const;                        // its object was seen before

    // ---- when it is offered ----
    int roleTag = -1;               // a character: while it is the next one to wake
    std::string activityLevelName;  // an island
    bool isActivityItem = false, isWaterDropItem = false;
    bool haveDiscountPrice = false;
    BuildType buildType = BuildType::无;
    int priority = 0;  // boxes for houses: which of the three places
    IngredientType ingredientType = IngredientType::土豆;
    const MatchObjectDefinition* RequireDiscoveryOf = nullptr;
};

// A pack of coins, for gems.
struct ShopCoinData {
    static std::vector<ShopCoinData> shopCoinDatas;

    int ID = 0;
    std::string Item_Key;  // its name
    int RewardCount = 0, CostCount = 0;
    std::string tipKey;
};
