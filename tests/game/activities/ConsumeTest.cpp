// Tallies of what was spent.
#include "features/activities/tallies/Consume.h"

#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/Moments.h"
#include "game/core/time/SyncTime.h"
#include "game/economy/Currencies.h"
#include "game/save/records/Shares.h"
#include "game/sdk/services/QActivityAPI.h"
#include "tests/game/objects/IslandTest.h"

// Checks a tally that counts what is spent during an event and pays 20 gems for each tier reached.
// Offer hands one event to Consume and refreshes the tally, which then decides whether the
// newcomer takes the place of the current one. AddExp counts spending and Receive takes what is
// due. The tests move the clock, go through a save or send a new day to see which event stays and
// what it still owes.
class ConsumeTest : public IslandTest {
protected:
    ConsumeTest() {
        tally.OnClear();
        Game::CurrentLevel()->curLevel = 10;
    }
    ~ConsumeTest() override {
        // The tally remembers earlier events and what was paid for them, so an empty record is
        // loaded to keep one test out of the next.
        SaveData_ActivityLevel none;
        TravelShares::Load(&none);
    }
    // Tiers at 10, 50 and 100, 20 gems each.
    void Offer(int id, double fromDay, double toDay) {
        ActivityConfigItem item{.ActId = id, .ActType = int(ParamActivityType::TotalConsume)};
        // The times are counted from the clock as it stands, so an offer made under a wrong clock
        // is off by just as much.
        item.StartTime = std::to_string(TvDate::Now().AddDays(fromDay).ToUnixSeconds());
        item.EndTime = std::to_string(TvDate::Now().AddDays(toDay).ToUnixSeconds());
        for (int sum : {10, 50, 100})
            item.Rewards.push_back({.RewardId = 1, .PayMoney = sum, .Rewards = {{RewardType::None, "", 3, 20}}});
        Consume::OnConfig({item});
        tally.CheckRefresh();
    }
    static void Receive() {
        SceneObject& from = SceneObject::Create("Cell");
        tally.track.ReceiveAll([&](int, TrackSide) -> SceneObject& { return from; });
    }
    static inline Consume& tally = Consume::consume;
};

TEST_F(ConsumeTest, EachTierIsPaidOnce) {
    tally.AddExp(500);  // while nothing runs
    Offer(901, -1, 1);
    EXPECT_TRUE(tally.IsInEventTime());
    EXPECT_EQ(tally.track.totalExp, 0);
    tally.AddExp(60);
    int gems = Currencies::Premium();
    Receive();
    Receive();
    // 60 reaches the tiers at 10 and 50 but not 100, so 40 gems are due. The second Receive must
    // add nothing.
    EXPECT_EQ(Currencies::Premium(), gems + 40);
    Consume::OnConfig({});
    tally.CheckRefresh();
    EXPECT_EQ(tally.activityId, 901) << "no answer changes nothing";
}

TEST_F(ConsumeTest, AWrongClockEndsNothing) {
    SyncTime::Reset();
    const Date first = Date::Now();
    Offer(905, -1, 1);
    tally.AddExp(60);
    // The clock falls back two weeks and offers an event that fits the wrong date. It must not
    // push out 905, in which something was spent.
    Date::SetNow(first.AddDays(-14));
    Offer(904, -1, 1);
    EXPECT_EQ(tally.activityId, 905);
    Date::SetNow(first);
    tally.CheckRefresh();
    EXPECT_TRUE(tally.IsInEventTime() && tally.track.totalExp == 60) << "what was offered then is over";
    // One that came too early, and in which nothing was spent, comes again.
    tally.OnClear();
    // The clock is ahead now and 907 is taken up with nothing spent. It must give way to 906 once
    // the date is right, and must not be barred when its real time comes.
    Date::SetNow(first.AddDays(14));
    Offer(907, -1, 1);
    Date::SetNow(first);
    Offer(906, -1, 1);
    EXPECT_EQ(tally.activityId, 906);
    Date::SetNow(first.AddDays(14));
    Offer(907, -1, 1);
    EXPECT_EQ(tally.activityId, 907);
    Date::SetNow(first);
}

// Who plays on at midnight needn't sail or start again.
TEST_F(ConsumeTest, ANewWeekBringsItsOwnAtOnce) {
    const Date before = Date::Now();
    Date::SetNow({2026, 3, 9, 0, 1});
    SyncTime::Reset();
    // The new day is announced by hand and no offer is made here: the event has to come from what
    // the game itself does in the frames that follow.
    Moments::NewDay();
    Frames(60);
    tally.CheckRefresh();
    EXPECT_EQ(tally.activityId, 10057);
    Date::SetNow(before);
}

TEST_F(ConsumeTest, TheNextWaitsUntilTheLastHasPaid) {
    Offer(902, -1, 1);
    tally.AddExp(60);
    SaveData_ActivityLevel saved;
    TravelShares::Save(saved);
    // Saving and loading stands for a restart, after which the tally has only its record to go by.
    TravelShares::Load(&saved);
    // After a restart the service has the next one only.
    Offer(903, -1, 1);
    EXPECT_EQ(tally.activityId, 902);
    // 902 is no longer offered, so it counts as over, but the tiers at 10 and 50 are unpaid and
    // keep 903 waiting.
    EXPECT_TRUE(tally.isOver && tally.HaveRewardToReceive());
    Receive();
    tally.CheckRefresh();
    EXPECT_EQ(tally.activityId, 903);
    EXPECT_EQ(tally.track.totalExp, 0);
    // Should its time not be over, it goes on, and pays nothing twice.
    Offer(902, -1, 1);
    EXPECT_EQ(tally.track.totalExp, 60);
    // The 60 came back together with the marks of what was received, so the same tiers can't be
    // paid again.
    EXPECT_FALSE(tally.HaveRewardToReceive());
}
