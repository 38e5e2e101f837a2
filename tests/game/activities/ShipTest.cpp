// The ship at the home island: what is loaded, what it costs, when the next one comes, and the prizes to choose from.
#include "features/activities/ship/Component_MainActivityShip.h"
#include "features/activities/ship/OptionalRewardUI.h"
#include "features/activities/ship/ShipActivityManager.h"
#include "features/orders/Guest.h"
#include "features/orders/WantedMark.h"
#include "game/economy/Currencies.h"
#include "game/objects/definitions/ChainNameManager.h"
#include "tests/game/activities/EventTest.h"

// Tests the loading of ships, the gems paid for missing cargo, the change of ships and the choice
// of prizes. The fixture offers the event, loads two small ships and gives the event one stage of
// levels for each. Loading a line takes cargo from the board and gems for the rest and adds a
// point to the track; a full ship leaves once its prizes are received. Onlooker is a guest that
// counts how often it is told to look, which shows how often the board is examined.
struct Onlooker : Guest {
    DESCRIBED(Onlooker, Guest)
public:
    void Look() override { ++looks; }
    static inline int looks = 0;
};
DESCRIBE(Onlooker)

class ShipTest : public EventTest {
protected:
    ShipTest() : EventTest("ShipTycoon") {
        auto ship = [](const char* number, const char* materials, const char* steps, const char* counts) {
            return Cells{{"ID", number},
                         {"NeedMaterialID", materials},
                         {"NeedMaterialOrder", steps},
                         {"NeedMaterialCount", counts}};
        };
        // Ship 1 has two lines, for 2 tea and 3 silk, and ship 2 has one, for a single silk.
        AddTable("_Data_Test_Ships", {ship("1", "1,2", "1,1", "2,3"), ship("2", "2", "1", "1")});
        Kind(mooring, {{"Can Drag", ""}, {"Categories", "MainActivityRole,MainActivityShip"}}, {},
             R"(<Component_MainActivityShip berth="Berth"/><node name="Berth"/>)");
        for (const std::string& each : {tea, silk})
            Kind(each, {{"Categories", "MainActivityDailyMaterial"}, {"LevelName", name}});
        Offer(-3);
        ShipActivityManager::ShipOrderData();
        ShipActivityManager::LoadMainActivityShipData("_Data_Test_Ships");
        // Each stage needs as many points as its ship has lines, 2 and 1, so a full ship completes
        // its stage.
        event.SetBuildDatas({Level(2, 100), Level(1, 101)});
        Currencies::SetCurrencyAmount(CurrencyID::Premium, 100, true);
    }
    ~ShipTest() override {
        const_cast<ActivityKind&>(*ActivityKind::Of(MainActivityType::ShipTycoon)).end();
        event.SetBuildDatas({});
    }
    static TrackLevel Level(int at, int stage) {
        return {.at = at, .normalItems = {{RewardDataType::Currency, 1, "", 5}}, .stage = stage};
    }
    // Loads a line at the price that holds right now. Tests that want an outdated price call
    // LoadShip themselves.
    static bool Load(size_t line) {
        return ShipActivityManager::LoadShip(line, ShipActivityManager::ShipOrderData()[line].Price());
    }
    const std::string mooring = ChainNameManager::GetMainActivityShipName(id);
    const std::string tea = ChainNameManager::GetActivityMaterialName(false, 0, 1, 1, id);
    const std::string silk = ChainNameManager::GetActivityMaterialName(false, 0, 2, 1, id);
};

TEST_F(ShipTest, WhatIsMissingCostsGemsAndEachLineIsAPoint) {
    Put(tea, 2, 0);
    Put(tea, 3, 0);
    Put(tea, 4, 0);
    Put(silk, 2, 2);
    EXPECT_TRUE(First(tea).Object().GetInChildren<WantedMark>());
    EXPECT_TRUE(Load(0));
    EXPECT_EQ(event.track.totalExp, 1);
    EXPECT_EQ(Currencies::Premium(), 100);
    Frames(2);
    // Three tea lay on the board and the line took two.
    EXPECT_EQ(Count(tea), 1);
    EXPECT_FALSE(First(tea).Object().GetInChildren<WantedMark>()) << "the ship has enough of it";
    EXPECT_FALSE(ShipActivityManager::LoadShip(0, 1000)) << "it is aboard";
    // The board tells the price, not what was shown before.
    EXPECT_EQ(ShipActivityManager::ShipOrderData()[1].Price(), 100);
    First(silk).DestroyDrawnObject(DeathReasonID::Sold);
    // With the silk sold the price is 150, so an offer of 100 is out of date and is refused
    // without taking any gems.
    EXPECT_FALSE(ShipActivityManager::LoadShip(1, 100));
    EXPECT_FALSE(Load(1)) << "150 gems are missing";
    EXPECT_EQ(Currencies::Premium(), 100);
    Put(silk, 2, 2);
    EXPECT_TRUE(Load(1)) << "he has exactly as much";
    EXPECT_EQ(Currencies::Premium(), 0);
    EXPECT_TRUE(ShipActivityManager::IsFull());
}

TEST_F(ShipTest, TheNextShipComesWithTheNextStageAndTheLastOneAgain) {
    struct {
        // After the second ship there is no further row or stage, so ships 3 and 4 repeat its
        // single line and stage 101, while the index goes on counting.
        int ship, lines, stage;
    } constexpr cases[]{{1, 2, 100}, {2, 1, 101}, {3, 1, 101}, {4, 1, 101}};
    for (auto [ship, lines, stage] : cases) {
        EXPECT_EQ(ShipActivityManager::CurShipIndex(), ship);
        ASSERT_EQ(int(ShipActivityManager::ShipOrderData().size()), lines);
        EXPECT_EQ(event.curStage, stage);
        // The board holds no cargo, so each line is paid for in gems, and the purse is filled
        // again for each ship.
        Currencies::SetCurrencyAmount(CurrencyID::Premium, 1000, true);
        for (int i = 0; i < lines; ++i) {
            ShipActivityManager::CheckCompleteCurShipAllOrder();
            EXPECT_TRUE(Load(size_t(i)));
        }
        ShipActivityManager::CheckCompleteCurShipAllOrder();
        // Being full isn't enough for the ship to leave. Only after ReceiveAll does the next check
        // bring a new, empty one.
        EXPECT_EQ(ShipActivityManager::CurShipIndex(), ship) << "its prize wasn't received";
        ReceiveAll();
        ShipActivityManager::CheckCompleteCurShipAllOrder();
        EXPECT_FALSE(ShipActivityManager::IsFull());
    }
}

TEST_F(ShipTest, NobodyPaysForAShipThatIsGone) {
    event.end = TvDate::Now().AddSeconds(-1);
    EXPECT_FALSE(ShipActivityManager::LoadShip(0, 100));
    EXPECT_EQ(Currencies::Premium(), 100);
}

// A save may have cargo aboard without its point.
TEST_F(ShipTest, ALostPointComesBack) {
    Currencies::SetCurrencyAmount(CurrencyID::Premium, 1000, true);
    EXPECT_TRUE(Load(0));
    // The line stays aboard while its point is taken away. The visit counts the cargo again and
    // puts the point back.
    event.track.totalExp = 0;
    ActivityKind::Of(MainActivityType::ShipTycoon)->visit();
    EXPECT_EQ(event.track.totalExp, 1);
}

TEST_F(ShipTest, AChoiceIsMadeOnceOrCountsAsMade) {
    AddTable("_Data_Test_Choices",
             {{{"RewardID", "1"},
               {"RewardType_1", "Object"},
               {"Reward_1", "Nowhere"},
               {"Count_1", "1"},
               {"RewardType_2", "Currency"},
               {"Reward_2", "1"},
               {"Count_2", "70"}},
              {{"RewardID", "2"}, {"RewardType_1", "Object"}, {"Reward_1", "Nowhere"}, {"Count_1", "1"}}});
    // In offer 1 the first option names an object that isn't defined, so only the 70 of the second
    // can be chosen. Offer 2 has no option that exists, and an offer 3 isn't in the table.
    event.LoadOptions("_Data_Test_Choices");
    TrackLevel level = Level(1, 100);
    EXPECT_TRUE(OptionalRewardUI::AllRewardSelected(level)) << "there is nothing to choose";
    level.optionalReward[0] = 2;
    EXPECT_TRUE(OptionalRewardUI::AllRewardSelected(level)) << "nothing of it exists";
    level.optionalReward[0] = 3;
    EXPECT_TRUE(OptionalRewardUI::AllRewardSelected(level)) << "there is no such offer";
    level.optionalReward[0] = 1;
    EXPECT_FALSE(OptionalRewardUI::AllRewardSelected(level));
    // Who was never asked gets the first that exists.
    event.SetBuildDatas({level});
    event.track.AddExp(1);
    const int coins = Currencies::Emblems();
    ReceiveAll();
    // 5 come from the level's normal reward and 70 from the option that was picked for the player,
    // who never chose.
    EXPECT_EQ(Currencies::Emblems(), coins + 75);
    EXPECT_TRUE(OptionalRewardUI::AllRewardSelected(level));
}

TEST_F(ShipTest, FiftyThingsThatMergeAreLookedAtOnce) {
    Kind("Test_Onlooker", {}, {}, "<Onlooker/>");
    Put("Test_Onlooker", 3, 3);
    // This is a copy, so filling cells can't change the list while the loop goes through it.
    std::vector<Ref<Cell>> cells = Board::Instance()->EmptyLivingCells_Ground;
    ASSERT_GE(cells.size(), 50u);
    for (size_t i = 0; i < 50; ++i) MatchObjectDefinition::Find(tea)->CreateInMetaCell(MetaCell(*cells[i]), true);
    Frames(2);
    // Creating the things may have caused looks too, so counting starts only after the board has
    // settled.
    Onlooker::looks = 0;
    // The loop runs over a copy, because destroying objects can change the list they come from.
    for (DrawnObject* each : std::vector(DrawnObject::ObjectsOf(MatchObjectDefinition::Find(tea))))
        each->DestroyDrawnObject(DeathReasonID::SlaveMatched);
    Frames(1);
    // All fifty go in the same frame, so one look has to serve for the whole lot.
    EXPECT_EQ(Onlooker::looks, 1);
}
