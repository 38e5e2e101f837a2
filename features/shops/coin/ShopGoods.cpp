/*
 * Reads the tables of the coin shop into static lists that the rest of the shop searches and
 * points into. Loading is a step of the LoadSequence and starts from empty lists, so running it
 * again replaces the rows instead of doubling them. Offers in the save name their row by shop ID,
 * and Find leads from there back to the row.
 */
#include "features/shops/coin/ShopGoods.h"

#include <algorithm>

#include "features/collection/AtlasRedUtils.h"
#include "game/assets/ABGameManager.h"
#include "game/core/DebugTool.h"
#include "game/core/LoadSequence.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/objects/definitions/MatchObjectDefinition.h"

// Other code keeps pointers to these elements while it works, so adding or removing rows outside
// of loading would leave such pointers dangling.
ShopGoods::List ShopGoods::shopSpecialDatas, ShopGoods::shopHouseDatas, ShopGoods::shopIngredientDatas;
std::vector<ShopCoinData> ShopCoinData::shopCoinDatas;

// Each table has only some of the columns.
ShopGoods::ShopGoods(const ExcelRow& row)
    : shopId(row["Shop ID"]),
      reward(row["Loot or Prefab ID"], row["Reward Count"], row.Optional("RewardLevel")),
      price(row["Currency"].Enum<CurrencyID>(row.ResourceName()), row["Base Cost"]),
      limitCount(row["Limit Count"]),
      unlockLevel(row["LevelCondition"].IntOr(-1)),
      isGiftBox(row["Gift Box"].HasValue()),
      tipKey(row["Tip Key"]),
      roleTag(row.Optional("Role Tag").IntOr(-1)),
      activityLevelName(row.Optional("ActivityName")),
      isActivityItem(row.Optional("Is Activity Item").HasValue()),
      isWaterDropItem(row.Optional("Is WaterDrop").HasValue()),
      haveDiscountPrice(row.Optional("HaveDiscount").HasValue()),
      buildType(row.Optional("Build Tag").EnumOr(BuildType::无, row.ResourceName())),
      priority(row.Optional("Priority")),
      ingredientType(row.Optional("Tag").EnumOr(IngredientType::土豆, row.ResourceName())) {
    // A name that isn't found is logged and leaves RequireDiscoveryOf null, just like an empty
    // cell. Such an ingredient then comes with a new stock instead of waiting for a need.
    const ExcelCell& needed = row.Optional("Required Discovery");
    if (needed.HasValue() && !(RequireDiscoveryOf = MatchObjectDefinition::Find(needed)))
        DebugTool::LogError("Shop data has a bad entry in _Required Discovery_ of: {}", needed.String());
}

const ShopGoods* ShopGoods::Find(const List& rows, std::string_view shopId) {
    // A search from the front: when two rows share an ID, the one loaded first is found. The
    // pointer leads into rows itself, so the caller must not pass a temporary list.
    auto found = std::find_if(rows.begin(), rows.end(), [&](const ShopGoods& each) { return each.shopId == shopId; });
    return found == rows.end() ? nullptr : &*found;
}

const MatchObjectDefinition* ShopGoods::Definition() const { return MatchObjectDefinition::Find(reward.object); }
bool ShopGoods::IsDiscovered() const {
    const MatchObjectDefinition* kind = Definition();
    // An unknown object is logged and the check goes on with null.
    if (!kind) DebugTool::LogError("获取{}数据失败", reward.object);
    return AtlasRedUtils::IsItemDiscoverd(kind);
}

// ---- the tables ----

static void Load(ShopGoods::List& rows, const std::string& table) {
    // Adds to what is there, which lets several tables fill one list; the caller clears it
    // beforehand.
    ReadTables({table}, "Shop ID", [&](const ExcelRow& row) { rows.emplace_back(row); });
}

static const bool loads = LoadSequence::Join("shops", [] {
    ShopGoods::shopSpecialDatas.clear();
    ShopGoods::shopHouseDatas.clear();
    ShopGoods::shopIngredientDatas.clear();
    ShopCoinData::shopCoinDatas.clear();
    // Packs have columns and a key column of their own, so they don't go through Load.
    ReadTables({"_Data_Catalog - Coin"}, "ID", [](const ExcelRow& row) {
        ShopCoinData::shopCoinDatas.push_back({.ID = row["ID"],
                                               .Item_Key = row["Item Key"],
                                               .RewardCount = row["Reward Count"],
                                               .CostCount = row["Cost Count"],
                                               .tipKey = row["Tip Key"]});
    });
    Load(ShopGoods::shopIngredientDatas, "_Data_NormalShop_Ingredients");
    Load(ShopGoods::shopHouseDatas, "_Data_NormalShop_House");
    Load(ShopGoods::shopSpecialDatas, "_Data_NormalShop_Special");
    // These tables come after the main one. For an ID in both, Find therefore gives the main row,
    // and AddFish, which prefers earlier rows, favours the main table as well.
    ABGameManager::EachTable("_Data_NormalShop_Special",
                             [](const std::string& table) { Load(ShopGoods::shopSpecialDatas, table); });
});
