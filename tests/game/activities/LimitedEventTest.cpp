// The boost, the stages and the chosen prizes of the events that follow each other; the pass of the puzzle.
#include "features/activities/schedule/MainlandActivityManager.h"
#include "features/activities/track/EventsReward_Data.h"
#include "features/shops/purchases/PayUtils.h"
#include "tests/game/objects/IslandTest.h"

// Tests the limited event's boost time, stages and chosen prizes, the score table of races, and a
// pass of the puzzle that is confirmed late. Tests work on the manager's own event and puzzle
// objects, so whatever they set stays until it is cleared. ReceiveAll collects every reward that
// is due, which is what starts a level's boost and lets the next stage follow.
class LimitedEventTest : public IslandTest {
protected:
    // The event outlives the fixture, so its state and its levels are taken off here, or the next
    // test would begin with them.
    ~LimitedEventTest() override {
        event.OnClear();
        event.SetBuildDatas({});
    }
    static inline LimitedEvent& event = MainlandActivityManager::eventMgr;
    static TrackLevel Level(int at, int stage = -1) {
        return {.at = at, .normalItems = {{RewardDataType::Currency, 3, "", 5}}, .stage = stage};
    }
    static void ReceiveAll() {
        SceneObject& from = SceneObject::Create("Cell");
        event.track.ReceiveAll([&](int, TrackSide) -> SceneObject& { return from; });
    }
};

TEST_F(LimitedEventTest, BoostsAddUp) {
    event.end = TvDate::Now().AddSeconds(5000);
    EXPECT_FALSE(event.IsBufffEffect());
    event.AddBuffTime(600);
    event.AddBuffTime(600);
    EXPECT_NEAR(event.GetBuffLeftTime(), 1200, 1);
    // A level may give nothing but the boost.
    event.track.levels = {{.at = 10, .buffTime = 3600}};
    event.track.AddExp(10);
    ReceiveAll();
    ReceiveAll();
    // The second ReceiveAll adds nothing: 1200 seconds were left and the level gives 3600 once,
    // which makes 4800.
    EXPECT_NEAR(event.GetBuffLeftTime(), 4800, 1);
    EXPECT_EQ(event.GetBuffLevel(), 1);
    // 4800 + 3600 would be 8400, but the event ends in 5000 seconds and the boost is cut to that.
    event.AddBuffTime(3600);
    EXPECT_NEAR(event.GetBuffLeftTime(), 5000, 1) << "it ends with the event";
}

TEST_F(LimitedEventTest, AStageFollowsOnceAllOfTheLastWasReceived) {
    // The stage has to be set before the levels, since only those of the current stage go on the
    // track: two of the three here.
    event.curStage = LimitedEvent::ShipStageTag;
    event.SetBuildDatas({Level(10, 100), Level(20, 100), Level(5, 101)});
    EXPECT_EQ(event.track.levels.size(), 2u);
    event.track.AddExp(20);
    EXPECT_FALSE(event.TryAddShipStage());
    ReceiveAll();
    EXPECT_TRUE(event.TryAddShipStage());
    EXPECT_EQ(event.curStage, 101);
    EXPECT_EQ(event.track.totalExp, 0);
    event.track.AddExp(5);
    ReceiveAll();
    EXPECT_TRUE(event.TryAddShipStage());
    EXPECT_EQ(event.curStage, 101) << "the last one begins anew";
    EXPECT_FALSE(event.track.HasReward());
}

TEST_F(LimitedEventTest, AChoiceBelongsToItsOffer) {
    event.OnClear();
    // The setter takes the index first and then the offer; the getter takes the offer first. Both
    // must match for the choice 2 to be found.
    event.SetOptionData(0, 7, 2);
    EXPECT_EQ(event.TryGetOptionReawrdData(7, 0), 2);
    EXPECT_FALSE(event.TryGetOptionReawrdData(8, 0) || event.TryGetOptionReawrdData(7, 1));
}

TEST_F(LimitedEventTest, RacesHaveScores) {
    AddTable("_Data_Events Reward", {{{"Event Name", "GiftRace"},
                                      {"Score 1", "10"},
                                      {"Score 2", "30"},
                                      {"PrefabName 2", "Tree_1"},
                                      {"Reward Count 2", "3"}}});
    errors = 1;
    EXPECT_FALSE(EventsReward_Data::GetDataByName("None"));
    Log::Clear();
    errors = 0;
    const EventsReward_Data& race = *EventsReward_Data::GetDataByName("GiftRace");
    // The table's columns count from 1 and the arrays from 0, so "Score 2" is at index 1.
    EXPECT_EQ(race.rewardScoreConditions[1], 30);
    EXPECT_EQ(race.rewards[1].ItemID, "Tree_1");
}

// Its confirmation may come when the event is over, or never.
TEST_F(LimitedEventTest, APassThatComesLateIsNotLost) {
    LimitedIslandBuild& puzzle = MainlandActivityManager::buildMgr;
    puzzle.OnClear();
    puzzle.name = "MainActivity_901";
    PayUtils::late.insert(puzzle.Pack());
    puzzle.OnClear();
    puzzle.name = "MainActivity_902";
    // The pack of 901 still lies in PayUtils::late, so this confirmation is counted for that
    // puzzle and leaves 902 without a pass.
    puzzle.OnBuyBattlePass();
    EXPECT_FALSE(puzzle.track.isBought) << "it was for the last one";
    PayUtils::late.clear();
    puzzle.PurchaseBegins();
    puzzle.OnBuyBattlePass();
    EXPECT_TRUE(puzzle.track.isBought);
    puzzle.OnClear();
}
