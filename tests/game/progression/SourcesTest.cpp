// Whatever the home island asks for can be had at each level at which it may ask.
#include <set>

#include "features/buildings/BuildManager.h"
#include "features/buildings/ExcavateManager.h"
#include "features/food/FoodManager.h"
#include "features/gifts/GiftDefinitionManager.h"
#include "features/guides/GuideManager.h"
#include "features/missions/MissionManager.h"
#include "features/tasks/DailyTaskManager.h"
#include "features/tasks/NewbieTaskManager.h"
#include "features/tasks/WeeklyTaskManager.h"
#include "game/core/Deeds.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/objects/definitions/DiscoveryChainManager.h"
#include "game/objects/loot/LootTable.h"
#include "game/objects/parts/SpawnBehaviorDefinition.h"
#include "game/objects/touch/OnTapBehaviorDefinition.h"
#include "game/save/records/LevelRecords.h"
#include "tests/game/core/GameTest.h"

// After Rise, kinds holds what can be had at that level, found by following each source to its
// ends. The tests then either do deeds with these kinds or look up a needed kind among them, so
// both must call Rise first.
class SourcesTest : public GameTest {
protected:
    using Kind = MatchObjectDefinition;
    // Rise writes to the current level, so the island has to be loaded before a test begins.
    SourcesTest() { EXPECT_TRUE(UntilInLevel()); }

    // FindKinds reads PlayerIngredientList, so it comes after FoodManager has been told the level.
    void Rise(int level) {
        Game::CurrentLevel()->curLevel = level;
        FoodManager::UnLockFood(level);
        FindKinds(level);
    }

    // What never runs out: the shop, the wind, crops and the cart, and all that comes of these.
    void FindKinds(int level) {
        // Kinds left from the level before would pass for available at this one and hide a source
        // that is lacking.
        kinds.clear();
        toFollow.clear();
        // Goods that belong to an activity level and water drop items are left out, since the home
        // island can't count on them.
        for (const ShopGoods& each : ShopGoods::shopSpecialDatas)
            if (each.unlockLevel <= level && each.activityLevelName.empty() && !each.isWaterDropItem)
                Add(each.reward.object);
        // One factory name for each ingredient is enough here; the later links of its chain are
        // found by Follow through GetNextAfter.
        for (IngredientType type : FoodManager::PlayerIngredientList)
            Add(ChainNameManager::GetFactoryChainName(type, 1));
        Add("Loot_Floating_Seed");
        Add("Post_Resources_Car");
        // Following a kind may push further kinds, so the pointer is popped first. The loop ends
        // although chains and loot can lead back to a kind already seen, because Add pushes a kind
        // only when it is new in the set.
        while (!toFollow.empty()) {
            const Kind& kind = *toFollow.back();
            toFollow.pop_back();
            Follow(kind);
        }
    }
    // A name may stand for a kind or for a loot table, and a kind goes first. A name that is
    // neither adds nothing and raises no error; the gap shows later, when a mission or an order
    // needs it.
    void Add(const std::string& name) {
        if (const Kind* kind = Kind::Find(name)) {
            if (kinds.insert(kind).second) toFollow.push_back(kind);
        } else if (const auto* table = LootTable::LootTables.Find(name); table && *table)
            Add(**table);
    }
    // Chances play no part: whatever a table can give counts as available. A pair with a table of
    // its own is followed into that table and its prefab name is ignored. Only kinds are
    // remembered as visited, so tables must not contain each other in a circle.
    void Add(LootTable& table) {
        for (const LootItemChancePair& each : table.GetAllLootPairs())
            if (LootTable* other = each.m_subLootTable.Get())
                Add(*other);
            else
                Add(each.LootItemPrefabName);
    }
    void Add(const LootTableRef& loot) {
        if (LootTable* table = loot.Get()) Add(*table);
    }
    // What a box holds is asked for by menu and box together, so the kind that is being followed
    // has to be passed along.
    void AddGift(int menu, const Kind& box) {
        for (const std::string& each : GiftDefinitionManager::Instance()->GetGiftData(menu, box).rewardObjectName)
            Add(each);
    }
    // Gathers what one kind can turn into or give: the next link of its chain, what it spawns, its
    // gift, what digging it yields and what a tap brings. The part about taps must stay last,
    // because a kind without a tap behavior returns there.
    void Follow(const Kind& kind) {
        if (const Kind* next = kind.ChainObj ? kind.ChainObj->GetNextAfter(kind) : nullptr) Add(next->PrefabName);
        if (kind.SpawnDefinition) Add(kind.SpawnDefinition->SpawnNearby_LootTable);
        if (kind.GiftMenuID) AddGift(kind.GiftMenuID, kind);
        if (const ExcavateData* dig = ExcavateManager::GetExcavate(kind.ExcavateID))
            for (int gift : dig->GetResourcesID) AddGift(gift, kind);
        const OnTapBehaviorDefinition* tap = kind.TapBehavior.get();
        if (!tap) return;
        for (const LootTableRef* loot : {&tap->CreateOnTap, &tap->BonusLoot, &tap->BonusLoot_2}) Add(*loot);
        Add(tap->DestoryCreatPrefabName);
        if (tap->BonusLootList)
            for (const auto& each : tap->BonusLootList->Items) Add(each.id);
    }

    // Each thing that can be done, with each kind with which it can.
    void DoAll() const {
        using enum DeedID;
        // A deed is told only with available kinds of its category. A mission that wants a kind
        // missing from the set therefore stays at 0, which is how the test notices it.
        static constexpr std::pair<DeedID, CategoryID> deeds[]{
            {Merge, CategoryID::ANY},
            {MergeFive, CategoryID::ANY},
            {UseRainbowStone, CategoryID::ANY},
            {MakeObject, CategoryID::ANY},
            {CollectIngredient, CategoryID::Ingredient},
            {OpenGift, CategoryID::Gift},
            {OpenFreeGift, CategoryID::Gift},
            {OpenSeedBag, CategoryID::Gift},
            {StartBuilding, CategoryID::FixBuild},
            {Produce, CategoryID::CompleteBuild},
            {Dig, CategoryID::ExcavateResource},
            {DigOut, CategoryID::ExcavateResource},
        };
        for (const auto& [deed, category] : deeds)
            for (const Kind* kind : kinds)
                if (category == CategoryID::ANY || kind->HasCategory(category))
                    Deeds::Tell({.id = deed, .kind = kind, .with = kind});
        // The object is made only if its kind can be had at this level, and a null result, as when
        // no cell is given, is passed over.
        for (const char* each : {"Post_Gift_1", "Post_End"})  // some count what appears
            if (DrawnObject* made = kinds.contains(Kind::Find(each)) ? DrawnObject::CreateInFreeCell(each) : nullptr) {
                made->MainInitialization();
                // Removed at once, so that the rounds for the different levels don't fill up the
                // island.
                made->DestroyDrawnObject();
            }
        // These deeds need no kind. One of each is enough, since the test asks for a count above 0
        // and not for a finished task.
        for (DeedID each : {CatchFloating, ClearFog, SendWorker, SpendSuperWorker, CompleteOrder, FinishDailyTasks, LogInAnotherDay, EarnCoins, SpendCoins, SpendPremium, SpendEnergy,
                            BuyInShop, TakeFreeGiftInShop, DrawLuckyEnergy})
            Deeds::Tell({each});
        // As TasksTest shows, a finished mission counts for newcomers' task 11 until that is full,
        // and from then on for 19 as well. A single telling would leave the later one at 0.
        for (int mission = 0; mission < 4; ++mission) Deeds::Tell({FinishMission});  // the second task waits for the first
    }

    // Serves as result and as mark of what was visited. It compares pointers, so it relies on Find
    // giving the same pointer for the same name.
    std::set<const Kind*> kinds;
    // Kinds that are already in the set but whose yields haven't been added yet; empty again when
    // FindKinds is done.
    std::vector<const Kind*> toFollow;
};

TEST_F(SourcesTest, MissionsAndTasksCanBeDoneAtEachLevel) {
    MissionManager& missions = *MissionManager::Instance();
    BuildManager::Instance()->OpenSuccessBuildList = {int(BuildType::邮局)};
    // Every mission that a talk hands over, from which level on, and those that the kitchen asks for.
    std::map<int, int> handedOver;
    // A guide without a condition row hands over its missions from level 1. If two guides hand
    // over the same mission, the level of the one visited later stands.
    for (auto [id, guide] : GuideManager::m_GuideDataList) {
        const GuideLVData* condition = GuideManager::m_GuideLVDataList[guide->ConditionInt];
        for (int mission : guide->TriggerMissionID)
            if (missions.GetMissionDataByMissionId(mission)) handedOver[mission] = condition ? condition->Level : 1;
    }
    // These ids follow one another from 121, and the loop stops at the first id that has no
    // mission.
    for (int mission = 121; missions.GetMissionDataByMissionId(mission); ++mission) handedOver[mission] = 2;
    // With empty tables the loops below would check nothing and still pass.
    EXPECT_GT(handedOver.size(), 80u);

    for (int level : {2, 9, 13, 16, 19, 30, 45, 60}) {
        SCOPED_TRACE(level);
        Rise(level);
        // Of two alike the first counts.
        std::set<std::pair<MissionType, std::string>> asked;
        SaveData_Mission open{.everFinishedMissions = {1}};
        for (auto [id, from] : handedOver) {
            const MissionData& row = *missions.GetMissionDataByMissionId(id);
            // The insert stands last on purpose. If it came first, a mission from level 9 would,
            // at level 2, take the place of its twin that may already be asked there.
            if (from <= level && missions.CanBeDone(id) && asked.insert({row.missionType, row.prefabName}).second)
                open.saveData_MissionVos.push_back({id, 0, false});
        }
        missions.Restore(open);
        // A mission that Restore had dropped would otherwise go unchecked below.
        EXPECT_EQ(missions.Active().size(), open.saveData_MissionVos.size());
        const std::pair<const char*, TaskList*> lists[]{{"day", &DailyTaskManager::tasks},
                                                        {"week", &WeeklyTaskManager::tasks},
                                                        {"first steps", &NewbieTaskManager::tasks}};
        // Starts the counts anew, so that nothing counted at a lower level can satisfy this one.
        for (auto [name, list] : lists) list->Begin();
        DoAll();
        for (const MissionRef& each : missions.Active())
            EXPECT_GT(each->currentCount, 0) << "mission " << each->missionId << " " << each->missionData->prefabName;
        // Tasks above the present level are skipped, and so are those tied to a level other than
        // the home island, where these deeds are done.
        for (auto [name, list] : lists)
            for (const CountedTask& each : list->tasks)
                if (each.row->levelCondition <= level && (each.row->level.empty() || each.row->level == "Level_Home")) {
                    EXPECT_GT(each.currentCount, 0) << name << " " << each.taskID;
                }
    }
    missions.Restore({});
}

// Of rows with the same id only the first counts, in whichever of a table's files it stands.
TEST_F(SourcesTest, NoRowHidesAnother) {
    // The first pair fixes the type of the list, and the braces after it are read as the same
    // type.
    for (auto [table, key] : {std::pair("_Data_Guide", "ID"), {"_Data_Guide_Tips", "ID"}, {"_Data_Guide_LV", "ID"},
                              {"_Data_Mission", "Mission ID"}}) {
        std::set<std::string> ids;
        for (const ExcelRow& row : ExcelTextDatabase({table}).Rows)
            EXPECT_TRUE(ids.insert(row[key].String()).second) << table << " " << row[key].String();
    }
}

// Whoever comes to the kitchen orders what can be cooked.
TEST_F(SourcesTest, OrdersAskForWhatGrows) {
    for (int level = 2; level <= 60; ++level) {
        SCOPED_TRACE(level);
        Rise(level);
        // Orders from the level before might need ingredients that were judged by another set of
        // kinds.
        FoodManager::recordFoodData.clear();
        for (int role = 0; role < FoodManager::MaxOrderCount; ++role) FoodManager::AddOrder(role);
        // Without an order the loop below would have nothing to check.
        EXPECT_FALSE(FoodManager::recordFoodData.empty());
        // The ingredient itself is looked up here, whereas FindKinds began with its factory. The
        // test thus holds only if following the factory chain leads to the crop.
        for (const FoodDataVO& order : FoodManager::recordFoodData)
            for (const FoodData::Need& need : order.Food().needs)
                EXPECT_TRUE(kinds.contains(Kind::Find(ChainNameManager::GetIngredientChainName(need.type))))
                    << order.Food().FoodDefinitionName;
    }
}
