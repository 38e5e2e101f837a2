// What dragons do by themselves and when they are told, and that each is found again.
#include "features/creatures/Modal_SetDragonName.h"
#include "features/creatures/OwnedMonsterManager.h"
#include "features/creatures/TvFlying.h"
#include "features/creatures/TvWanderer.h"
#include "tests/game/creatures/DragonIsland.h"

using Enums::MonsterStateID;

// Lets dragons act on their own or after taps and drags, and looks at what they do, carry and lay
// down. The tests hatch them on the fixture's island, then step frames until a state is reached,
// since decisions and moves take time. Several change levels to see names, loads and guests saved
// and restored; after such a change a test takes its dragon from Monster::Monsters again.
class DragonTest : public DragonIsland {};

TEST_F(DragonTest, DecidesByWhatThereIsToDo) {
    // Where a case names nothing there is a flower, and the dragon is rested, not held and has
    // room.
    struct Case {
        const char* name;
        bool hasFlower = true, isTired = false, isSelected = false;
        int room = 20;
        MonsterStateID does;
    };
    for (const Case& each : {Case{.name = "a flower", .does = MonsterStateID::Harvest},
                             Case{.name = "nothing to do", .hasFlower = false, .does = MonsterStateID::Wander},
                             Case{.name = "tired", .isTired = true, .does = MonsterStateID::Wander},
                             Case{.name = "held", .isSelected = true, .does = MonsterStateID::Idle},
                             Case{.name = "no room", .room = 3, .does = MonsterStateID::Wander}}) {
        SCOPED_TRACE(each.name);
        if (each.hasFlower) Put("Test_Flower", 1, 0);
        Monster& dragon = Hatch(0, 0);
        if (each.isTired) dragon.m_workCapacityLeft = 0;
        if (each.isSelected) dragon.Select();
        if (each.room < 20) FillBoard(each.room);
        // A dragon that must stay idle makes this wait its full 7 seconds, so the result isn't
        // checked here.
        Until([&] { return dragon.MonsterState != MonsterStateID::Idle; }, 7);
        EXPECT_EQ(dragon.MonsterState, each.does);
        // The cases share one island; flower, filling and dragon must go before the next.
        for (DrawnObject* thing : DrawnObject::GetAllDrawnObjects()) thing->DestroyDrawnObject();
        Frames(2);
    }
}

TEST_F(DragonTest, LaysWhatItHarvestsBesideItsKind) {
    Put("Test_Flower", -2, 0);
    Put("Test_Honey", 3, 3);
    Monster& dragon = Hatch(0, 0);
    int actions = dragon.m_workCapacityLeft;
    // The second honey exists as soon as it is harvested; at that moment the dragon carries it and
    // one action is spent.
    ASSERT_TRUE(Until([] { return Count("Test_Honey") == 2; }));
    EXPECT_EQ(dragon.MonsterState, MonsterStateID::DropItem);
    EXPECT_EQ(dragon.m_workCapacityLeft, actions - 1);
    DrawnObject& honey = *dragon.CarriedObject();
    ASSERT_TRUE(Until([&] { return honey.Idle(); }));
    TvIndex cell = CellOf(honey);
    // One step along x or y and none along the other: a direct neighbour of the honey at (3, 3).
    EXPECT_EQ(std::abs(cell.x - 3) + std::abs(cell.y - 3), 1);
}

TEST_F(DragonTest, ObeysADoubleTapAndADrop) {
    DrawnObject& flower = Put("Test_Flower", 3, 0);
    Monster& dragon = Hatch(0, 0);
    Tap(flower);
    Frames(60);
    Tap(flower);
    EXPECT_FALSE(flower.HasUsers());
    Board::Instance()->m_fogMap->IsFogUnlocking = true;
    flower.DoubleTapped();
    EXPECT_FALSE(flower.HasUsers()) << "nothing takes taps now";
    Board::Instance()->m_fogMap->IsFogUnlocking = false;
    // This follows the second tap without a pause, so the two make a double tap.
    Tap(flower);
    EXPECT_EQ(dragon.MonsterState, MonsterStateID::Harvest);
    EXPECT_FALSE(dragon.IsAutonomous());
    // Frees the flower, so that the drag below has to bring about the harvest by itself.
    dragon.SetToIdleIfInterruptible(true);
    EXPECT_FALSE(flower.HasUsers());
    Drag(dragon, 3, 0);
    EXPECT_EQ(dragon.MonsterState, MonsterStateID::Harvest);
    EXPECT_EQ(dragon.ActionTarget(), &flower);
    // Taken off again, it lets go.
    dragon.Select();
    EXPECT_FALSE(flower.HasUsers());
}

TEST_F(DragonTest, ThreeMergeAndTheNewOneKeepsTheName) {
    DragonKind("Test_Elder");
    // DragonKind clears the recipes, so the kind with the recipe comes second; Test_Elder exists
    // by then as its output.
    DragonKind("Test_Child", {}, {{"Default Output", "Test_Elder"}});
    Hatch(0, 0, "Test_Child");
    Hatch(1, 0, "Test_Child");
    Monster& third = Hatch(2, 2, "Test_Child");
    third.SetFirstName("Fern");
    for (Monster* each : Monster::Monsters) each->SetToIdle();
    // This is beside the dragon at (0, 0), which has the one at (1, 0) next to it: three that
    // touch.
    Drag(third, 0, 1);
    ASSERT_TRUE(Until([] { return Count("Test_Elder") == 1; }, 4));
    EXPECT_EQ(Count("Test_Child"), 0);
    EXPECT_EQ(Monster::Monsters.size(), 1u);
    EXPECT_EQ(First("Test_Elder").Get<Monster>()->FirstName(), "Fern");
}

TEST_F(DragonTest, IsThereOnceWithNameActionsAndLoad) {
    Put("Test_Flower", 1, 0);
    Monster& dragon = Hatch(0, 0);
    dragon.SetFirstName("Fern");
    ASSERT_TRUE(Until([&] { return dragon.CarriedObject() != nullptr; }));
    int actions = dragon.m_workCapacityLeft;
    Game::Instance()->LoadLevel("Level_Home");
    ASSERT_TRUE(Until([] { return !Game::IsChangingScenes; }));
    ASSERT_EQ(Monster::Monsters.size(), 1u);
    const Monster& again = *Monster::Monsters.front();
    EXPECT_EQ(again.FirstName(), "Fern");
    EXPECT_EQ(again.m_workCapacityLeft, actions);
    ASSERT_TRUE(again.CarriedObject());
    EXPECT_EQ(again.CarriedObject()->PrefabName, "Test_Honey");
    // The load must come back with its dragon and not a second time with the board.
    EXPECT_EQ(Count("Test_Honey"), 1);
    EXPECT_EQ(OwnedMonsterManager::GetOwnedMonstersCount(), 1);
    // The last one goes in play: that is no lost save.
    Monster::Monsters.front()->DestroyDrawnObject(DeathReasonID::Sold);
    Game::Instance()->LoadLevel("Level_Home");
    ASSERT_TRUE(Until([] { return !Game::IsChangingScenes; }));
    EXPECT_TRUE(Monster::Monsters.empty());
}

// Called by a portal, it is on one island at a time, and comes home as it is.
TEST_F(DragonTest, AGuestIsThereOnceAndReturnsAsItIs) {
    Kind("Test_Portal", {{"On Created: Custom Function", "Created_DragonPortal_Random"}});
    Hatch(0, 0).SetFirstName("Fern");
    auto travel = [](const char* island) {
        Game::Instance()->LoadLevel(island);
        ASSERT_TRUE(Until([] { return !Game::IsChangingScenes; }));
        Frames(5);
    };
    travel("Level_Start_1");
    size_t living = Monster::Monsters.size();
    // The first portal calls Fern, the one dragon owned; the second finds it here already, so the
    // count stays one above the residents.
    for (int i = 0; i < 2; ++i) {
        DrawnObject::Create("Test_Portal")->CreatedByMatch = true;
        Frames(5);
        ASSERT_EQ(Monster::Monsters.size(), living + 1);
    }
    Monster& guest = *Monster::Monsters.back();
    EXPECT_EQ(guest.FirstName(), "Fern");
    EXPECT_TRUE(guest.IsSummoned());
    // Renamed while away, to show that the guest's present state comes home, not the one from
    // before the trip.
    guest.SetFirstName("Moss");
    // It has only begun to fade when the game saves and leaves.
    OwnedMonsterManager::UnSummon(guest);
    Frames(30);
    travel("Level_Home");
    ASSERT_EQ(Monster::Monsters.size(), 1u);
    EXPECT_EQ(Monster::Monsters.front()->FirstName(), "Moss");
    EXPECT_TRUE(Monster::Monsters.front()->IsHome());
}

TEST_F(DragonTest, ALostLevelSendsItsGuestsHome) {
    Kind("Test_Portal", {{"On Created: Custom Function", "Created_DragonPortal_Random"}});
    Hatch(0, 0);
    auto enter = [] {
        Game::Instance()->LoadLevel("Level_Start_1");
        ASSERT_TRUE(Until([] { return !Game::IsChangingScenes; }));
        Frames(5);
    };
    enter();
    size_t living = Monster::Monsters.size();
    DrawnObject::Create("Test_Portal")->CreatedByMatch = true;
    Frames(5);
    ASSERT_EQ(Monster::Monsters.size(), living + 1);
    Game::Instance()->Defeated();
    ASSERT_TRUE(Until([] { return Game::InWorld(); }, 60 * 25));
    enter();
    // The lost level doesn't keep the guest, so the number is that of the residents again.
    EXPECT_EQ(Monster::Monsters.size(), living);
}

TEST_F(DragonTest, OnceALevelIsWonTheyComeWithNames) {
    EXPECT_EQ(Hatch(0, 0).FirstName(), "") << "the player names the first ones";
    // One win is enough to change it: the next dragon hatched has a name without being given one.
    LevelDataManager::LevelData["Level_Start_1"]->TimesWon = 1;
    EXPECT_NE(Hatch(1, 0).FirstName(), "");
}

TEST_F(DragonTest, AllWandersEndOverOpenLand) {
    DrawnObject& home = Put("Test_Flower", 0, 0);
    // Starting from the outer ring, a wander the wrong way would soon leave the land.
    home.SetRootPosition(Board::Instance()->OutterRingCells[0]->Center());
    for (int i = 0; i < 20; ++i) {
        Monster& dragon = Hatch(0, 0);
        // Without work capacity they don't harvest and go on wandering.
        dragon.m_workCapacityLeft = 0;
        dragon.ExitedHome(true, home);
    }
    int ends = 0;
    Until([&] {
        for (Monster* each : Monster::Monsters) {
            if (each->MonsterState != MonsterStateID::Idle) continue;
            // An idle dragon has ended a wander; its place is checked and it is sent off again,
            // until more than 40 ends are seen.
            ++ends;
            const Cell* below = Board::Instance()->GetCell(each->Position2D());
            EXPECT_TRUE(below && !below->IsFogCell()) << each->X() << ", " << each->Y();
            each->SetToWander();
        }
        return ends > 40;
    });
    // Without this, running out of time would pass unseen, as the result of Until isn't used.
    EXPECT_GT(ends, 40);
}

// Those on a friend's island.
TEST_F(DragonTest, SomeOnlyWalkAndHover) {
    SceneObject& figure = SceneObject::Create("Figure");
    auto& wanderer = figure.Add<TvWanderer>();
    wanderer.Init(2, 0.65f, {0, 0}, [] { return TvDestination{{1, 0, 0}}; });
    Frames(60);
    EXPECT_EQ(figure.Position().x, 0) << "it waits to be told";
    wanderer.StartWandering();
    Frames(30);
    EXPECT_NEAR(figure.Position().x, 0.65f, 0.05f);
    Frames(30);
    EXPECT_EQ(figure.Position().x, 1);
    auto& flying = figure.Add<TvFlying>();
    flying.Init(0.22f, 1, {0, 0});
    flying.StartFlying();
    Frames(61);
    // Up in one second and down in the next: 0.22 is the top, and after 60 more frames it is back
    // at 0.
    EXPECT_NEAR(figure.Position().y, 0.22f, 0.01f);
    Frames(60);
    EXPECT_NEAR(figure.Position().y, 0, 0.01f);
}

TEST(DragonNames, AreQuotedAndHoldNoSigns) {
    for (auto [typed, shown] : std::initializer_list<std::pair<const char*, const char*>>{
             {"Bob", "\"Bob\""}, {"„Bob“", "„Bob“"}, {"“Bob”", "“Bob”"}, {"\"Bob", "\"Bob\""}, {"", ""}})
        EXPECT_EQ(Modal_SetDragonName::Quoted(typed), shown);
    // Letters of other scripts, digits, spaces and punctuation pass; symbols such as €, + and ♥
    // don't.
    for (const char* good : {"Bob", "小龙 2!", "Élan-Vital", "¿Qué?"}) EXPECT_TRUE(Modal_SetDragonName::IsValid(good));
    for (const char* bad : {"Bob 🐉", "5 €", "a+b", "♥"}) EXPECT_FALSE(Modal_SetDragonName::IsValid(bad));
}
