// The missions of the main island, from the guide that brings them to what follows them.
#include "features/buildings/BuildManager.h"
#include "features/collection/RoleDataManager.h"
#include "features/food/FoodManager.h"
#include "features/missions/MissionCompletePanel.h"
#include "features/missions/MissionManager.h"
#include "features/missions/MissionScrollCtrl.h"
#include "features/shops/purchases/PurchaseShopUtils.h"
#include "game/core/Deeds.h"
#include "game/economy/Currencies.h"
#include "game/save/records/LevelRecords.h"
#include "game/save/records/PlayerRecord.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/panels/UIUtil.h"
#include "tests/game/objects/IslandTest.h"

// Missions are fed with deeds and read back as one line of text, so that a test checks ids, order
// and counts together.
class MissionsTest : public IslandTest {
protected:
    using Row = std::vector<std::pair<std::string, std::string>>;

    // For ids from 900 on, so that none is one of the game's own.
    MissionsTest() {
        // 901 and 902 ask for the same kind, so it shows which of them a deed goes to. Only 903
        // has a second count and reward, so a test can tell by the numbers which pair is in use.
        AddRows({{{"Mission ID", "901"}, {"PrefabName", "Flower_2"}, {"Mission Count1", "1"}, {"Coins", "10"}},
                 {{"Mission ID", "902"}, {"PrefabName", "Flower_2"}, {"Mission Count1", "2"}, {"Coins", "20"}},
                 {{"Mission ID", "903"},
                  {"PrefabName", "Tree_2"},
                  {"Mission Count1", "3"},
                  {"Coins", "30"},
                  {"Premium", "1"},
                  {"Mission Count2", "5"},
                  {"Coins2", "50"}}});
    }
    // Adds the columns that are the same for all rows, among them the one mission type that the
    // deeds told by Make count for. The table must be there before LoadMissionData reads it.
    void AddRows(std::vector<Row> rows) {
        for (Row& row : rows)
            row.insert(row.end(), {{"Mission Type", "合成物品"}, {"BuildType", ""}, {"Sort", ""}, {"IsGiftBox", ""}});
        AddTable("_Data_Test", rows);
        missions.LoadMissionData("_Data_Test");
    }
    // Tells the deed directly. Nothing is put on the island, so no test has to merge for it.
    static void Make(const char* kind) { Deeds::Tell({DeedID::MakeObject, 1, MatchObjectDefinition::Find(kind)}); }
    // Keeps the order of the list, for example "901: 2/1, 902: 0/2". A count may exceed what is
    // needed.
    std::string Active() const {
        std::string text;
        for (const MissionRef& each : missions.Active())
            text += fmt::format("{}{}: {}/{}", text.empty() ? "" : ", ", each->missionId, each->currentCount,
                                each->NeedCount());
        return text;
    }
    static Button& Backdrop(const char* panel) { return *Scene::Find(std::string(panel) + "/Backdrop")->Get<Button>(); }
    // As a player who looks at each for a while.
    static void Pass(const char* panel) {
        // A failed assertion leaves only this function, and the test that called it goes on.
        ASSERT_TRUE(Until([&] { return UIUtil::CurrentName() == panel; })) << panel;
        // The panels ignore a click that comes soon after they open.
        Frames(90);
        Backdrop(panel).Click();
        EXPECT_TRUE(Until([&] { return UIUtil::CurrentName() != panel; })) << panel;
    }
    MissionManager& missions = *MissionManager::Instance();
};

TEST_F(MissionsTest, OfTwoAlikeTheFirstCountsAndOnlyAtHome) {
    // Flower_1 is the wrong kind and counts for neither. Both Flower_2 go to 901, even the one it
    // no longer needs, and 902 gets none.
    Missions::AddMissions({901, 902});
    Make("Flower_1");
    Make("Flower_2");
    Make("Flower_2");
    EXPECT_EQ(Active(), "901: 2/1, 902: 0/2");
    // On another land the flower counts for nobody. Back on the main land, with 901 removed, the
    // next one goes to 902, which ends at 1 and not at 2.
    Hud::Instance()->curLandType = LandType::OceanLand;
    Make("Flower_2");
    Hud::Instance()->curLandType = LandType::MainLand;
    missions.RemoveCurMission(901);
    Make("Flower_2");
    EXPECT_EQ(Active(), "902: 1/2");
}

// Eggs are retired at island level 13. While a mission about them was open, no other one came.
TEST_F(MissionsTest, NobodyIsAskedForWhatCantBeHad) {
    constexpr int eggs = 16, bringsThem = 4;
    FoodManager::UnLockFood(13);
    // Static like the food and the missions, so each test that sets it has to set it back at its
    // end.
    Missions::comeWithoutGuides = true;
    missions.Restore(
        {.everFinishedMissions = {bringsThem}, .saveData_MissionVos = {{eggs, 2, false}, {901, 0, false}}});
    // Twice, because mission 4 stays in the finished list and must not bring the eggs back at the
    // next start.
    for (int start = 0; start < 2; ++start) {
        missions.Resume();
        EXPECT_FALSE(missions.Find(eggs));
        EXPECT_TRUE(missions.Find(901));
    }
    // Who has collected enough gets his reward.
    missions.Restore({.everFinishedMissions = {bringsThem}, .saveData_MissionVos = {{eggs, 4, false}}});
    missions.Resume();
    EXPECT_TRUE(missions.Find(eggs));
    missions.Restore({});
    Missions::comeWithoutGuides = false;
}

// They are shown by the first one, whose own pieces are of no use any more.
TEST_F(MissionsTest, WhoeverIsAwakeOrders) {
    constexpr int orders = 23;
    // Puts role 1 in place and keeps the former one, which is set again at the end as it is
    // static.
    const int awake = std::exchange(RoleDataManager::curUnlockRoleID, 1);
    Missions::AddMissions({orders});
    missions.Resume();
    EXPECT_TRUE(missions.Find(orders));
    missions.Restore({});
    RoleDataManager::curUnlockRoleID = awake;
}

TEST_F(MissionsTest, WhatWasDoneBeforeAsksAndPaysAnew) {
    auto form = [&] {
        // Looked up at each call, as the mission is removed and added again in between.
        MissionRef mission = missions.Find(903);
        return fmt::format("{} for {}", mission->NeedCount(), mission->Rewards().front().count);
    };
    // The mission from the save uses its first count and reward, 3 for 30. After it has been
    // removed and added again it uses the second pair, 5 for 50.
    missions.Restore({.everFinishedMissions = {1}, .saveData_MissionVos = {{903, 2, false}}});
    EXPECT_EQ(form(), "3 for 30");
    missions.RemoveCurMission(903);
    Missions::AddMissions({903});
    EXPECT_EQ(form(), "5 for 50");
}

// Rows may go with a later version, and ids may be wrong in a table.
TEST_F(MissionsTest, AnUnknownOneHidesNoOther) {
    // 902 is named twice but listed once, and 999 has no row and is left out. The two that remain
    // keep the order of the call.
    Missions::AddMissions({902, 999, 901, 902});
    errors = 2;
    EXPECT_EQ(Active(), "902: 0/2, 901: 0/1");
    // Here the save lists 902 first, but the restored missions are in the order of their ids.
    missions.Restore({.saveData_MissionVos = {{902, 1, false}, {999, 1, false}, {901, 0, false}}});
    EXPECT_EQ(Active(), "901: 0/1, 902: 1/2");
}

TEST_F(MissionsTest, NewOnesFlyIntoTheListAndDoneOnesPayOnce) {
    Missions::AddMissions({901, 903});
    Pass("NewMissionPanel");
    EXPECT_TRUE(missions.Find(901)->isPresented);
    int coins = Currencies::Emblems();
    // One flower is all that 901 needs, so this completes it and brings its celebration.
    Make("Flower_2");
    ASSERT_TRUE(Until([] { return UIUtil::CurrentName() == "MissionCompletePanel"; }));
    Backdrop("MissionCompletePanel").Click();
    Frames(5);
    EXPECT_EQ(Currencies::Emblems(), coins) << "nobody misses it by a hasty tap";
    Frames(90);
    // Both clicks come in the same frame, and only the first may pay the 10 coins. The balance is
    // read again after 60 frames, in case the closing panel would pay too.
    Backdrop("MissionCompletePanel").Click();
    Backdrop("MissionCompletePanel").Click();
    EXPECT_EQ(Currencies::Emblems(), coins + 10);
    Frames(60);
    EXPECT_EQ(Active(), "903: 0/5");
    EXPECT_EQ(Currencies::Emblems(), coins + 10);
}

TEST_F(MissionsTest, DoneOnesAreCelebratedBeforeOtherPanelsThatWait) {
    // Both missions have all they need but are not paid yet.
    missions.Restore({.saveData_MissionVos = {{901, 1, false}, {902, 2, false}}});
    // The first panel is open and the second one waits behind it.
    UIUtil::OpenView(UIUtil::GetNormalUIPanel("MissionUIPanel"));
    UIUtil::OpenView(UIUtil::GetNormalUIPanel("TaskUIPanel"));
    // 902 is asked for twice and must be celebrated once. The panel that is open stays, but both
    // celebrations get ahead of the one that waits.
    for (int id : {902, 901, 902}) MissionCompletePanel::Celebrate(missions.Find(id));
    EXPECT_EQ(UIUtil::CurrentName(), "MissionUIPanel");
    UIUtil::CloseCurrentView();
    // What is left after each celebration: 902 was asked for first, so 901 remains, and then
    // nothing.
    for (const char* left : {"901: 1/1", ""}) {
        ASSERT_TRUE(Until([] { return UIUtil::CurrentName() == "MissionCompletePanel"; }));
        Frames(90);
        Backdrop("MissionCompletePanel").Click();
        EXPECT_TRUE(Until([&] { return Active() == left; })) << Active();
    }
    EXPECT_TRUE(Until([] { return UIUtil::CurrentName() == "TaskUIPanel"; }));
}

TEST_F(MissionsTest, WhatFollowsEachComesRightAfterIt) {
    Missions::comeWithoutGuides = true;
    std::vector<int> done;
    // The first 22 missions count as finished, so that the player is past the beginning.
    for (int id = 1; id <= 22; ++id) done.push_back(id);
    missions.Restore({.everFinishedMissions = done, .saveData_MissionVos = {{901, 1, false}, {902, 2, false}}});
    for (int i = 0; i < 2; ++i) {
        Pass("MissionCompletePanel");
        // Pass returns as soon as another panel is shown. The new mission must therefore be the
        // very next one, not the celebration of 902 that still waits.
        EXPECT_EQ(UIUtil::CurrentName(), "NewMissionPanel");
        Pass("NewMissionPanel");
    }
    // Two were done and two have followed. After that no panel may open for 900 frames.
    EXPECT_EQ(missions.Active().size(), 2u) << Active();
    EXPECT_FALSE(Until([] { return UIUtil::CurrentName() != ""; }, 900)) << "an empty panel";
    Missions::comeWithoutGuides = false;
}

// The game may end while the celebration goes away, or before it has come.
TEST_F(MissionsTest, WhatTheLastRunLeftUndoneGoesOn) {
    int coins = Currencies::Emblems();
    // The last value tells that the reward was paid. 901 is therefore just removed, while 902 has
    // all it needs but is still unpaid and gets its celebration.
    missions.Restore({.saveData_MissionVos = {{901, 1, true}, {902, 2, false}}});
    missions.Resume();
    EXPECT_EQ(Active(), "902: 2/2");
    Pass("MissionCompletePanel");
    EXPECT_EQ(Active(), "");
    // 30 coins more would mean that 901 was paid a second time.
    EXPECT_EQ(Currencies::Emblems(), coins + 20) << "the first was paid before";
}

TEST_F(MissionsTest, BagsAndPiecesCountWhereTheyLie) {
    constexpr int bag = 214, piece = 24;
    // The bag lies there before its mission comes, and tapping it where it lies must still count.
    DrawnObject& there = Put("Seed_Gift_2", 0, 0);
    Missions::AddMissions({bag, piece});
    Pass("NewMissionPanel");
    Frames(30);  // where it closed no tap counts at first
    Tap(there);
    Frames(60);
    Make("Hr_3_4");
    EXPECT_EQ(Active(), "214: 1/1, 24: 1/1");
    // The end of the mission about the piece brings the offer.
    missions.RemoveCurMission(piece);
    EXPECT_TRUE(PurchaseShopUtils::HaveCurShopItem("Character Supply Gift Bag")) << "the last step comes with an offer";
}

TEST_F(MissionsTest, TheFirstWorkerLeavesForTheBar) {
    // Read before the worker is put down. Once he has left the island the number must be the same
    // as before.
    int workers = Currencies::Worker();
    Put("NormalWorker_2", 0, 0);
    Missions::AddMissions({5});
    Pass("NewMissionPanel");
    EXPECT_TRUE(Until([] { return Count("NormalWorker_2") == 0; }));
    EXPECT_EQ(Currencies::Worker(), workers);
}

// Without a talk a gift of the last house that stands follows, or of those that are being built; one at a time.
TEST_F(MissionsTest, OneThatIsDoneDrawsAnother) {
    Missions::comeWithoutGuides = true;
    MatchObjectDefinition::Find("Post_Gift_1")->m_discoveryState = DiscoveryItemStateID::Discovered;
    BuildManager::Instance()->CurConstrucrBuildList = {int(BuildType::邮局)};
    // 1 and 901 are already paid, so Resume removes them both, but only one new mission comes for
    // the two. 2 and 3 stay open.
    missions.Restore({.saveData_MissionVos = {{1, 1, true}, {2, 0, false}, {3, 0, false}, {901, 1, true}}});
    missions.Resume();
    EXPECT_EQ(Active(), "2: 0/1, 3: 0/2, 101: 0/1");
    // Post_Gift_1 is the parcel the test has made known. Its mission has just been done, so
    // nothing new is drawn.
    missions.Finish(missions.Find(101));
    EXPECT_EQ(Active(), "2: 0/1, 3: 0/2") << "never the same again";
}

// What a house gives comes only once it stands.
TEST_F(MissionsTest, AHouseThatIsBeingBuiltIsAskedForNoParcels) {
    Missions::comeWithoutGuides = true;
    MatchObjectDefinition::Find("Fire_Department_Gift_1")->m_discoveryState = DiscoveryItemStateID::Discovered;
    // Starts from the same missions each time, so that only the state of the house makes a
    // difference.
    auto resume = [&] {
        missions.Restore({.saveData_MissionVos = {{1, 1, true}, {2, 0, false}, {3, 0, false}, {901, 1, true}}});
        missions.Resume();
    };
    BuildManager::Instance()->CurConstrucrBuildList = {int(BuildType::消防局)};
    resume();
    EXPECT_EQ(Active(), "2: 0/1, 3: 0/2");
    // Off this list the house counts as standing, and mission 104 can come.
    BuildManager::Instance()->RemoveConstructBuild(BuildType::消防局);
    resume();
    EXPECT_EQ(Active(), "2: 0/1, 3: 0/2, 104: 0/1");

    // Older saves may wait for a large one, and anybody for a bag of seeds: both take days.
    for (int slow : {106, 214}) {
        // The slow mission is open like 2 and 3, but it must not take the place of a new one: 104
        // still comes, behind it.
        missions.Restore(
            {.saveData_MissionVos = {{1, 1, true}, {2, 0, false}, {3, 0, false}, {slow, 0, false}, {901, 1, true}}});
        missions.Resume();
        EXPECT_EQ(Active(), fmt::format("2: 0/1, 3: 0/2, {}: 0/1, 104: 0/1", slow));
    }
}

// Who knows no larger parcel, or none at all, makes again what he has made before.
TEST_F(MissionsTest, ThereIsAlwaysANextOne) {
    Missions::comeWithoutGuides = true;
    BuildManager::Instance()->CurConstrucrBuildList = {int(BuildType::邮局)};
    // None of the post office's parcels is known, so there is nothing larger to ask for.
    for (const char* box : {"Post_Gift_1", "Post_Gift_2", "Post_Gift_3"})
        MatchObjectDefinition::Find(box)->m_discoveryState = DiscoveryItemStateID::Undiscovered;
    std::vector<int> done;
    for (int id = 1; id <= 22; ++id) done.push_back(id);
    missions.Restore({.everFinishedMissions = done});
    missions.Resume();
    std::set<int> drawn;
    // There is no mission 0, so the first one always differs from last. Finish has to bring the
    // next one at once, as no frame passes between two rounds.
    for (int i = 0, last = 0; i < 30; ++i) {
        ASSERT_EQ(missions.Active().size(), 1u) << Active();
        MissionRef next = missions.Active().front();
        EXPECT_NE(next->missionId, last);
        // Adds the id to the set and remembers it for the next round in one step.
        drawn.insert(last = next->missionId);
        missions.Finish(next);
    }
    // Two missions taking turns would also never repeat themselves directly, so the number of
    // different ones is checked as well.
    EXPECT_GT(drawn.size(), 5u);
}
