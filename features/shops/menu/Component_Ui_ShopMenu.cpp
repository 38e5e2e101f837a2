/*
 * Loads the rows of the shop table and works out their price and remaining stock from saved
 * counts. GetCurrentCost and Left read those counts, and Bought raises them, so it must run once
 * for each completed purchase. The rows lie directly in a vector and the shop screen holds
 * pointers to them, which a reload makes invalid.
 */
#include "features/shops/menu/Component_Ui_ShopMenu.h"

#include <algorithm>
#include <set>

#include "features/shops/state/ShopSaveManager.h"
#include "game/core/DebugTool.h"
#include "game/core/LoadSequence.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/economy/PurchaseHistory.h"
#include "game/objects/definitions/MatchObjectDefinition.h"

static const bool loads = LoadSequence::Join("shops", Component_Ui_ShopMenu::Init_LoadDefinitions);

void Component_Ui_ShopMenu::Init_LoadDefinitions() {
    MenuItemDefinitions.clear();
    std::set<std::string> read;
    for (const ExcelRow& row : ExcelTextDatabase({"_Data_Catalog - Shop"}).Rows)
        if (row["Prefab"].HasValue() && read.insert(row["Save ID"].String()).second)
            MenuItemDefinitions.emplace_back(row);
}

ShopMenu_ItemDefinition::ShopMenu_ItemDefinition(const ExcelRow& row) {
    SaveID = row["Save ID"].String();
    ObjectDef = MatchObjectDefinition::Find(row["Prefab"].String());
    CurrencyType = row["Currency"].Enum<CurrencyID>("ShopMenu");
    BaseCost = row["Cost"];
    order = row["Order"];
    StarsToUnlock = row["Stars to Unlock"];
    Tags = row.Optional("Tag").StringArray();
    ShowInShopMenu_Eggs = row["Show in: Egg Button"];
    ShowInShopMenu_Chest = row["Show in: Chest Button"];
    CategoryCostIncrement = row["Cost Increment"];
    PermaCostIncrement = row["Perma-Increment"];
    // An empty cap or limit becomes -1, which GetCurrentCost and Left take as none.
    CostCap = row["Cost Cap"].IntOr(-1);
    Limit = row["Purchase Limit"].IntOr(-1);
    RequireDiscoveryOf = ReadRequired(row);

    // An increment needs a second column that says what it counts by. If that is empty, the error
    // is logged, the default stays and the row is still loaded.
    auto expects = [&](const char* column, const char* because) {
        if (row[column].HasValue()) return true;
        DebugTool::LogError("Expected shop definition {} to have a {} because it has a {}.", row["Prefab"].String(),
                            column, because);
        return false;
    };
    if (CategoryCostIncrement > 0 && expects("Cost Increment Category", "Cost Increment"))
        CostIncrementCategory = row["Cost Increment Category"].Enum<CategoryID>("ShopMenu");
    if (PermaCostIncrement > 0 && expects("Perma-Increment Tag", "Perma-Increment"))
        PermaIncrementTag = row["Perma-Increment Tag"].String();
}

int ShopMenu_ItemDefinition::GetCurrentCost() const {
    int cost = BaseCost;
    if (CategoryCostIncrement > 0) cost += ForEachOf(CostIncrementCategory, CategoryCostIncrement);
    if (PermaCostIncrement > 0) cost += PermaCostIncManager::GetIncrementValue(PermaIncrementTag);
    // The cap holds for the sum of both increments, and only if it is not below the base cost.
    // With a base of 100 and increments of 80, a cap of 150 gives 150, while a cap of 50 is
    // ignored and gives 180.
    return CostCap >= BaseCost ? std::min(cost, CostCap) : cost;
}

// Limits are counted among the ingredients of the coin shop, and begin anew with these.
int ShopMenu_ItemDefinition::Left() const {
    if (Limit < 1) return endless;
    // ObjectDef must be set for a limited row, so CanShowInShop has to be asked first. No record
    // yet means that none was sold.
    const auto* sold = ShopSaveManager::GetIngredientSaveDataDefinition(ObjectDef->PrefabName);
    return std::max(0, Limit - (sold ? sold->m_totalPurchased : 0));
}

void ShopMenu_ItemDefinition::Bought() const {
    // Comes before the limit check because rows without a limit also get dearer for good.
    if (PermaCostIncrement > 0)
        PermaCostIncManager::ItemPurchasedWithIncrementTag(PermaIncrementTag, PermaCostIncrement);
    if (Limit < 1) return;
    const std::string& name = ObjectDef->PrefabName;
    auto* sold = ShopSaveManager::GetIngredientSaveDataDefinition(name);
    // The first purchase of a limited thing creates the record that Left looks for.
    if (!sold) sold = &ShopSaveManager::state.ingreditentShopLimitedItems.emplace_back(SaveData_ShopLimitedItem{name});
    ++sold->m_totalPurchased;
}
