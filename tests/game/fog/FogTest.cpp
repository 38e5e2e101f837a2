// Fog over the home island, and what opens it.
#include "features/fog/Component_FogArea.h"

#include "features/buildings/SpeedUpPop.h"
#include "game/board/Board.h"
#include "game/board/CameraManager.h"
#include "game/board/LevelData.h"
#include "game/board/MapData.h"
#include "game/core/Deeds.h"
#include "game/core/tables/XmlData.h"
#include "game/economy/Currencies.h"
#include "game/goals/GoalManager.h"
#include "game/save/records/LevelRecords.h"
#include "tests/game/core/GameTest.h"

// Plays the home island with its fog and checks what removes an area: pinwheels and a tap, a level
// reached, a house built, or drops. Each area is looked up by its group, and Area gives null once
// the area is gone, which is how the tests see that it opened. Opening takes time, so frames have
// to run between a tap and the check. Areas open one at a time, and several tests lean on that.
// The later tests turn to goals: those about dead land, how they count, and those that sell an
// isle.
class FogTest : public GameTest {
protected:
    FogTest() {
        EXPECT_TRUE(UntilInLevel());
        Frames(3);
    }
    static void Frames(int count) {
        Until([] { return false; }, count);
    }
    static Component_FogArea* Area(FogGroupID group) { return Component_FogArea::Of(group); }
    // Forced past the cap, so that a test can hold any number it needs.
    static void Pinwheels(int count) { Currencies::SetCurrencyAmount(CurrencyID::Winnower, count, true); }
    static void Rise(int level) {
        Game::CurrentLevel()->curLevel = level;
        Component_FogArea::UpdateFogLimits();
    }
};

TEST_F(FogTest, PinwheelsOpenItOnceTheIslandHasItsLevel) {
    ASSERT_TRUE(Area(FogGroupID::D) && Area(FogGroupID::D)->IsShown());
    Pinwheels(8);
    Area(FogGroupID::D)->Tapped();
    Frames(60);
    ASSERT_TRUE(Area(FogGroupID::D)) << "the island is too young";
    Rise(3);
    size_t land = Board::Instance()->AllCells.size();
    // D costs 5 of the 8. The tap on E falls while D opens and is lost, so 3 are left and E still
    // stands.
    Area(FogGroupID::D)->Tapped();
    Area(FogGroupID::E)->Tapped();  // one at a time
    Frames(60);
    EXPECT_FALSE(Area(FogGroupID::D));
    EXPECT_TRUE(Area(FogGroupID::E));
    EXPECT_EQ(Currencies::Winnower(), 3);
    EXPECT_GT(Board::Instance()->AllCells.size(), land);

    Pinwheels(5);
    Area(FogGroupID::E)->Tapped();
    Frames(3);
    // The price is looked at again when the opening ends: 4 are too few for what began with 5. E
    // stays, nothing is taken, and the flag is cleared, so that another area can open.
    Pinwheels(4);  // spent while it opens
    Frames(60);
    EXPECT_TRUE(Area(FogGroupID::E));
    EXPECT_EQ(Currencies::Winnower(), 4);
    EXPECT_FALSE(Board::Instance()->m_fogMap->IsFogUnlocking);
}

TEST_F(FogTest, WhoeverSavedWithAnotherPriceFindsItReadyWhenHeCanPay) {
    Rise(3);
    Goal& goal = *Area(FogGroupID::D)->FogGoal();
    // The price once, the pinwheels held now, and whether the area is ready at the present price
    // of 5. Holding 6 of a former 9 is enough now; 3 of a former 3 was enough then and is not any
    // more.
    for (auto [onceTook, has, isReady] : {std::tuple(9, 9, true), {9, 6, true}, {3, 3, false}, {3, 4, false}}) {
        // The record is written as the old price would have it: the count stops there, and the
        // flag says whether it was reached.
        goal.InitFromSaveData({goal.LocalID, std::min(onceTook, has), has >= onceTook, false});
        goal.SetSatisfactionCount(has);
        EXPECT_EQ(goal.Complete(), isReady) << has << " of " << goal.TimesToComplete << ", once of " << onceTook;
    }
}

TEST_F(FogTest, SomeOpensByItselfInItsTurn) {
    // Beside the land by then.
    Area(FogGroupID::N)->Unfog();
    Frames(60);
    ASSERT_TRUE(Area(FogGroupID::L)->IsShown());
    Pinwheels(5);
    Rise(6);
    Area(FogGroupID::D)->Tapped();
    Frames(3);
    // L may open from this level on, but D is still opening, so L has to wait; the 120 frames
    // below give time for both.
    Rise(7);
    EXPECT_TRUE(Area(FogGroupID::L));
    Frames(120);
    EXPECT_FALSE(Area(FogGroupID::D));
    EXPECT_FALSE(Area(FogGroupID::L));
}

TEST_F(FogTest, SomeWaitsForAHouse) {
    // With the others gone, the save data holds a single record, so the checks below can read it
    // at index 0.
    for (Component_FogArea* each : Component_FogArea::All())
        if (each->Group() != FogGroupID::U) each->Unfog();
    Frames(200);
    Component_FogArea* area = Area(FogGroupID::U);
    ASSERT_TRUE(area && area->IsShown());
    Rise(6);
    auto isOpening = [] {
        auto saved = Component_FogArea::GetSaveData();
        return saved.size() == 1 && saved[0].m_IsStartUnlockFog;
    };
    area->Tapped();
    EXPECT_FALSE(isOpening());
    EXPECT_FALSE(area->FogGoal()->Complete());
    DrawnObject* farm = DrawnObject::CreateInFreeCell("Post_End");
    ASSERT_TRUE(farm);
    farm->MainInitialization();
    Deeds::Tell({.id = DeedID::MakeObject, .kind = farm->Definition, .object = &farm->Object()});
    EXPECT_TRUE(area->FogGoal()->Complete()) << "its label tells at once";
    area->Tapped();
    EXPECT_TRUE(isOpening());
    Date::SetNow(Date::Now().AddDays(-2));
    Frames(2);
    // Two days back would make the wait two days longer if it were reckoned from the clock alone;
    // it may at most be the full UnlockTime.
    EXPECT_LE(TimeStamp(*Component_FogArea::GetSaveData()[0].m_LeftUnlockFogTime).SecondsLeft(),
              area->FogGoal()->UnlockTime)
        << "a clock that is set back lengthens nothing";
    PopupManager::SceneExitCleanup();
}

TEST_F(FogTest, DropsLiftItAreaByArea) {
    auto drops = [](int count) { Currencies::SetCurrencyAmount(CurrencyID::Sun, count, true); };
    drops(250);
    // Level and drops are enough for X2, yet it stays closed until D, which lies before it, is
    // gone.
    Rise(9);
    Frames(60);
    ASSERT_TRUE(Area(FogGroupID::X2)) << "the land before it lies under fog";
    EXPECT_FALSE(Component_FogArea::GetCurSunFog());
    Area(FogGroupID::D)->Unfog();
    // No tap is needed: X2 and X3 open by themselves and take 240 of the 250 drops together. The
    // 10 left are too few for X4, which becomes the current one.
    Frames(200);
    EXPECT_FALSE(Area(FogGroupID::X2));
    EXPECT_FALSE(Area(FogGroupID::X3));
    EXPECT_EQ(Currencies::WaterCount(), 10);
    EXPECT_EQ(Component_FogArea::GetCurSunFog(), Area(FogGroupID::X4));
    // Who has all but that can heal no more, as if it were sold.
    EXPECT_TRUE(Component_FogArea::HideDeadLand());
    for (Component_FogArea* each : Component_FogArea::All())
        if (each->Kind().opener != FogKind::Island && each->Group() != FogGroupID::X4) each->Unfog();
    Frames(200);
    EXPECT_FALSE(Component_FogArea::HideDeadLand());
    drops(0);
}

TEST_F(FogTest, APaidWaitIsOverWhateverTheClockSays) {
    Area(FogGroupID::U)->ClickCompleteIm();
    std::static_pointer_cast<SpeedUpDefinition>(PopupManager::GetModal("FogSpeedPop"))->finish();
    for (const SaveData_SingleFog& saved : Component_FogArea::GetSaveData())
        if (saved.m_FogGroupID == FogGroupID::U) {
            // The end of the wait lies more than a day, 86400 seconds, in the past, so a clock set
            // back by a day does not start it again.
            EXPECT_LT(TimeStamp(*saved.m_LeftUnlockFogTime).SecondsLeft(), -86400);
        }
    PopupManager::SceneExitCleanup();
}

TEST_F(FogTest, AWaitThatIsOverBeforeItsDialogShowsClosesIt) {
    // The time left is 0 from the start, so the dialog has to close without a tap.
    PopupManager::Show(std::make_shared<SpeedUpDefinition>(
                           "FogSpeedPop", [] { return 0; }, Callback<>()),
                       PopupAdditionMode::STACK);
    Frames(2);
    EXPECT_TRUE(Until([] { return PopupManager::ShownName().empty(); }, 120));
}

static std::shared_ptr<Goal> goal(GameActionTypeID type, int count, const char* kind,
                                  CategoryID category = CategoryID::NONE) {
    auto made = std::make_shared<Goal>();
    made->GoalType = type;
    made->TimesToComplete = count;
    made->PrefabName = kind;
    made->TargetCategory = category;
    return made;
}

// Land can wake below the fog, too: then nothing dead is left to come.
TEST_F(FogTest, GoalsAboutDeadLandAreReachedOnceNoneIsLeft) {
    auto& goals = Game::CurrentLevel()->Data().ActiveStarGoals;
    // The counts are so high that completing these goals has to come from the dead land running
    // out, not from counting.
    goals = {goal(GameActionTypeID::HealLandCell, 9999, ""),
             goal(GameActionTypeID::MatchOnDeadLand, 9999, "", CategoryID::ANY)};
    auto reached = [&] { return std::ranges::count_if(goals, [](auto& each) { return each->Complete(); }); };
    // The loop below ends because healing a cell takes it off DeadCells; each turn has to look at
    // front() afresh.
    Board& board = *Board::Instance();
    while (board.HasDeadCells()) board.DeadCells.front()->DeathComponent()->RemoveAllDeathComponents();
    EXPECT_EQ(reached(), 0) << "the fog hides more";
    // Marks the cells under the fog as awake by hand; RefreshActiveGoals then makes the goals look
    // at the land again.
    for (int x = 0; x < board.m_widthInCells; ++x)
        for (int y = 0; y < board.m_heightInCells; ++y)
            if (Cell* cell = board.GetCellWithBoard(x, y); cell && cell->IsFogCell()) cell->isUnlockDeath = true;
    GoalManager::RefreshActiveGoals();
    EXPECT_EQ(reached(), 2);
    goals.clear();
}

TEST_F(FogTest, GoalsCountWhatTheyAreAbout) {
    auto made = goal(GameActionTypeID::Create, 2, "Flower_1"),
         any = goal(GameActionTypeID::Match, 9, "", CategoryID::ANY),
         had = goal(GameActionTypeID::Have, 99, "Flower_1");
    auto& goals = Game::CurrentLevel()->Data().ActiveStarGoals;
    goals = {made, any, had};
    for (int i = 0; i < 2; ++i) DrawnObject::CreateInFreeCell("Flower_1")->MainInitialization();
    DrawnObject* other = DrawnObject::CreateInFreeCell("Rock_1");
    other->MainInitialization();
    GameActionHandler::RegisterAction(GameActionTypeID::Match, other);
    EXPECT_TRUE(made->Complete());
    EXPECT_EQ(any->TimesDoneSoFar, 1);
    // The island may have such flowers of its own, so the check is a lower bound, and the number
    // is kept to compare with later.
    int living = had->TimesDoneSoFar;
    EXPECT_GE(living, 2);

    GoalManager::DisableGoalProgression();
    DrawnObject::CreateInFreeCell("Flower_1")->MainInitialization();
    EXPECT_EQ(had->TimesDoneSoFar, living) << "nothing counts while a level comes";
    GoalManager::EnableGoalProgression();
    goals.clear();
}

// Players pay for what they are shown.
TEST_F(FogTest, IslesHoldWhatTheirPanelLists) {
    int isles = 0;
    for (const auto& [name, level] : LevelDataManager::LevelData)
        for (const auto& [group, goal] : level->FogGoals) {
            const ChargeIslandData* isle = GoalManager::ChargeIslandDataList.Find(goal->ChargeIslandID);
            if (!isle) continue;
            SCOPED_TRACE(name);
            ++isles;
            const MapData map{LoadedXmlData("Levels/" + name)};
            // What the map puts under this fog, and what the panel promises. Comparing the two as
            // a whole catches missing and extra things as well as wrong counts.
            std::map<std::string, int> lies, listed;
            for (int x = 0; x < map.m_widthInCells; ++x)
                for (int y = 0; y < map.m_heightInCells; ++y) {
                    const TiledTile *fog = map.Fog().Get(x, y), *thing = map.Entities().Get(x, y);
                    if (fog && fog->FogGroup == group && thing) ++lies[thing->PrefabName];
                }
            for (size_t i = 0; i < isle->IslandDrawnNameList.size(); ++i)
                listed[isle->IslandDrawnNameList[i]] = isle->IslandDrawnCountList[i];
            EXPECT_EQ(lies, listed);
        }
    // Without this, the test would pass if no goal led to an isle at all.
    EXPECT_EQ(isles, 2);
}
