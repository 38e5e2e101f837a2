/*
 * Runs small guide tables through GuideManager and checks when a guide starts, waits, ends and is
 * recorded as done. A test loads its rows with Guides, starts one by id or lets an island or an
 * event start it, and then acts as the player would, with drags, taps or ReadOn. The running guide
 * and cacheTriggerIDList, the ids that wait for their turn, are static state of GuideManager. Rows
 * must therefore be loaded before the first trigger, and frames must pass before a guide can be
 * answered.
 */
#include "features/activities/schedule/MainlandActivityManager.h"
#include "features/guides/GuideManager.h"
#include "features/guides/GuidePanel.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/Moments.h"
#include "game/core/time/SyncTime.h"
#include "game/save/records/LevelRecords.h"
#include "tests/game/objects/IslandTest.h"

// An empty island with guides of the test's own.
class GuideTest : public IslandTest {
protected:
    // Three of Test_1 merge into one Test_2, which has no output of its own.
    GuideTest() {
        CheatManager::JumpGuide = false;
        Kind("Test_1", {}, {{"Default Output", "Test_2"}});
        Kind("Test_2");
    }
    using Row = std::vector<std::pair<std::string, std::string>>;
    // The columns that every row has.
    static void Guides(std::vector<Row> rows) {
        // The empty values go behind those that a test has set, so a column may occur twice in a
        // row. The tests rely on the first one counting, which is why their own columns must be
        // added before this runs.
        for (Row& row : rows)
            for (const char* column : {"ID", "GudieCondition", "ConditionText", "GuideTriggerPanel", "TriggerTextID",
                                       "GuideTriggerOperation", "GudieOperationContent", "NextGuideID",
                                       "TriggerMissionID", "CameraPostion", "CameraZoom", "RecordGuideID"})
                row.emplace_back(column, "");
        // LoadGuideData reads the table, so the table has to be there first.
        AddTable("_Data_Guide", rows);
        GuideManager::LoadGuideData();
    }
    // A guide that only shows a text and is over when its mask is clicked.
    static Row Text(int id) {
        return {{"ID", std::to_string(id)}, {"GuideTriggerPanel", "TipText"}, {"TriggerTextID", "1"}};
    }
    // A click that comes too early is ignored, hence the 40 frames. A guide must be on the screen,
    // as the panel that is found is used unchecked.
    static void ReadOn() {
        Frames(40);
        Scene::FindFirst<GuidePanel>()->ClickMask();
    }
    // Tables name cells by their index on the board, while tests count from the centre. With the
    // centre at 5,7 the offsets -2 and 0 give "3,7".
    std::string CellText(int dx, int dy) const {
        return fmt::format("{},{}", center->m_xIndex + dx, center->m_yIndex + dy);
    }
    static bool UntilDone(int id) {
        return Until([&] { return GuideManager::IsAlreadyGuide(id); });
    }
};

TEST_F(GuideTest, OnlyTheShownMergeIsPossible) {
    // Two pieces wait at (0, 0) and (1, 0), and the third is to be dragged from (-2, 0) onto the
    // first. The pieces put down below must match these cells.
    AddTable("_Data_Guide_MergeOperation", {{{"ID", "1"},
                                             {"StartPostionMatrix", CellText(0, 0) + "|" + CellText(1, 0)},
                                             {"MegreStartPostion", CellText(-2, 0)},
                                             {"MegreEndPostion", CellText(0, 0)},
                                             {"MegrePrefabName", "Test_2"},
                                             {"NextMergeID", ""},
                                             {"ShowUIScale", ""},
                                             {"IsShowUI", ""}}});
    // The content is the ID of the merge row above, not that of a guide.
    Guides({{{"ID", "1"}, {"GuideTriggerOperation", "MergeSomething"}, {"GudieOperationContent", "1"}}});
    DrawnObject &moved = Put("Test_1", -2, 0), &other = Put("Test_1", 0, 0);
    Put("Test_1", 1, 0);
    GuideManager::TriggerGuide(1);
    EXPECT_TRUE(GuideManager::isGuiding());
    Frames(60);

    // This piece is part of the merge but not the one to be moved, so it stays where it is.
    Drag(other, 2, 2);
    EXPECT_EQ(CellOf(other), (TvIndex{0, 0}));
    // The right piece on a wrong cell goes back. That takes time, so its cell is read only once
    // all is at rest.
    Drag(moved, -1, 2);
    EXPECT_TRUE(UntilRest());
    EXPECT_EQ(CellOf(moved), (TvIndex{-2, 0}));
    // Only this drag does what the row asks: three Test_1 become one Test_2 and the guide ends.
    Drag(moved, 0, 0);
    EXPECT_TRUE(UntilDone(1));
    EXPECT_EQ(Count("Test_2"), 1);
    EXPECT_FALSE(GuideManager::isGuiding());
}

TEST_F(GuideTest, AStepWithoutItsThingCountsAsDone) {
    Row lost = Text(4);
    lost.insert(lost.end(), {{"GuideTriggerOperation", "ClickUIBtn"}, {"GudieOperationContent", "999"}});
    // No Test_2 lies on the island, and 999 stands for a button or a merge that doesn't exist.
    // Guide 2 is never triggered here: it has to follow from the NextGuideID of guide 1, even
    // though that one had nothing to show.
    Guides({{{"ID", "1"},
             {"GuideTriggerOperation", "ClickDrawnObject"},
             {"GudieOperationContent", "Test_2"},
             {"NextGuideID", "2"}},
            {{"ID", "2"}, {"GuideTriggerOperation", "ClickUIBtn"}, {"GudieOperationContent", "999"}},
            {{"ID", "3"}, {"GuideTriggerOperation", "MergeSomething"}, {"GudieOperationContent", "999"}},
            lost});
    GuideManager::TriggerGuide(1);
    EXPECT_TRUE(UntilDone(1));
    EXPECT_TRUE(UntilDone(2));
    GuideManager::TriggerGuide(3);
    EXPECT_TRUE(UntilDone(3));
    // This one has a text besides its missing button. It must end without ReadOn, or the player
    // would be stuck.
    GuideManager::TriggerGuide(4);
    Frames(60);
    EXPECT_FALSE(Scene::FindFirst<GuidePanel>()->Object().Find("Tip")->IsActive()) << "it points at nothing";
    EXPECT_TRUE(UntilDone(4));
    EXPECT_FALSE(GuideManager::isGuiding());
}

TEST_F(GuideTest, ATapOnAnyThingIsEnough) {
    // The row names a kind and no cell, so it doesn't matter where the thing lies. The tap counts
    // at once, without another frame.
    Guides({{{"ID", "1"}, {"GuideTriggerOperation", "ClickDrawnObject"}, {"GudieOperationContent", "Test_2"}}});
    DrawnObject& thing = Put("Test_2", 1, 1);
    GuideManager::TriggerGuide(1);
    Frames(90);
    Tap(thing);
    EXPECT_TRUE(GuideManager::IsAlreadyGuide(1));
}

TEST_F(GuideTest, OneAtATime) {
    Guides({Text(1), Text(2), Text(3)});
    GuideManager::TriggerGuide(1);
    // Guide 1 is running, so 2 waits, and only once although it is triggered twice. 99 has no row
    // and never gets into the list.
    GuideManager::TriggerGuide(2);
    GuideManager::TriggerGuide(2);
    GuideManager::TriggerGuide(99);
    EXPECT_EQ(GuideManager::cacheTriggerIDList, std::vector{2});
    EXPECT_TRUE(GuideManager::IsRunning(1));
    ReadOn();
    EXPECT_TRUE(GuideManager::IsAlreadyGuide(1));
    EXPECT_TRUE(Until([] { return GuideManager::IsRunning(2); }));
    ReadOn();
    EXPECT_FALSE(GuideManager::isGuiding());
    // Nobody has triggered 3: being in the table is not enough to follow 2.
    EXPECT_FALSE(GuideManager::IsAlreadyGuide(3));
    EXPECT_TRUE(GuideManager::IsAlreadyGuide(99));  // nobody has written it
}

// What it lays down and hands over belongs there, and the mission begins it again.
TEST_F(GuideTest, ATalkOfAMissionDoesntFollowToAnotherIsland) {
    Row talk = Text(2);
    talk.emplace_back("TriggerMissionID", "1");
    Row find = talk;
    // The ID is still the first column here. It has to be changed before the insertion below,
    // which puts other columns in front of it.
    find[0].second = "4";
    find.insert(find.begin(), {{"GudieCondition", "FirstGet"}, {"ConditionText", "Test_2"}});
    Guides({Text(1), talk, Text(3), find});
    // Guide 1 runs and the others wait. On leaving, 2 is dropped because its mission will trigger
    // it again, 3 stays as it has no mission, and 4 stays because its FirstGet condition outweighs
    // the mission.
    for (int id : {1, 2, 3, 4}) GuideManager::TriggerGuide(id);
    Moments::SceneLeft();
    EXPECT_EQ(GuideManager::cacheTriggerIDList, (std::vector{3, 4})) << "nothing else begins what a find has begun";
}

// What tells of an island or an event is told there, and is forgotten with it: the next one tells it anew.
TEST_F(GuideTest, AGuideWaitsForItsIslandAndEndsWithItsEvent) {
    Guides({Text(1), Text(2), Text(3)});
    GuideManager::m_GuideDataList[2]->Group = "A101";
    GuideManager::m_GuideDataList[3]->Group = "C901";
    // The list is filled by hand so that no guide is running: whatever starts now would have to
    // come from the list. Guide 2 waits for its island and is kept, while guide 3 belongs to an
    // event that isn't on and is dropped.
    GuideManager::cacheTriggerIDList = {2, 3};
    Frames(150);
    EXPECT_FALSE(GuideManager::isGuiding());
    EXPECT_EQ(GuideManager::cacheTriggerIDList, std::vector{2});
    SaveData_Level island;
    // The group A101 belongs to this island, so guide 2 is forgotten when the player leaves it.
    island.m_LevelName = "Level_Activity_101";
    Moments::IslandLeft(island);
    EXPECT_TRUE(GuideManager::cacheTriggerIDList.empty());
}

// Of a chain that is read, the last one counts; it may count for another.
TEST_F(GuideTest, AChainCountsOnce) {
    Row first = Text(1), last = Text(2);
    first.emplace_back("NextGuideID", "2");
    last.emplace_back("RecordGuideID", "3");
    Guides({first, last, Text(3)});
    GuideManager::TriggerGuide(1);
    // No frame has passed since the guide began, so this click must not count.
    Scene::FindFirst<GuidePanel>()->ClickMask();
    EXPECT_TRUE(GuideManager::IsRunning(1)) << "nobody can have read it";
    ReadOn();
    EXPECT_TRUE(GuideManager::IsRunning(2));
    ReadOn();
    std::vector<bool> done;
    // Guide 1 is not the end of its chain and 2 records its end under 3, so only 3 is done, though
    // it was never shown.
    for (int id : {1, 2, 3}) done.push_back(GuideManager::IsAlreadyGuide(id));
    EXPECT_EQ(done, (std::vector{false, false, true}));
}

TEST_F(GuideTest, AnOlderIslandKnowsWhatTheFirstGuidesTell) {
    Row first = Text(1), level3 = Text(8), level9 = Text(9);
    first.emplace_back("NextGuideID", "2");
    level3.insert(level3.end(), {{"GudieCondition", "LevelArrive"}, {"ConditionText", "3"}});
    level9.insert(level9.end(), {{"GudieCondition", "LevelArrive"}, {"ConditionText", "9"}});
    // ConditionText names a row of this table, and that row names the island and the level.
    AddTable("_Data_Guide_LV", {{{"ID", "3"}, {"LevelName", "Level_Home"}, {"Level", "3"}},
                                {{"ID", "9"}, {"LevelName", "Level_Home"}, {"Level", "9"}}});
    Guides({first, Text(2), level3, level9});
    Level& home = *Game::CurrentLevel();
    // Level 4 lies past 3 but before 9. Guide 8 and the chain of 1 and 2 therefore count as done
    // without being shown, while 9 is still to come.
    home.curLevel = 4;
    GuideManager::EnterLevel(home);
    EXPECT_FALSE(GuideManager::isGuiding());
    std::vector<bool> done;
    for (int id : {1, 2, 8, 9}) done.push_back(GuideManager::IsAlreadyGuide(id));
    EXPECT_EQ(done, (std::vector{true, true, true, false}));
}

TEST_F(GuideTest, EventsThatAreNewToThePlayerComeOneByOne) {
    using Manager = MainlandActivityManager;
    Guides({Text(1), Text(2)});
    Manager::Offers offers;
    std::vector<Row> menu, infos;
    // The first entry spells out the tuple, so that the second can be written in plain braces.
    for (auto [name, type, guide] :
         {std::tuple("MainActivity_901", "BUFFActivity", "1"), {"MainActivity_902", "SunBeach", "2"}}) {
        // The name is a plain character pointer. Adding 13 skips "MainActivity_" and leaves the
        // number, such as "901".
        menu.push_back({{"MainActivityName", name},
                        {"MainActivityID", name + 13},
                        {"MainActivityType", type},
                        {"MainActivityTriggleGuideList", guide}});
        infos.push_back({{"EventName", name}, {"LoadDataName", "None"}});
        // From yesterday until tomorrow, so both events are on at the same time.
        offers.push_back({name, TvDate::Now().AddDays(-1), TvDate::Now().AddDays(1)});
    }
    AddTable("_Data_Test_Menu", menu);
    AddTable("_Data_Test_Info", infos);
    Manager::LoadMainActivityMenuData("_Data_Test_Menu");
    Manager::LoadInfo("_Data_Test_Info");
    Game::CurrentLevel()->curLevel = 10;

    // Both events are new, but only the first one begins. The end of its guide doesn't bring the
    // second either: that takes another Enter.
    Manager::Enter(offers);
    EXPECT_TRUE(Manager::eventMgr.IsTriggle());
    EXPECT_FALSE(Manager::waterDropMgr.IsTriggle());
    ReadOn();
    ASSERT_TRUE(UntilDone(1));
    EXPECT_FALSE(Manager::waterDropMgr.IsTriggle());
    Manager::Enter(offers);
    EXPECT_TRUE(Manager::waterDropMgr.IsTriggle());
    // This is static and would otherwise reach the next test.
    Manager::m_RecordActivityName.reset();
    errors = 1;  // the beach has no prizes
}
