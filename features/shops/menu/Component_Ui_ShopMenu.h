// Eggs and other things that the multi-tab shop sells: the rows of "_Data_Catalog - Shop". A level offers those with
// one of its "Shop Tags".
#pragma once

#include <vector>

#include "features/shops/menu/ShopMenuRow.h"

class ShopMenu_ItemDefinition : public ShopMenuRow {
public:
    explicit ShopMenu_ItemDefinition(const ExcelRow& row);
    int GetCurrentCost() const override;
    int Left() const override;
    void Bought() const override;
    bool CanShowInShop() const { return ObjectDef && IsKnown(RequireDiscoveryOf); }

    std::vector<std::string> Tags;
    bool ShowInShopMenu_Eggs = false, ShowInShopMenu_Chest = false;

private:
    int CategoryCostIncrement = 0, PermaCostIncrement = 0, CostCap = 0, Limit = 0;
    CategoryID CostIncrementCategory = CategoryID::NONE;
    std::string PermaIncrementTag;  // rows that share it get dearer together, for good
    const MatchObjectDefinition* RequireDiscoveryOf = nullptr;
};

class Component_Ui_ShopMenu {
public:
    static inline std::vector<ShopMenu_ItemDefinition> MenuItemDefinitions;
    static void Init_LoadDefinitions();
};
