// The VIP pass: when it comes, how long it stays, what is left of it, and its tasks.
#include "features/account/ServiceUtils.h"
#include "features/passes/vip/VipBattlePass.h"
#include "features/shops/purchases/PaidGoods.h"
#include "features/shops/purchases/PayUtils.h"
#include "game/core/Questions.h"
#include "game/core/time/SyncTime.h"
#include "game/economy/Currencies.h"
#include "game/lands/TravelManager.h"
#include "game/save/records/Shares.h"
#include "tests/game/activities/RecurringTest.h"

// Checks the VIP pass against a calendar in which the publisher offers it for the first nine days
// of each 28. At() moves the clock, names the offer for the round that day falls in, and refreshes
// the pass; Open() stands for the player having everything it needs, which gives it its own start
// and end. Until then it lasts no longer than the offer. The tests then check how a period ends,
// waits in the past, is paid or comes back after a wrong clock. The pass, its tasks and the
// islands are shared by all of them.
class VipPassTest : public RecurringTest {
protected:
    VipPassTest() { ServiceUtils::Instance()->serverParamAllLoaded = true; }
    ~VipPassTest() override {
        ServiceUtils::Instance()->ReadMagicActivity("");
        SyncTime::Reset();
    }
    // The publisher names it for nine days of each 28.
    static void At(double day) {
        Date::SetNow(first.AddDays(day));
        SyncTime::Reset();
        // Day 29 belongs to the round from day 28, with an offer until day 37; day 20 is still in
        // the first, whose offer ended on day 9.
        const Date round = first.AddDays(std::floor(day / 28) * 28);
        ServiceUtils::Instance()->ReadMagicActivity(
            fmt::format("43|{}|{}", round.ToUnixSeconds(), round.AddDays(9).ToUnixSeconds()));
        vip.CheckRefresh();
    }
    // With all that belongs to it, at that day's beginning.
    static void Open() {
        // The end is counted from midnight, not from the hour of opening, so the first day counts
        // in full.
        vip.haveDownLoadRes = true;
        vip.running.start = TvDate::Now().Midnight();
        vip.running.end = vip.running.start.AddDays(VipBattlePass::days);
    }
    static inline VipBattlePass& vip = VipBattlePass::vip;
    static inline const Date first{2024, 1, 1, 0, 0, 0, Zone::Local};
};

TEST_F(VipPassTest, WhoeverBeginsLastHasSixteenDays) {
    struct {
        double begins, now;
        bool opens, runs;
    } cases[]{{0.1, 8.9, false, true},   {0.1, 9.1, false, false}, {8.9, 23.99, true, true},
              {8.9, 24.01, true, false}, {9.1, 9.2, false, false}, {8.9, 28.1, true, true}};
    // Opened at 8.9 it starts at day 8 and lasts until 24. Not opened, it ends with the offer at
    // 9, and at 9.1 none begins any more. At 28.1 the next round's offer runs.
    for (const auto& each : cases) {
        Forget();
        At(each.begins);
        if (each.opens) Open();
        Reload();
        At(each.now);
        EXPECT_EQ(!vip.running.name.empty(), each.runs) << each.begins << ", " << each.now;
        EXPECT_EQ(Questions::VipPassLeft() > 0, each.runs);
    }
}

TEST_F(VipPassTest, ItReturnsWithItsIslands) {
    At(1);
    Open();
    TravelManager::On(LandType::ActivityLand_Magic).used = {"Level_Activity_43", "Level_Activity_44"};
    EXPECT_EQ(Questions::MagicStage("Level_Activity_44"), 2);
    // What was left there belongs to this pass.
    TravelManager::Island& island = TravelManager::On(LandType::ActivityLand_Magic);
    island = {.level = "Level_Activity_43", .start = first.AddDays(28), .used = island.used};
    // Stays are compared by number with a little room: one less is still the same stay, 28 less is
    // that of the round before.
    EXPECT_FALSE(TravelManager::GoesOn(LandType::ActivityLand_Magic, island.level, island.Stay() - 28));
    EXPECT_TRUE(TravelManager::GoesOn(LandType::ActivityLand_Magic, island.level, island.Stay() - 1));
    At(20);
    EXPECT_TRUE(vip.running.name.empty());
    Reload();
    At(2);
    // Nothing was reached in it, so there is nothing to go on with, unlike in
    // WhatAWrongClockHasEndedGoesOn, where the score brings it back.
    EXPECT_TRUE(vip.running.name.empty()) << "the clock went back";
    At(29);
    EXPECT_FALSE(vip.running.name.empty());
    // With the new round all its islands can be visited again.
    EXPECT_TRUE(TravelManager::On(LandType::ActivityLand_Magic).used.empty());
}

TEST_F(VipPassTest, OneWhoseGroupIsGoneBarsNoOther) {
    At(1);
    Open();
    vip.AddScore(60);
    // Renames the running one to a group that doesn't exist and keeps the right name for
    // comparison.
    const std::string name = std::exchange(vip.running.name, "Dropped");
    At(29);
    EXPECT_EQ(vip.running.name, name);
    EXPECT_EQ(vip.running.track.totalExp, 0);
    EXPECT_EQ(vip.past.track.totalExp, 60) << "should it come back";
}

TEST_F(VipPassTest, AClockThatWasAheadCostsNothing) {
    // Day 141, in the sixth round. Its score must come along when the clock goes back to day 3.
    At(28 * 5 + 1);
    Open();
    vip.AddScore(60);
    At(3);
    EXPECT_EQ(vip.running.track.totalExp, 60);
    EXPECT_TRUE(vip.running.IsInTime());
    // Here it ends in the first round. That must not mark the round of day 141 as one that has
    // already been.
    At(20);
    At(28 * 5 + 1);
    EXPECT_FALSE(vip.running.name.empty()) << "it is still to come";
}

TEST_F(VipPassTest, WhatAWrongClockHasEndedGoesOn) {
    // Day 20 is past its end at 17 but in the same round, day 29 is in the next one.
    for (double ahead : {20, 29}) {
        Forget();
        At(1);
        Open();
        vip.AddScore(60);
        vip.running.Buy();
        At(ahead);
        vip.past.Settle();
        Reload();
        // The offer ended on day 9, so no new one could begin now; what runs is the old one, which
        // has until day 17.
        At(12);
        EXPECT_EQ(vip.running.track.totalExp, 60) << ahead;
        EXPECT_TRUE(vip.running.track.isBought);
        EXPECT_TRUE(vip.past.name.empty());
        EXPECT_EQ(Questions::MagicStage("Level_Activity_44"), 2) << "its islands come, too";
        const int gems = Currencies::Premium();
        vip.running.Settle();
        EXPECT_EQ(Currencies::Premium(), gems);
    }
}

TEST_F(VipPassTest, WhatIsLeftIsPaidAlsoWhenThePassWasPaidLate) {
    At(1);
    Open();
    vip.AddScore(130);
    // Made on day 1 but handed in after day 18; its time ties it to the period that is over by
    // then.
    const Order order{"Magic series pass", "Level_Home", TvDate::Now()};
    int gems = Currencies::Premium();
    At(18);
    EXPECT_TRUE(vip.running.name.empty());
    Reload();
    EXPECT_TRUE(vip.past.HaveRewardToReceive());
    vip.past.Settle();
    EXPECT_EQ(Currencies::Premium(), gems + 15);
    Reload();
    // The free 15 are already paid and stay so; the purchase opens the other 150 on top.
    PaidGoods::Give({order});
    EXPECT_TRUE(vip.past.HaveRewardToReceive());
    vip.past.Settle();
    Reload();
    vip.past.Settle();
    EXPECT_EQ(Currencies::Premium(), gems + 15 + 150);
}

TEST_F(VipPassTest, AnOlderRecordOfOneThatIsOverStillOwes) {
    At(1);
    vip.AddScore(130);
    SaveData_ActivityLevel saved;
    TravelShares::Save(saved);
    constexpr const char *share = "42", *isOver = "5";
    TvSyncObject record = saved.others.GetSyncObjectReference(share);
    record.SetValue(isOver, true);
    // The record was taken out as an object of its own, so the change counts only once it is put
    // back.
    saved.others.SetValue(share, std::move(record));
    TravelShares::Load(&saved);
    // The clock still stands within the offer, so it is the mark in the record that ends this one
    // and moves its 130 to the past.
    EXPECT_TRUE(vip.running.name.empty());
    EXPECT_EQ(vip.past.track.totalExp, 130);
    EXPECT_TRUE(vip.past.HaveRewardToReceive());
}

TEST_F(VipPassTest, FourTasksADayFillIt) {
    At(1);
    vip.CheckDailyTask();
    TaskList& tasks = VipBattlePass::tasks;
    ASSERT_EQ(tasks.tasks.size(), 4);
    // The day already has its tasks; a second call must not replace them and the progress made.
    EXPECT_FALSE(vip.CheckDailyTask());
    // A copy, as the list is loaded anew below.
    const CountedTask task = tasks.tasks[2];
    EXPECT_FALSE(vip.Claim(task.taskID));
    // Far more than needed, and read back before the claim: a finished task must still be there to
    // claim after a restart.
    VipBattlePass::TryAddTaskValue(VipDailyTaskType(task.row->type), 1000);
    Reload();
    EXPECT_TRUE(tasks.HaveRed());
    EXPECT_TRUE(vip.Claim(task.taskID));
    EXPECT_FALSE(vip.Claim(task.taskID));
    EXPECT_EQ(vip.running.track.totalExp, 20);
    EXPECT_EQ(vip.curLevelTaskScore, 0);
    At(2.1);
    // New tasks come with the new day, and none of them starts out finished.
    EXPECT_TRUE(vip.CheckDailyTask());
    EXPECT_FALSE(tasks.HaveRed());
}
