// Cook and diver on the home board: what they ask for, take and give, and how dishes become levels.
#include "features/activities/feast/SeaFoodActivityMgr.h"
#include "features/orders/Guest.h"
#include "game/objects/definitions/ChainNameManager.h"
#include "tests/game/activities/EventTest.h"

using Feast = SeaFoodActivityMgr;
using enum DiscoveryItemStateID;

// Plays the feast on the home board, where a cook and a diver take ingredients and give dishes and
// baskets, and newly found dishes complete the levels of the track. The constructor registers the
// table of orders, both guests, a lemon, a basket and a chain of five dishes. Begin has to run
// first in a test: it makes the offer, loads the orders and gives the track five levels. After
// that tests tap guests and baskets or trade directly, and look at the board, the orders and the
// track.
class FeastTest : public EventTest {
protected:
    static std::string Dish(int step) { return ChainNameManager::GetActivityMaterialName(false, 0, 1, step, id); }
    FeastTest() : EventTest("SeaFoodActivity") {
        auto order = [](const char* whose, const char* step, const char* count, const char* gives) {
            return Cells{{"CharacterID", whose},
                         {"NeedMaterialID", "2"},
                         {"NeedMaterialOrder", step},
                         {"NeedMaterialCount", count},
                         {"OutResourcesCount", gives}};
        };
        // The cook's first order asks for two lemons and gives five dishes and a basket, six
        // things in all. The diver's asks for one lemon.
        std::vector<Cells> rows{order("1", "1", "2", "5,1"), order("2", "1", "1", "1,0,0,1")};
        // Eleven small orders follow for the cook, one lemon each and nothing in return, which
        // makes twelve with the first.
        for (int i = 1; i < 12; ++i) rows.push_back(order("1", "1", "1", "0"));
        AddTable("_Data_Test_Feast", rows);
        Kind(cook, {{"Can Drag", ""}, {"Categories", "MainActivityRole,MainActivitySeaFoodRoleOne"}});
        Kind(diver, {{"Can Drag", ""}, {"Categories", "MainActivityRole,MainActivitySeaFoodRoleTwo"}});
        Kind(lemon, {{"Categories", "MainActivityDailyMaterial"}, {"LevelName", name}});
        Kind(basket, {{"Categories", "MainActivityDailyResource,SeaFoodAcGuideResources"},
                      {"LevelName", name},
                      {"On Tap: Num Taps", "3"},
                      {"On Tap: Custom Script", "CustomCall_TapExcacateGuideSeaFood"}});
        for (int step = 1; step <= 5; ++step)
            Kind(Dish(step), {{"Categories", "ResourcesObject,ActivityType,MainActivityDailyMaterial"},
                              {"LevelName", name},
                              {"Key - Chain", "Test/Dishes"},
                              {"Chain Order", std::to_string(step)}});
    }
    static void Begin() {
        Offer(-3);
        ASSERT_TRUE(event.IsTriggle());
        Feast::GetSeaFoodRoleChargeData(Feast::Cook);
        Feast::LoadMainActivitySeaFoodData("_Data_Test_Feast");
        // The levels stand at 1 to 5, so each new dish completes one more.
        event.track.levels.assign(5, {});
        for (int i = 0; i < 5; ++i) event.track.levels[size_t(i)].at = i + 1;
    }
    static void Find(int step, DiscoveryItemStateID state) {
        MatchObjectDefinition::Find(Dish(step))->m_discoveryState = state;
    }
    const std::string cook = ChainNameManager::GetMainActivityRoleName(id, 1);
    const std::string diver = ChainNameManager::GetMainActivityRoleName(id, 2);
    const std::string lemon = ChainNameManager::GetActivityMaterialName(false, 0, 2, 1, id);
    const std::string basket = ChainNameManager::GetMainActivityResourcesName(id, 4);
};

TEST_F(FeastTest, ShePaysOnceForWhatSheTakes) {
    Begin();
    Put(lemon, 2, 0);
    EXPECT_FALSE(Feast::ClickExchangeSeaFoodRole(Feast::Cook)) << "one is missing";
    Put(lemon, 3, 0);
    // Too few cells stay free for what the order gives. The tap must then leave the lemons alone
    // rather than take them for nothing.
    FillBoard(5);
    First(cook).Get<Guest>()->Tapped();
    EXPECT_EQ(Count(lemon), 2) << "there is no room for six things";
    // Walks over a copy, because destroying a wall may change the list that is being walked.
    for (DrawnObject* each : std::vector(DrawnObject::ObjectsOf(MatchObjectDefinition::Find("Test_Wall"))))
        each->DestroyDrawnObject();
    Frames(2);
    First(cook).Get<Guest>()->Tapped();
    // A second tap before any frame has passed. The lemons are already promised, so it must
    // neither take nor give again; the counts below would show it.
    First(cook).Get<Guest>()->Tapped();
    Frames(2);
    EXPECT_EQ(Count(lemon), 0);
    EXPECT_EQ(Count(Dish(1)), 5);
    EXPECT_EQ(Count(basket), 1);
    // She remembers how far she is.
    Reload(First(cook));
    // The first order asked for two, so a need of one shows that the second order survived the
    // reload.
    EXPECT_EQ(Feast::GetSeaFoodRoleChargeData(Feast::Cook)->order.materials.at(0).needed, 1);
    // After the last order one of the last ten comes, never the first.
    for (int i = 0; i < 14; ++i) DrawnObject::CreateInFreeCell(lemon, {})->MainInitialization();
    Frames(2);
    // Eleven orders are left and fourteen are filled, so the list runs out on the way. Had the
    // first order come back, it would have asked for two lemons and given a second basket.
    for (int i = 0; i < 14; ++i) ASSERT_TRUE(Feast::ClickExchangeSeaFoodRole(Feast::Cook)) << i;
    EXPECT_EQ(Count(basket), 1);
}

TEST_F(FeastTest, TheFirstBasketBringsTheDiver) {
    Begin();
    EXPECT_FALSE(Feast::IsMainActivitySeaFoodRole2Open());
    DrawnObject& dug = Put(basket, 3, 0);
    // The two baskets differ only in their count of taps: at 2 the tap doesn't bring the diver, at
    // 1 it does.
    dug.m_AllTapNum = 2;
    dug.Tapped();
    EXPECT_FALSE(Feast::IsMainActivitySeaFoodRole2Open()) << "it was dug before";
    DrawnObject& first = Put(basket, 4, 0);
    first.m_AllTapNum = 1;
    first.Tapped();
    ASSERT_TRUE(Feast::IsMainActivitySeaFoodRole2Open());
    // One cell to the right of the centre, the second place in the event's CreatPosMatrix.
    EXPECT_EQ(CellOf(First(diver)), (TvIndex{1, 0}));
    // Both guests' first orders ask for a lemon, and no order asks for a dish.
    EXPECT_TRUE(Feast::HasCurMaterial(lemon));
    EXPECT_FALSE(Feast::HasCurMaterial(Dish(1)));
}

TEST_F(FeastTest, EachDishIsALevelAndAllCountAnewNextTime) {
    // Found before the event starts, as if left from an earlier feast; the start must make the
    // dish unknown again.
    Find(1, Discovered);
    Begin();
    EXPECT_EQ(MatchObjectDefinition::Find(Dish(1))->m_discoveryState, Undiscovered);
    DrawnObject::CreateInFreeCell(Dish(1), {})->MainInitialization();
    DrawnObject::CreateInFreeCell(Dish(1), {})->MainInitialization();
    DrawnObject::CreateInFreeCell(lemon, {})->MainInitialization();
    // Two of the same dish count as one find, and a lemon isn't a dish, so one level is complete.
    EXPECT_EQ(event.track.Completed(), 1);
    SetDay(28);
    MainlandActivityManager::Offers none;
    none.push_back({event.name, event.start, event.end});
    // An event that owes something stays until it is paid, so the track is emptied to let this one
    // end and take its dishes off the board.
    event.track.Clear();
    MainlandActivityManager::CheckRefresh(none);
    EXPECT_EQ(Count(Dish(1)), 0);
    Begin();
    SetDay(0);
    EXPECT_EQ(event.track.Completed(), 0);
    EXPECT_EQ(MatchObjectDefinition::Find(Dish(1))->m_discoveryState, Undiscovered);
}

// What the panel shows of the chain: found dishes in colour, the last of a run marked, a lock from the second unknown
// on.
TEST_F(FeastTest, TheChainTellsHowFarItIs) {
    Begin();
    for (const auto& [found, shown] :
         {std::pair{"11100", "..*-#"}, {"00000", "-####"}, {"11111", "....*"}, {"10100", "*-*-#"}}) {
        std::string marks;
        // Both states of a found dish are used in turn, since the panel must treat them alike.
        for (int i = 0; i < 5; ++i)
            Find(i + 1, found[i] == '0' ? Undiscovered : i % 2 ? Discovered : JustDiscoveredAndUnlockable);
        // A dish that ends a run is also found, so isCurrent is asked first. The lock depends on
        // the dish before: in 10100 the fourth is unknown after a found one and stays open, while
        // the fifth follows an unknown one and is locked.
        for (const Feast::Step& each : Feast::GetSeaFoodProgressData())
            marks += each.isCurrent ? '*' : each.isFound ? '.' : each.isLocked ? '#' : '-';
        EXPECT_EQ(marks, shown);
    }
}
