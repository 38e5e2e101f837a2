// People of the islands that come and go: wishes, what they build, who is freed, and the missions there.
#include "features/missions/ActivityMissionMgr.h"
#include "features/travel/ActivityLVDrawn.h"
#include "features/travel/ActivityRole.h"
#include "game/board/Board.h"
#include "game/core/Deeds.h"
#include "game/core/Globals.h"
#include "game/economy/Currencies.h"
#include "game/lands/TravelManager.h"
#include "game/objects/DrawnObjectManager.h"
#include "game/objects/loot/LootOrbManager.h"
#include "game/save/records/LevelRecords.h"
#include "game/ui/panels/UIUtil.h"
#include "tests/game/core/AddTable.h"
#include "tests/game/core/GameTest.h"

namespace {

// Runs the real game and puts it on an island cleared of materials, so that tests can count
// exactly what they make themselves.
class PeopleTest : public GameTest {
protected:
    // On an empty island.
    void Sail(int island) {
        // A fixed seed makes random choices the same in each run.
        Globals::SeedRandom(1);
        ASSERT_TRUE(UntilInLevel());
        const std::string level = fmt::format("Level_Activity_{}", island);
        // The drawings of groups aren't here.
        for (auto [name, kind] : MatchObjectDefinition::Definitions)
            if (ABMgr::IsABPath(name) && kind->HaveLevelName(level))
                Templates::AddText(
                    fmt::format(R"(<node name="{}" from="BoardObject"><SpriteRenderer picture="board|Grass1"/></node>)",
                                name),
                    "test");
        // The substitute drawings have to be there before the level is loaded.
        Game::Instance()->LoadLevel(level);
        ASSERT_TRUE(UntilIn(level));
        // Removes the six steps of material of each of the three people, 18 kinds in all.
        for (int id = 1; id <= 3; ++id)
            for (int order = 1; order <= 6; ++order)
                for (DrawnObject* each : Things(id, order)) each->DestroyDrawnObject();
        Frames(2);
    }
    // The state alone isn't enough, as the level that is being left may still be InLevel. The ID
    // tells that the new one has come.
    static bool UntilIn(const std::string& level) {
        return Until([&] {
            return Game::GameState == Enums::GameStateID::InLevel && Game::CurrentLevel() &&
                   Game::CurrentLevel()->ID == level;
        });
    }
    static void Frames(int count) {
        // The check fails as often as count says and then succeeds: for 2 it sees 2, 1 and 0.
        Until([&] { return count-- <= 0; });
    }
    static std::vector<DrawnObject*> Things(int id, int order) {
        return DrawnObjectManager::Instance()->GetDrawnObjectOfNameInBorad(IslandActivityManager::Material(id, order),
                                                                           true);
    }
    // Things that are used up remain for a while as they vanish. They are left out, so a test can
    // count in the same frame.
    static int Count(int id, int order) {
        return int(std::ranges::count_if(Things(id, order), [](DrawnObject* each) { return !each->IsDying(); }));
    }
    static void Make(int id, int order, int count) {
        // Frames follow, so the new things have had time to settle before a test goes on.
        for (; count > 0; --count) DrawnObject::CreateInFreeCell(IslandActivityManager::Material(id, order));
        Frames(60);
    }
};

TEST_F(PeopleTest, AWishIsGrantedAtOnceOrNotAtAll) {
    Sail(101);
    ActivityRole& host = *ActivityRole::Find(1);
    Make(1, 2, 1);
    EXPECT_FALSE(host.CollectActivityDrawn());
    EXPECT_EQ(Count(1, 2), 1) << "one of two is too few, and stays";
    // With the one that stayed there are three. The wish takes two, so one is left below.
    Make(1, 2, 2);
    EXPECT_TRUE(host.CollectActivityDrawn());
    // No frame later: whenever the game ends, it is all there or nothing.
    EXPECT_EQ(Count(1, 2), 1);
    // The reward is three of the first material of each of the other two people.
    EXPECT_EQ(Count(2, 1), 3);
    EXPECT_EQ(Count(3, 1), 3);
    EXPECT_EQ(host.activityRoleCollectCount, 1);
    EXPECT_EQ(host.RoleUseData()->order.materials.front().kind, IslandActivityManager::Material(2, 2));
    // The next wish is for another material, of which there is none yet.
    EXPECT_FALSE(host.CollectActivityDrawn());

    // Beyond the last one any comes again, and then the next in the order.
    host.activityRoleCollectCount = IslandActivityManager::WishCount(1);
    Guest::LookAgain();
    int count = host.activityRoleCollectCount;
    // The lookup may change count, which it takes by reference. What comes back is below
    // WishCount, so it names a real wish again.
    EXPECT_TRUE(IslandActivityManager::GetIslandRoleUseData(1, count));
    EXPECT_LT(count, IslandActivityManager::WishCount(1));
}

TEST_F(PeopleTest, TheBuilderBuildsUntilAllStands) {
    Sail(2);
    ActivityRole& builder = *ActivityRole::Find(ActivityRole::Builder);
    ActivityLVDrawn& building = *ActivityLVDrawn::Here();
    // Joins the numbers at the end of the picture names. Children that are doomed but not yet gone
    // are skipped, or a replaced stage would show beside the new one.
    auto shown = [&] {
        std::string all;
        for (const SceneObject* each : building.m_LvDrawnPoints.front()->Children())
            if (!each->IsDoomed())
                all += each->Get<SpriteRenderer>()->picture.Name().substr(strlen("AC2\\ActivityIsland_2_LvDrawn_"));
        return all;
    };
    EXPECT_EQ(shown(), "");
    Make(3, 2, 2);
    EXPECT_TRUE(builder.CollectActivityDrawn());
    // Granting the wish sets this flag, and it is cleared when the new part has grown.
    EXPECT_TRUE(IslandActivityManager::m_IsLVDrawning);
    EXPECT_TRUE(Until([] { return !IslandActivityManager::m_IsLVDrawning; }));
    EXPECT_EQ(shown(), "0");
    // A count shows the stage one below it and nothing of the earlier ones: 3 shows "2", and 6
    // shows "5".
    for (int count : {3, 6}) {
        building.UpdateLVDrawnInfo(count);
        Frames(2);
        EXPECT_EQ(shown(), std::to_string(count - 1));
    }
    builder.activityRoleCollectCount = 6;
    int count = 6;
    EXPECT_TRUE(IslandActivityManager::GetIslandRoleUseData(ActivityRole::Builder, count)->isCompleteLvDrawn);
    // Unlike the wishes of the host above, the builder's count isn't changed to an earlier one:
    // the building is complete and its progress is 1.
    EXPECT_EQ(count, 6);
    EXPECT_EQ(IslandActivityManager::GetLvDrawmProgress(), 1);

    // Who leaves while it grows doesn't take the lock along.
    building.UpdateLVSingleDrawnInfo(1);
    EXPECT_TRUE(IslandActivityManager::m_IsLVDrawning);
    Game::Instance()->LoadLevel("Level_Home");
    EXPECT_TRUE(UntilIn("Level_Home"));
    EXPECT_FALSE(IslandActivityManager::m_IsLVDrawning);
}

TEST_F(PeopleTest, WhoIsFrozenInIsFreedInTurn) {
    Sail(102);
    ActivityRole &first = *ActivityRole::Find(2), &second = *ActivityRole::Find(3);
    EXPECT_TRUE(first.IsFrozen() && second.IsFrozen());
    // While the first is still frozen, the second has no wish that could be granted.
    EXPECT_FALSE(second.RoleUseData());
    Make(2, 3, 1);
    // A tap on someone frozen pays with the material that is there and moves the turn on to the
    // next.
    first.Tapped();
    EXPECT_EQ(Count(2, 3), 0);
    EXPECT_EQ(Game::CurrentLevel()->ProgressActivityRoleID(), 3);
    EXPECT_FALSE(first.IsFrozen());
    // The second is still in the ice, but it is their turn, so now there is a wish.
    EXPECT_TRUE(second.IsFrozen() && second.RoleUseData());
    EXPECT_TRUE(first.RoleUseData()) << "and now has wishes of his own";
    first.Tapped();
    EXPECT_FALSE(UIUtil::IsOnShow("ActivityRolePanel")) << "nothing covers the ice that breaks";
    // Once the game need no longer wait, the same tap opens the panel.
    EXPECT_TRUE(Until([] { return !UIUtil::MustWait(); }));
    first.Tapped();
    EXPECT_TRUE(UIUtil::IsOnShow("ActivityRolePanel"));
}

TEST_F(PeopleTest, MissionsCountWhatTheyAskFor) {
    Sail(101);
    // Builds a row as pairs of column and value. "later" is the count that holds when the mission
    // was done before.
    auto row = [](int id, const char* type, const char* role, const char* count, const char* later) {
        return std::vector<std::pair<std::string, std::string>>{{"Mission ID", std::to_string(id)},
                                                                {"LevelName", "Level_Activity_101"},
                                                                {"Mission Type", type},
                                                                {"RoleIndex", role},
                                                                {"PrefabName", "Flower_1"},
                                                                {"Mission Count1", count},
                                                                {"Mission Count2", later}};
    };
    // 901 asks for orders of role 2. 902 has role 0 and counts those of role 1 and of role 2. 903
    // counts objects made. The row with ID 0 is left out on loading.
    AddTable("_Data_Test", {row(901, "完成订单", "2", "3", "1"), row(902, "完成订单", "0", "3", "1"),
                            row(903, "合成物品", "", "9", "4"), row(0, "完成订单", "", "1", "")});
    ActivityMissionMgr& missions = *ActivityMissionMgr::Instance();
    missions.LoadMissionActivityConfig("_Data_Test");
    EXPECT_FALSE(missions.GetMissionDataByMissionId(0));
    Missions::AddMissions({901, 902, 903});
    auto counts = [&] {
        std::string all;
        for (int id : {901, 902, 903}) all += missions.Find(id)->CountText() + " ";
        return all;
    };
    EXPECT_EQ(counts(), "0/3 0/3 0/9 ") << "the first counts, until it was done once";
    Deeds::Tell({.id = DeedID::CompleteActivityOrder, .role = 1});
    EXPECT_EQ(counts(), "0/3 1/3 0/9 ");
    Deeds::Tell({.id = DeedID::CompleteActivityOrder, .role = 2});
    // One deed can stand for several objects, so 903 goes up by 2.
    Deeds::Tell({.id = DeedID::MakeObject, .count = 2, .kind = MatchObjectDefinition::Find("Flower_1")});
    EXPECT_EQ(counts(), "1/3 1/3 2/9 ");
    // After it has been removed once, 901 returns with its second count and starts over: 0/1
    // instead of 1/3.
    missions.RemoveCurMission(901);
    Missions::AddMissions({901});
    EXPECT_EQ(counts(), "0/1 1/3 2/9 ");
}

TEST_F(PeopleTest, AllMissionsDonePayOnceMore) {
    Sail(101);
    ActivityMissionMgr& missions = *ActivityMissionMgr::Instance();
    // With missions still open this does nothing, and above all doesn't mark the reward as
    // received.
    missions.OnReceiveNormalReward();
    EXPECT_FALSE(missions.haveReceiveNormalReward);
    SaveData_Mission done;
    // The island has 15 missions, and each has to be in the list.
    for (int id = 101001; id <= 101015; ++id) done.everFinishedMissions.push_back(id);
    missions.Restore(done);
    EXPECT_TRUE(missions.CanReceive());
    const int coins = Currencies::Emblems();
    missions.OnReceiveNormalReward();
    // The second call pays nothing: 300 in total.
    missions.OnReceiveNormalReward();
    EXPECT_EQ(Currencies::Emblems(), coins + 300);
    // The chest goes to the home level, not to the island. The test stops without it, as the
    // pointer is read next.
    ASSERT_TRUE(LootOrbManager::GetLootorb("Level_Home"));
    EXPECT_EQ(LootOrbManager::GetLootorb("Level_Home")->m_DrawnObjectName, std::vector<std::string>{"Chest_3"});

    // The bought part counts for its island, also when it comes late.
    Game::CurrentLevel()->GetSaveDataObject();
    EXPECT_TRUE(Game::CurrentLevel()->missions->haveReceiveNormalReward);
    ActivityMissionMgr::OnBuyExtraReward("Level_Activity_101");
    EXPECT_TRUE(missions.haveReceiveExtraReward);
    EXPECT_EQ(Currencies::Emblems(), coins + 1800);
    // The extra part is worth 1500: 300 + 1500 is 1800, and another 1500 for an island that isn't
    // the current one makes 3300.
    ActivityMissionMgr::OnBuyExtraReward("Level_Activity_999");
    EXPECT_EQ(Currencies::Emblems(), coins + 3300);
}

TEST_F(PeopleTest, WhatWasEarnedComesThoughNobodyReturns) {
    Sail(101);
    ActivityMissionMgr& missions = *ActivityMissionMgr::Instance();
    SaveData_Mission saved;
    // All but 101001 are finished, so that one decides whether the reward for all is due.
    for (int id = 101002; id <= 101015; ++id) saved.everFinishedMissions.push_back(id);
    struct Case {
        int count;
        bool isReceived, hadAll;
        int coins;
    };
    // Mission 101001 needs 3. With 2 nothing is paid. With 3 it brings 20 and completes the set
    // for 300 more, 320 together. What was received before is left out, leaving 300 or 20.
    for (const Case& each :
         {Case{2, false, false, 0}, {3, false, false, 320}, {3, true, false, 300}, {3, false, true, 20}}) {
        saved.saveData_MissionVos = {{101001, each.count, each.isReceived}};
        missions.Restore(saved);
        // Set after Restore, so that restoring can't overwrite it, and before the save object is
        // made, which carries it along.
        missions.haveReceiveNormalReward = each.hadAll;
        const int coins = Currencies::Emblems();
        const auto island = Game::CurrentLevel()->GetSaveDataObject();
        // Told twice that the island is left, the game must still pay once.
        for (int time = 0; time < 2; ++time) Moments::IslandLeft(*island);
        EXPECT_EQ(Currencies::Emblems(), coins + each.coins) << each.count << each.isReceived << each.hadAll;
    }
}

}  // namespace
