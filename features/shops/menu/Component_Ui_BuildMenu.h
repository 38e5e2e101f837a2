// The catalogue of what can be built: prices, times and sites, a row each of "_Data_Catalog - Build". Repairs of
// buildings take their times from here.
#pragma once

#include <array>
#include <memory>
#include <string>
#include <vector>

#include "features/shops/menu/ShopMenuRow.h"

class BuildMenu_ItemDefinition : public ShopMenuRow {
public:
    explicit BuildMenu_ItemDefinition(const ExcelRow& row);

    using Length = std::array<int, 3>;  // hours, minutes, seconds
    static int Seconds(const Length& length, int times = 1);

    std::string Prefab;               // what is built
    std::string BuildSitePrefabName;  // what stands there meanwhile
    Length BuildTime{};
    Length AddOneTime{}, BuildTimeTwo{}, AddTimeTwo{}, BuildTimeThree{};  // of carts, by star; more for each round
    int SpeedUpCost = 0;
    int CostIncrement = 0;
    CategoryID CostIncrementCategory = CategoryID::NONE;
    bool ShowInHomeMenu = false, ShowInLevelMenu = false;
    int Limit = endless;  // so many can be bought
    std::vector<std::string> Tags;

    bool Unlocked() const override;
    bool Locked() const override;
    int UnlockIn() const;  // so many stars are missing
    bool HasCostIncrement() const { return CostIncrement > 0; }
    int GetCurrentCost() const override;
    int Left() const override;
    // Its site, on which it is being built. None when there is no room.
    DrawnObject* Make(const FreeCellOptions& place) const override;
};

class Component_Ui_BuildMenu {
public:
    static inline std::vector<std::unique_ptr<BuildMenu_ItemDefinition>> MenuItemDefinitions;
    static void Init_LoadDefinitions();
    static void LoadBuildData(const std::string& table);
    // None for an empty or unknown id.
    static const BuildMenu_ItemDefinition* FindBuildDefinition(const std::string& saveID);
};
