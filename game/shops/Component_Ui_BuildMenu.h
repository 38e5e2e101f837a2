// The catalogue of what can be built: prices, times and sites, a row each of "_Data_Catalog - Build". Repairs of
// buildings take their times from here.
#pragma once

#include <array>
#include <memory>
#include <string>
#include <vector>

#include "game/economy/CurrencyID.h"
#include "game/objects/definitions/CategoryID.h"

class ExcelRow;
class MatchObjectDefinition;

class BuildMenu_ItemDefinition {
public:
    explicit BuildMenu_ItemDefinition(const ExcelRow& row);

    using Length = std::array<int, 3>;  // hours, minutes, seconds
    static int Seconds(const Length& length, int times = 1);

    std::string SaveID;               // by which buildings name their row
    std::string Prefab;               // what is built
    std::string BuildSitePrefabName;  // what stands there meanwhile
    const MatchObjectDefinition* ObjectDef = nullptr;
    Length BuildTime{};
    Length AddOneTime{}, BuildTimeTwo{}, AddTimeTwo{}, BuildTimeThree{};  // of carts, by star; more for each round
    int SpeedUpCost = 0;
    CurrencyID CurrencyType = CurrencyID::NONE;
    int BaseCost = 0, CostIncrement = 0;
    CategoryID CostIncrementCategory = CategoryID::NONE;
    int StarsToUnlock = 0;
    bool ShowInHomeMenu = false, ShowInLevelMenu = false;
    std::vector<std::string> Tags;
    int order = 0;

    bool Unlocked() const;
    bool ReadyToUnlock() const { return StarsToUnlock > 0 && !Locked() && !Unlocked(); }
    bool Locked() const;
    int UnlockIn() const;  // so many stars are missing
    bool HasCostIncrement() const { return CostIncrement > 0; }
    // Dearer for each object of its category on the board, threefold with each level of these.
    int GetCurrentCost() const;
};

class Component_Ui_BuildMenu {
public:
    static inline std::vector<std::unique_ptr<BuildMenu_ItemDefinition>> MenuItemDefinitions;
    static void Init_LoadDefinitions();
    static void LoadBuildData(const std::string& table);
    static void RefreshBuildCountButtonAndPips() {}
    // None for an empty or unknown id.
    static const BuildMenu_ItemDefinition* FindBuildDefinition(const std::string& saveID);
};
