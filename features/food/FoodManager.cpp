/*
 * Decides which dishes the home island knows, which ingredients are in use and what each character
 * orders. LoadData reads the dishes; when the island rises, Learn unlocks those its level allows,
 * and each new ingredient may push out the oldest, with its orders, factories and missions.
 * AddOrder draws from the new dishes first, StartMake takes the ingredients, and EndMake puts the
 * dish on the board and drops the order. The lists are shared static state: the ingredients in use
 * are rebuilt on entering the island, after a save is restored, and orders that can't be filled
 * any more are dropped then.
 */
#include "features/food/FoodManager.h"

#include <cmath>

#include "features/food/FoodIngredientManager.h"
#include "features/missions/MissionManager.h"
#include "game/board/Board.h"
#include "game/board/CameraManager.h"
#include "game/board/Level.h"
#include "game/core/Deeds.h"
#include "game/core/ExtensionUtils.h"
#include "game/core/Globals.h"
#include "game/core/LoadSequence.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/economy/Reward.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/DrawnObjectManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/loot/LootTable.h"
#include "game/objects/touch/OnTapBehaviorDefinition.h"
#include "game/save/records/Shares.h"

using FM = FoodManager;

// ---- dishes ----

// The save may come from a later version of the game.
static void ForgetUnknownDishes() {
    // Food() dereferences its lookup unchecked, so an order for an unlisted dish has to go before
    // anything asks for its state.
    std::erase_if(FM::recordFoodData, [](const FoodDataVO& each) { return !FM::foodDataList.Find(each.foodID); });
    std::erase_if(FM::newFoodIDList, [](int id) { return !FM::foodDataList.Find(id); });
}

void FoodManager::LoadData() {
    foodDataList.Clear();
    ReadTables({"_Data_Food_Menu"}, "ID", [](const ExcelRow& row) {
        // Two parallel lists: types 1_3 with counts 5_2 mean five of type 1 and two of type 3.
        const std::vector<int> types = ExtensionUtils::ParseToList(row["IngredientType"].String(), '_'),
                               counts = ExtensionUtils::ParseToList(row["IngredientCount"].String(), '_');
        FoodData food{.ID = row["ID"],
                      .NeedTime = row["NeedTime"],
                      .FoodDefinitionName = row["FoodDefinitionName"].String(),
                      .UnLockLevel = row["UnLockLevel"]};
        // Kind() relies on this check and dereferences the definition without one.
        if (!MatchObjectDefinition::Find(food.FoodDefinitionName)) throw std::runtime_error("there is no such dish");
        // A type without a count throws here instead of giving a dish that needs none of it.
        for (size_t i = 0; i < types.size(); ++i) food.needs.push_back({IngredientType(types[i]), counts.at(i)});
        foodDataList.Add(food.ID, food);
    });
    ForgetUnknownDishes();
}

bool FoodData::HasIngredient(IngredientType type) const {
    return std::ranges::any_of(needs, [&](const Need& each) { return each.type == type; });
}
const MatchObjectDefinition& FoodData::Kind() const { return *MatchObjectDefinition::Find(FoodDefinitionName); }
MaterialOrder FoodData::Ingredients() const {
    MaterialOrder order;
    for (const Need& each : needs)
        order.materials.push_back({ChainNameManager::GetIngredientChainName(each.type), each.count,
                                   FoodIngredientManager::GetIngredientCount(each.type)});
    return order;
}
std::vector<Reward> FoodData::GetRewardObj() const {
    std::vector<Reward> rewards;
    const auto& tap = Kind().TapBehavior;
    // A dish without a tap behavior or a loot list gives an empty list.
    if (tap && tap->BonusLootList)
        for (const auto& item : tap->BonusLootList->Items) rewards.emplace_back(item.id, item.count);
    return rewards;
}

// ---- ingredients in use ----

static bool IsInUse(IngredientType type) { return std::ranges::count(FM::PlayerIngredientList, type) > 0; }
// This asks whether the ingredients are in use, not whether they are in stock; CanMakeFood does
// that. A dish without needs passes.
static bool CanBeMade(const FoodData& food) {
    return std::ranges::all_of(food.needs, [](const FoodData::Need& each) { return IsInUse(each.type); });
}

// The one that had to go for it, if any.
static std::optional<IngredientType> TakeIntoUse(IngredientType type) {
    std::optional<IngredientType> retired;
    // With 1 to 5 in use, taking 6 retires 1 and leaves 2 to 6, the newest at the back. Callers
    // make sure that the type isn't in use yet, or it would be listed twice.
    if (int(FM::PlayerIngredientList.size()) >= FM::MaxIngredientCount) {
        retired = FM::PlayerIngredientList.front();
        FM::PlayerIngredientList.erase(FM::PlayerIngredientList.begin());
        FM::PlayerRemoveIngredientList.push_back(*retired);
    }
    // A retired ingredient can come back, and must not be in both lists.
    std::erase(FM::PlayerRemoveIngredientList, type);
    FM::PlayerIngredientList.push_back(type);
    return retired;
}

// Nobody waits for what can't be had any more. A dish that cooks already needs nothing, and is served.
static void ForgetOrders() {
    std::erase_if(FM::recordFoodData,
                  [](const FoodDataVO& each) { return !each.isStartMakeing && !CanBeMade(each.Food()); });
}
static void Forget(IngredientType retired) {
    // TakeIntoUse has changed the lists by now, which ForgetOrders needs to see that a dish can't
    // be made any more.
    DrawnObjectManager::Instance()->ChangeFactoryToCoin(retired);
    std::erase_if(FM::newFoodIDList, [&](int id) { return FM::foodDataList[id].HasIngredient(retired); });
    ForgetOrders();
    MissionManager::Instance()->ChangePassMission(retired);
}

std::string FoodManager::CropInUse(const std::string& crop) {
    constexpr int steps = 5;
    // A retired ingredient's crop of step 3 becomes step 3 of the newest one. The list in use
    // isn't empty here, since each retirement is followed by an addition.
    for (IngredientType retired : PlayerRemoveIngredientList)
        for (int step = 1; step <= steps; ++step)
            if (crop == ChainNameManager::GetFactoryChainName(retired, step))
                return ChainNameManager::GetFactoryChainName(PlayerIngredientList.back(), step);
    return crop;
}

static void Learn(int islandLevel) {
    const int before = FM::curUnlockFoodID;
    for (auto [id, food] : FM::foodDataList) {
        // IsUnlocked compares with the highest ID so far, so dishes must come in rising ID order
        // and their levels must not fall. If dish 5 were learned before dish 4, dish 4 would count
        // as known and never be announced.
        if (FM::IsUnlocked(food) || islandLevel < food.UnLockLevel) continue;
        // Cleared at the first dish learned in this call, so a level that brings nothing keeps the
        // previous list.
        if (FM::curUnlockFoodID == before) FM::curLevelUnlockFoodList.clear();
        FM::curUnlockFoodID = id;
        FM::newFoodIDList.push_back(id);
        FM::curLevelUnlockFoodList.push_back(id);
        for (const FoodData::Need& need : food.needs) {
            if (IsInUse(need.type)) continue;
            FM::isNewIngredient = true;
            if (auto retired = TakeIntoUse(need.type)) Forget(*retired);
        }
    }
}

void FoodManager::UnLockFood(int islandLevel) {
    // Only a rise resets this. Entering the island calls Learn directly and so keeps the saved
    // value.
    isNewIngredient = false;
    Learn(islandLevel);
}

// What is in use follows from the dishes, and isn't saved.
void FoodManager::GetPlayerIngredientList(const Level& home) {
    ForgetUnknownDishes();
    // Empty after a restore. Going through the known dishes in table order retires the same
    // ingredients again, but the board and the missions are left alone.
    if (PlayerIngredientList.empty())
        for (auto [id, food] : foodDataList)
            for (const FoodData::Need& need : food.needs)
                if (IsUnlocked(food) && !IsInUse(need.type)) TakeIntoUse(need.type);
    ForgetOrders();
    // A new dish whose ingredient is retired would otherwise be ordered and could never be cooked.
    std::erase_if(newFoodIDList, [](int id) { return !CanBeMade(foodDataList[id]); });
    // An island from before there was food has risen already.
    Learn(home.curLevel);
}

// ---- one order ----

const FoodData& FoodDataVO::Food() const { return *FM::foodDataList.Find(foodID); }

// Rounded up, so the dish isn't ready early: of 60 seconds, 59.2 passed leave 1, and only at 60 is
// it 0 and Ready.
int FoodDataVO::RemainTime() const { return int(std::ceil(Food().NeedTime - startTime.Passed())); }
FoodMakeState FoodDataVO::GetState() const {
    return !isStartMakeing ? FoodMakeState::NotMaking : RemainTime() > 0 ? FoodMakeState::Making : FoodMakeState::Ready;
}
bool FoodDataVO::CanMakeFood() const {
    return std::ranges::all_of(Food().needs, [](const FoodData::Need& each) {
        return FoodIngredientManager::GetIngredientCount(each.type) >= each.count;
    });
}
bool FoodDataVO::StartMake() {
    // All needs are checked before the first is taken, so a failed start costs nothing.
    if (isStartMakeing || !CanMakeFood()) return false;
    for (const FoodData::Need& each : Food().needs) FoodIngredientManager::UseIngredient(each.type, each.count);
    isStartMakeing = true;
    startTime = SteadyDate(SyncTime::UtcNow(), 0);
    return true;
}

// ---- all orders ----

FoodDataVO* FoodManager::GetFoodVO(int roleIndex) {
    auto found = std::ranges::find(recordFoodData, roleIndex, &FoodDataVO::roleIndex);
    return found == recordFoodData.end() ? nullptr : &*found;
}

// Each new dish is ordered once, then any of the last ones that nobody else waits for. The very first order is for the
// first dish, whose crops a guide has laid down.
static int GetFoodID() {
    // erase returns how many it removed, so this is true just once, while dish 1 is still new.
    if (std::erase(FM::newFoodIDList, 1)) return 1;
    if (!FM::newFoodIDList.empty()) return Globals::RemoveRandomElement(FM::newFoodIDList);
    // With dish 10 as the last, IDs 4 to 10 are in the draw; with dish 3, all from 1 on.
    std::vector<int> free;
    for (auto [id, food] : FM::foodDataList)
        if (FM::IsUnlocked(food) && id > FM::curUnlockFoodID - FM::MaxRandomFoodCount && CanBeMade(food) &&
            !std::ranges::count(FM::recordFoodData, id, &FoodDataVO::foodID))
            free.push_back(id);
    return Globals::RandomElement(free);
}

void FoodManager::AddOrder(int roleIndex) {
    if (GetFoodVO(roleIndex) || int(recordFoodData.size()) >= MaxOrderCount) return;
    // An ID of 0 means no dish, and the character stays without an order.
    if (int id = GetFoodID()) recordFoodData.push_back({.foodID = id, .roleIndex = roleIndex});
}

bool FoodManager::EndMake(int roleIndex) {
    const FoodDataVO* order = GetFoodVO(roleIndex);
    // True from BoardTooFullForCreat is what lets the dish out here.
    if (!order || !Board::Instance()->BoardTooFullForCreat()) return false;
    const DrawnObject* role = DrawnObjectManager::Instance()->FindRole(roleIndex + 1);
    DrawnObject* dish = DrawnObject::CreateAtPointAndSwoopToFreeCell(
        order->Food().FoodDefinitionName, role ? role->Position2D() : CameraManager::Instance()->Position2D());
    if (!dish) return false;
    // The order goes only once the dish exists, so a failure leaves it to be served later. The
    // pointer to it is invalid after this.
    std::erase_if(recordFoodData, [&](const FoodDataVO& each) { return each.roleIndex == roleIndex; });
    Deeds::Tell({DeedID::CompleteOrder, 1, dish->Definition, &dish->Object()});
    return true;
}

// ---- what is saved ----

namespace {
struct SaveData_Food {
    int m_FoodID = 0;
    int64_t m_MakeStartTime = 0;  // a file time, UTC
    bool m_isStartMake = false;
    int m_RoleIndex = 0;
    float secondsCooked = 0;
    static const SaveFields<SaveData_Food> fields;
};
}  // namespace
// The key numbers identify the fields in the save and must stay as they are.
SAVE_FIELDS(SaveData_Food, Key(0, &R::m_FoodID), Key(1, &R::m_MakeStartTime), Key(2, &R::m_isStartMake),
            Key(3, &R::m_RoleIndex), Key(4, &R::secondsCooked))

static std::vector<SaveData_Food> Build() {
    std::vector<SaveData_Food> orders;
    // Values go by position, and the saved struct has the start time second and the character
    // last, unlike FoodDataVO.
    for (const FoodDataVO& each : FM::recordFoodData)
        orders.push_back({each.foodID, each.startTime.When().ToFileTimeUtc(), each.isStartMakeing, each.roleIndex,
                          float(each.startTime.Passed())});
    return orders;
}
static void Restore(const std::vector<SaveData_Food>& saved) {
    FM::recordFoodData.clear();
    // These lists aren't saved. Left filled, they would carry one save's ingredients into the
    // next, because they are rebuilt only when empty.
    FM::PlayerIngredientList.clear();
    FM::PlayerRemoveIngredientList.clear();
    FM::curLevelUnlockFoodList.clear();
    for (const SaveData_Food& each : saved)
        FM::recordFoodData.push_back({each.m_FoodID, each.m_RoleIndex, each.m_isStartMake,
                                      SteadyDate(Date::FromFileTimeUtc(each.m_MakeStartTime), each.secondsCooked)});
}

static const bool joined[]{
    LoadSequence::Join("food", FoodManager::LoadData),
    PlayerShares::Keep<std::vector<SaveData_Food>>(57, "orders", Build, Restore),
    PlayerShares::Keep(61, "dishes", &FM::curUnlockFoodID),
    PlayerShares::Keep(62, "a new ingredient", &FM::isNewIngredient),
    PlayerShares::Keep(73, "new dishes", &FM::newFoodIDList),
    Moments::LevelBegins.Join("food",
                              [](Level& level) {
                                  // Other levels leave the kitchen as it is.
                                  if (level.Data().IsAHomeArea) FM::GetPlayerIngredientList(level);
                              }),
    Moments::IslandRose.Join("food",
                             [](Level& level) {
                                 if (level.Data().IsAHomeArea) FM::UnLockFood(level.curLevel);
                             }),
};
