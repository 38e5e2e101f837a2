/*
 * Turns rows of the build table into catalogue entries that work out their own price, lock state
 * and remaining count, and that can put a building site on the board. Init_LoadDefinitions joins
 * the load sequence, empties the shared list and reads the base table, then each table that
 * EachTable hands over. Entries sit behind unique pointers, so one returned by FindBuildDefinition
 * survives growth of the list but not a reload.
 */
#include "features/shops/menu/Component_Ui_BuildMenu.h"

#include <set>

#include "features/shops/state/ShopSaveManager.h"
#include "game/assets/ABGameManager.h"
#include "game/board/LevelData.h"
#include "game/core/DebugTool.h"
#include "game/core/LoadSequence.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/economy/PurchaseHistory.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/parts/Component_Constructible.h"

static const bool loads = LoadSequence::Join("build menu", Component_Ui_BuildMenu::Init_LoadDefinitions);

// ---- a row ----

static BuildMenu_ItemDefinition::Length ReadLength(const ExcelRow& row, const char* column) {
    // Stays at zero unless the column has exactly three parts. An empty column is accepted
    // silently, any other count is logged.
    BuildMenu_ItemDefinition::Length length{};
    const std::vector<int> parts = row.Optional(column);
    if (parts.size() == length.size())
        std::ranges::copy(parts, length.begin());
    else if (!parts.empty())
        DebugTool::LogError("修建时间配置表，时间格式配置错误 错误ID: {}", row["Save ID"].String());
    return length;
}

BuildMenu_ItemDefinition::BuildMenu_ItemDefinition(const ExcelRow& row)
    : Prefab(row["Prefab"]),
      BuildSitePrefabName(row["Build Site Prefab"]),
      BuildTime(ReadLength(row, "BuildTime")),
      AddOneTime(ReadLength(row, "AddTimeOne")),
      BuildTimeTwo(ReadLength(row, "BuildTimeTwo")),
      AddTimeTwo(ReadLength(row, "AddTimeTwo")),
      BuildTimeThree(ReadLength(row, "BuildTimeThree")),
      SpeedUpCost(row["Speed Up Cost"]),
      CostIncrement(row["Cost Increment"]),
      ShowInHomeMenu(row["Show in Home Menu"]),
      ShowInLevelMenu(row["Show in Level Menu"]),
      Limit(row.Optional("Purchase Limit").IntOr(endless)) {
    SaveID = row["Save ID"].String();
    ObjectDef = MatchObjectDefinition::Find(Prefab);
    CurrencyType = row["Currency"].Enum<CurrencyID>("BuildMenu");
    BaseCost = row["Cost"];
    StarsToUnlock = row["Stars to Unlock"];
    order = row["Order"];
    Tags = row.Optional("Tag").StringArray();
    // Without an increment the category stays NONE, even if its column is filled.
    if (CostIncrement <= 0) return;
    if (row["Cost Increment Category"].HasValue())
        CostIncrementCategory = row["Cost Increment Category"].Enum<CategoryID>("BuildMenu");
    else
        DebugTool::LogError(
            "Expected build definition {} to have a Cost Increment Category because it has a Cost Increment.", Prefab);
}

int BuildMenu_ItemDefinition::Seconds(const Length& length, int times) {
    // {1, 30, 15} gives 5415 seconds, and 10830 with times at 2.
    return times * (length[0] * 3600 + length[1] * 60 + length[2]);
}

bool BuildMenu_ItemDefinition::Unlocked() const {
    return StarsToUnlock <= 0 || ShopSaveManager::DidPlayerActivateUnlock(SaveID);
}
bool BuildMenu_ItemDefinition::Locked() const {
    // This is not the opposite of Unlocked. With 10 stars needed, 12 earned and nothing activated,
    // both are false: the row is ready and waits for the player to unlock it. Once activated it
    // stays open whatever the star count.
    return LevelDataManager::TotalStarsEarned() < StarsToUnlock && !ShopSaveManager::DidPlayerActivateUnlock(SaveID);
}
int BuildMenu_ItemDefinition::UnlockIn() const {
    return std::max(0, StarsToUnlock - LevelDataManager::TotalStarsEarned());
}

int BuildMenu_ItemDefinition::GetCurrentCost() const {
    return BaseCost + (HasCostIncrement() ? ForEachOf(CostIncrementCategory, CostIncrement) : 0);
}

int BuildMenu_ItemDefinition::Left() const {
    // A limit below 1 means no limit. With a limit of 3, two purchases leave 1, and five leave 0
    // rather than a negative number.
    return Limit < 1 ? endless : std::max(0, Limit - PurchaseHistoryManager::GetPurchaseCount(Prefab));
}

// Returns the site and not the finished object, which the site learns of through Init. Null means
// that nothing was left on the board, so the caller must not charge for it.
DrawnObject* BuildMenu_ItemDefinition::Make(const FreeCellOptions& place) const {
    FreeCellOptions onBoard = place;
    onBoard.allowLootOrb = false;
    DrawnObject* site = DrawnObject::CreateInFreeCell(BuildSitePrefabName, onBoard);
    if (!site) return nullptr;
    if (auto* work = site->Get<Component_Constructible>()) {
        work->Init(ObjectDef, float(Seconds(BuildTime)), SpeedUpCost);
        return site;
    }
    DebugTool::LogError("Constructible component was NULL on purchased object: {}", BuildSitePrefabName);
    // A site that cannot be built on is taken away again before null is returned, or it would stay
    // on the board unpaid.
    site->DestroyDrawnObject(DeathReasonID::PurposeFulfilled);
    return nullptr;
}

// ---- the catalogue ----

void Component_Ui_BuildMenu::Init_LoadDefinitions() {
    MenuItemDefinitions.clear();
    LoadBuildData("_Data_Catalog - Build");
    ABGameManager::EachTable("_Data_Catalog - Build", LoadBuildData);
}

void Component_Ui_BuildMenu::LoadBuildData(const std::string& table) {
    // Begins empty for each table, so the first row with a Save ID wins within one table only.
    // FindBuildDefinition takes the first match over the whole list, in load order.
    std::set<std::string> read;
    for (const ExcelRow& row : ExcelTextDatabase({table}).Rows)
        if (row["Prefab"].HasValue() && read.insert(row["Save ID"].String()).second)
            MenuItemDefinitions.push_back(std::make_unique<BuildMenu_ItemDefinition>(row));
}

const BuildMenu_ItemDefinition* Component_Ui_BuildMenu::FindBuildDefinition(const std::string& saveID) {
    if (!saveID.empty())
        for (const auto& each : MenuItemDefinitions)
            if (each->SaveID == saveID) return each.get();
    return nullptr;
}
