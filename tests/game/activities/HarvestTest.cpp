// The farmer on the home board: where he stands, and what he takes and gives.
#include "features/activities/harvest/HarvestActivityMgr.h"
#include "features/activities/schedule/ActivityGuest.h"
#include "features/buildings/Component_RemoveFactory.h"
#include "game/objects/definitions/ChainNameManager.h"
#include "game/objects/loot/PendingOutputs.h"
#include "game/objects/touch/CustomCalls.h"
#include "tests/game/activities/EventTest.h"

// Tests how the farmer of a harvest event comes to the home board, trades there and leaves it
// again. The constructor sets up a small mission table and defines the farmer, two materials and
// the field, with names taken from ChainNameManager for the event's id. Each test calls Look to
// offer the event and load that table, which gives ExchangeHarvest a mission to compare with the
// board. Results are read from the board and from event.track, because an exchange changes both.
class HarvestTest : public EventTest {
protected:
    HarvestTest() : EventTest("HarvestSeason") {
        // Mission 1 asks for two of material 1 and one of material 2, so two corn and one pumpkin,
        // and pays 10 experience and one field. Mission 2 asks for a single corn and pays 5
        // experience and no object.
        AddTable("_Data_Test_Harvest", {{{"ID", "1"},
                                         {"NeedMaterialID", "1,2"},
                                         {"NeedMaterialOrder", "1,1"},
                                         {"NeedMaterialCount", "2,1"},
                                         {"RewardCount", "10,1,0,0"}},
                                        {{"ID", "2"},
                                         {"NeedMaterialID", "1"},
                                         {"NeedMaterialOrder", "1"},
                                         {"NeedMaterialCount", "1"},
                                         {"RewardCount", "5,0,0,0"}}});
        Kind(farmer, {{"Can Drag", ""}, {"Categories", "MainActivityRole,MainActivityHarvestRole"}});
        for (const std::string& each : {corn, pumpkin})
            Kind(each, {{"Categories", "MainActivityDailyMaterial"}, {"LevelName", name}});
        Kind(field, {{"Categories", "MainActivityDailyResource"}, {"LevelName", name}});
    }
    static void Look(int from) {
        Offer(from);
        // The table is loaded only while there is no current mission, so a later Look leaves one
        // that is under way alone. It also needs a definition on the event, which is there only if
        // the offer took effect.
        if (!HarvestActivityMgr::CurHarvestMissionData() && event.activityDefinition)
            HarvestActivityMgr::LoadMainActivityHarvestData("_Data_Test_Harvest");
    }
    // Member initialisers run after the EventTest base is built and before the constructor body,
    // so the body above can already use these names.
    const std::string farmer = ChainNameManager::GetMainActivityRoleName(id, 1);
    const std::string corn = ChainNameManager::GetActivityMaterialName(false, 0, 1, 1, id);
    const std::string pumpkin = ChainNameManager::GetActivityMaterialName(false, 0, 2, 1, id);
    const std::string field = ChainNameManager::GetMainActivityResourcesName(id, 1);
};

TEST_F(HarvestTest, TheFarmerHasHisPlaceAndNobodyIsLost) {
    Kind("Test_Thing");
    Put("Test_Thing", 0, 0);
    Look(-3);
    // This is an assertion because First on the lines below needs a farmer to exist.
    ASSERT_EQ(Count(farmer), 1);
    EXPECT_TRUE(UntilRest());
    EXPECT_EQ(CellOf(First(farmer)), (TvIndex{0, 0}));
    EXPECT_EQ(Count("Test_Thing"), 1) << "it has moved aside";
    // His stall keeps the place; he comes back to it.
    SetDay(7);
    Look(0);
    EXPECT_EQ(Count(farmer), 1);
    EXPECT_EQ(CellOf(First(farmer)), (TvIndex{0, 0}));
    SetDay(37);
    Look(-30);
    SetDay(0);
    // When the harvest is over the farmer himself is gone, and TransparentStaticHarvest holds his
    // cell instead, so the place is still taken.
    EXPECT_EQ(Count(farmer), 0);
    ASSERT_EQ(Count("TransparentStaticHarvest"), 1);
    EXPECT_EQ(CellOf(First("TransparentStaticHarvest")), (TvIndex{0, 0}));
}

TEST_F(HarvestTest, HeTakesAndGivesAllOrNothing) {
    Look(-3);
    Put(corn, 2, 0);
    Put(corn, 3, 0);
    EXPECT_FALSE(HarvestActivityMgr::ExchangeHarvest()) << "a pumpkin is missing";
    EXPECT_EQ(Count(corn), 2);
    Put(corn, 4, 0);
    DrawnObject& sold = Put(pumpkin, 2, 2);
    // Three corn and one pumpkin cover the two and one asked for, so the order reports itself
    // complete. That must not be enough for the exchange: the sale on the next line takes the
    // pumpkin away, and the exchange has to notice it.
    EXPECT_TRUE(HarvestActivityMgr::CurHarvestMissionData()->order.IsComplete());
    sold.DestroyDrawnObject(DeathReasonID::Sold);
    EXPECT_FALSE(HarvestActivityMgr::ExchangeHarvest()) << "it was sold meanwhile";
    Put(pumpkin, 2, 2);
    EXPECT_TRUE(HarvestActivityMgr::ExchangeHarvest());
    Frames(2);
    // Of three corn the mission took two, and the field is its one object reward.
    EXPECT_EQ(Count(corn), 1);
    EXPECT_EQ(Count(pumpkin), 0);
    EXPECT_EQ(Count(field), 1);
    EXPECT_EQ(event.track.totalExp, 10);
    // What takes no room needs none; after the last wish there is none.
    FillBoard(0);
    // The second mission takes the last corn and pays 5 more experience, 15 in all. It pays no
    // object, so a board without a free cell doesn't stop it.
    EXPECT_TRUE(HarvestActivityMgr::ExchangeHarvest());
    EXPECT_EQ(event.track.totalExp, 15);
    EXPECT_TRUE(HarvestActivityMgr::IsHarvestMissionComplete());
    EXPECT_FALSE(HarvestActivityMgr::CurHarvestMissionData());
    EXPECT_FALSE(HarvestActivityMgr::ExchangeHarvest());
}

TEST_F(HarvestTest, NothingOfItOutlivesTheHarvestOrIsLost) {
    Kind("Test_Thing");
    Kind("Magic_Coin_1_Root");
    Look(-3);
    // The field holds one thing that belongs to the harvest and one that doesn't, to show that the
    // two are treated differently when the event ends.
    Put(field, 2, 0).Object().GetOrAdd<PendingOutputs>().Hold({corn, "Test_Thing"});
    SetDay(37);
    Look(-30);
    SetDay(0);
    EXPECT_EQ(Count(field) + Count(corn), 0);
    EXPECT_EQ(Count("Test_Thing"), 1) << "it lay ready there";
    // Two coins fit one for the field and one for the corn it held. Below, a field that holds only
    // the foreign thing adds a single coin.
    EXPECT_EQ(Count("Magic_Coin_1_Root"), 2);
    // One that waited in an orb.
    DrawnObject* late = DrawnObject::CreateInFreeCell(field, {});
    // The output is set before MainInitialization, so the field already carries it when it comes
    // to life after the harvest.
    late->Object().GetOrAdd<PendingOutputs>().OutputResourcesName = {"Test_Thing"};
    late->MainInitialization();
    Frames(3);
    EXPECT_EQ(Count(field), 0);
    EXPECT_EQ(Count("Test_Thing"), 2) << "a dig had found it";
    EXPECT_EQ(Count("Magic_Coin_1_Root"), 3);
}

// The round went on in the orb.
TEST_F(HarvestTest, ADigThatLayInAnOrbHandsOverWhatItFound) {
    Kind("Magic_Coin_1_Root");
    Kind("Test_Dig", {{"Categories", "ExcavateResource,MainActivityDailyResource"},
                      {"LevelName", name},
                      {"Excavate ID", "12"},
                      {"On Tap: Num Taps", "1"},
                      {"On Tap: Custom Script", "CustomCall_TapExcacate"},
                      {"On Tap: Recharge Every N Seconds", "60"},
                      {"On Tap: off-lineRecord", "x"},
                      {"On Tap:Need Click Start", "x"}});
    Look(-3);
    DrawnObject& dig = Put("Test_Dig", 2, 0);
    dig.Get<Component_RemoveFactory>()->StartRemove(false);
    // The event is cleared while the dig is still at work, so that on its return it belongs to
    // nothing.
    event.OnClear();
    const size_t before = DrawnObject::GetAllDrawnObjects().size();
    Reload(dig, 5000);
    EXPECT_TRUE(UntilRest());
    EXPECT_EQ(Count("Test_Dig"), 0);
    // The count taken before includes the dig itself. With the dig gone, a larger count needs at
    // least two new objects.
    EXPECT_GT(DrawnObject::GetAllDrawnObjects().size(), before) << "a coin in its place, and its finds";
}
