// The camp's four offers, drawn from "_Data_TimedShop" once and kept for good. Each gets dearer until it is sold out;
// the last one is hidden until the others are.
#pragma once

#include <array>

#include "features/shops/menu/ShopMenuRow.h"
#include "game/core/tables/Range.h"

class TimedShopMenu_ItemDefinition : public ShopMenuRow {
public:
    explicit TimedShopMenu_ItemDefinition(const ExcelRow& row);
    int GetCurrentCost() const override;
    int Left() const override;
    void Bought() const override;
    bool CanShowInShop() const { return IsKnown(RequireDiscoveryOf); }

    std::string LootOrPrefabId;  // of a loot table one thing is drawn
    int Weight = 0, CostIncrement = 0;
    RangeI SaleLimitRange;

private:
    const MatchObjectDefinition* RequireDiscoveryOf = nullptr;
};

class Component_Ui_TimedShopMenu {
public:
    static constexpr size_t slots = 4;
    static void Init_LoadDefinitions();

    // What each slot holds; drawn when first asked for. None without a table.
    static const std::vector<TimedShopMenu_ItemDefinition>& Chosen();
    static void Forget() { smartTimedShopIds.clear(); }
    static bool IsMysteryItemUnlocked();
    static const std::vector<TimedShopMenu_ItemDefinition>& MysteryRows() { return pools.back(); }

    static bool HaveItemsBeenSeen();
    static void SetItemsSeen(bool seen);

private:
    static void GenerateItemsForSmartTimedShop();
    using Pool = std::vector<TimedShopMenu_ItemDefinition>;
    static inline std::array<Pool, slots> pools;
    static inline Pool smartTimedShopIds;
};
