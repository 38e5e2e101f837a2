// A pass from period to period: its calendar, what it pays, and to which period a payment belongs.
#include "features/passes/BattlePass.h"
#include "features/shops/purchases/PaidGoods.h"
#include "features/shops/purchases/PayUtils.h"
#include "game/core/time/SyncTime.h"
#include "game/economy/Currencies.h"
#include "game/lands/TravelManager.h"
#include "game/save/records/Shares.h"
#include "tests/game/activities/RecurringTest.h"

// Walks the clock through the weeks and checks which period each pass runs, which one it keeps as
// past, and what these still pay. A period goes from running to past when CheckRefresh() finds it
// over, and At() calls that for all passes after each jump. Rewards come through Settle(), on
// either of the two, and payments through BattlePass::Buy(), which picks the period by the time of
// payment. Passes and islands are shared, so cases start with Forget() or put the island back
// where it matters.
class PassTest : public RecurringTest {
protected:
    static void At(Date date) {
        Date::SetNow(date);
        SyncTime::Reset();
        for (BattlePass* each : BattlePass::All()) each->CheckRefresh();
    }
    static inline BattlePass &home = BattlePass::home, &gift = BattlePass::gift;
};

TEST_F(PassTest, TheHomePassAndTheGiftPassTakeTurns) {
    struct {
        Date date;
        const char *home, *gift;
    } cases[]{{thursday.AddSeconds(-1), "", "GiftPass"}, {thursday.AddSeconds(1), "BuildPass", ""},
              {monday.AddSeconds(-1), "BuildPass", ""},  {monday.AddSeconds(1), "", "GiftPass"},
              {thursday.AddDays(7.1), "DigPass", ""},    {thursday.AddDays(7), "DigPass", ""},
              {thursday.AddDays(15), "MergePass", ""},   {thursday.AddDays(57), "BuildPass", ""}};
    // The home pass runs for four days from Thursday, the gift pass for the three up to the next.
    // The home pass changes its name from week to week: day 7 is Dig, day 15 Merge, and day 57,
    // one day into the ninth week, Build again.
    for (const auto& each : cases) {
        At(each.date);
        EXPECT_EQ(home.running.name, each.home) << each.date.ToText();
        EXPECT_EQ(gift.running.name, each.gift) << each.date.ToText();
        // The names must also survive being stored and read.
        Reload();
        EXPECT_EQ(home.running.name, each.home);
        EXPECT_EQ(gift.running.name, each.gift);
    }
}

TEST_F(PassTest, WhatIsLeftIsOwedOnce) {
    At(thursday.AddDays(1));
    home.running.AddExp(35);
    int gems = Currencies::Premium();
    home.running.Settle();
    home.running.AddExp(30);
    // By now 65 exp have been gathered, of which the first 35 are settled; the rest goes into the
    // past together with what was already taken.
    At(monday.AddDays(1));
    EXPECT_TRUE(home.running.name.empty());
    EXPECT_TRUE(home.past.HaveRewardToReceive());
    Reload();
    home.past.Settle();
    // What was paid must be in the record, or the second Settle() would pay it again.
    Reload();
    home.past.Settle();
    EXPECT_EQ(Currencies::Premium(), gems + 5);
    // No home period runs now, so this must go nowhere; the next one ends with 10, not 1010.
    home.running.AddExp(1000);
    At(thursday.AddDays(8));
    home.running.AddExp(10);
    At(monday.AddDays(8));
    EXPECT_EQ(home.past.name, "DigPass");
    EXPECT_EQ(home.past.track.totalExp, 10);
}

TEST_F(PassTest, APaymentIsForThePeriodInWhichItWasMade) {
    struct {
        double paidOn, comesOn;  // days from Thursday
        int exp;
        const char* bought;
    } cases[]{
        {1, 1, 0, "Pass"},       {1, 1, 100, "Pass"},          {1, 5, 100, "PastPass"},
        {5, 5, 100, "GiftPass"}, {3.99, 4.01, 10, "PastPass"}, {1, 8, 100, "PastPass"},
        {1, 5, 0, "GiftPass"},   {1, 22, 100, "Pass"},  // that one is long gone
    };
    // Pack and place are the same for the home and the gift pass, so the time decides. Paid on day
    // 1 and come on day 5, it belongs to the home period that is now past. With 0 exp that one
    // wasn't kept, and the running gift pass gets it.
    for (const auto& each : cases) {
        Forget();
        At(thursday.AddDays(each.paidOn));
        home.running.AddExp(each.exp);
        // Day by day, so that all periods in between really begin and end. From day 7 on the home
        // pass gets exp, so that later periods are kept, too, and push the first one out before
        // day 22.
        for (double day = each.paidOn; day < each.comesOn; day += 1) {
            At(thursday.AddDays(day));
            if (day > 6) home.running.AddExp(10);
        }
        At(thursday.AddDays(each.comesOn));
        BattlePass::Buy({.pack = "BattlePass", .boughtOn = "Level_Home", .paidAt = thursday.AddDays(each.paidOn)});
        Reload();
        std::string bought;
        // All four ids are strung together, so a payment that counts twice shows as a longer text
        // and one that is lost as an empty one.
        for (const PassPeriod* period : {&home.running, &home.past, &gift.running, &gift.past})
            if (period->track.isBought) bought += period->id;
        EXPECT_EQ(bought, each.bought) << each.paidOn << " " << each.comesOn << " " << each.exp;
    }
}

// The game was killed right after the purchase, and the letter is opened before anything else after the start.
TEST_F(PassTest, APaymentForAPeriodThatWasntSavedYetIsForIt) {
    At(thursday.AddDays(1));
    home.running.AddExp(10);
    // Not through At(), which would refresh the passes: the period of day 1 is still the running
    // one, and Buy() itself has to move on to that of day 8 first.
    Date::SetNow(thursday.AddDays(8));
    SyncTime::Reset();
    BattlePass::Buy({.pack = "BattlePass", .boughtOn = "Level_Home", .paidAt = thursday.AddDays(8)});
    EXPECT_EQ(home.running.name, "DigPass");
    EXPECT_TRUE(home.running.track.isBought && !home.past.track.isBought);
}

TEST_F(PassTest, AnAwaitedPeriodStaysUntilItsPaymentHasCome) {
    At(thursday.AddDays(1));
    home.running.AddExp(100);
    // Both together say that a payment is on its way: the pack is late, and the text tells where
    // and when it was bought, here within the first period.
    PayUtils::late.insert("BattlePass");
    Preferences::SetText("BoughtOn_BattlePass", fmt::format("Level_Home|{}", TvDate::Now().ToFileTime()));
    At(thursday.AddDays(8));
    home.running.AddExp(50);
    // The second period ends with 50 exp and would take the place of the past one, were that not
    // awaited.
    At(monday.AddDays(8));
    EXPECT_EQ(home.past.name, "BuildPass");
    home.past.Settle();
    BattlePass::Buy({.pack = "BattlePass", .boughtOn = "Level_Home", .paidAt = thursday.AddDays(1)});
    // The free rewards were just settled, so what is there to receive now comes from the purchase.
    EXPECT_TRUE(home.past.HaveRewardToReceive());
}

TEST_F(PassTest, AClockThatWasFarAheadKeepsNobodyWaiting) {
    // 701 days are 100 weeks and one day, so a home period runs there as well.
    At(thursday.AddDays(701));
    home.running.AddExp(30);
    At(thursday.AddDays(1));
    EXPECT_TRUE(home.running.IsInTime());
    EXPECT_EQ(home.running.track.totalExp, 30);
    At(thursday.AddDays(701));
    home.running.AddExp(30);
    At(thursday.AddDays(5));
    // On day 5 the gift pass has its turn. The home period from the future is kept waiting with
    // its 30 exp and becomes that of day 8.
    EXPECT_TRUE(home.running.IsEarly()) << "it goes on with the next one";
    At(thursday.AddDays(8));
    EXPECT_EQ(home.running.track.totalExp, 30);
}

TEST_F(PassTest, WhatAWrongClockHasEndedGoesOn) {
    // Into the gift pass's turn, the next home period, the gift pass after that, and more than a
    // year away, again in a home period.
    for (double ahead : {5, 8, 12, 400}) {
        Forget();
        At(thursday.AddDays(1));
        BattlePass::Buy({.pack = "BattlePass", .boughtOn = "Level_Home", .paidAt = thursday.AddDays(1)});
        home.running.AddExp(15);
        home.running.Settle();
        const int gems = Currencies::Premium();
        At(thursday.AddDays(ahead));
        Reload();
        At(thursday.AddDays(2));
        EXPECT_EQ(home.running.name, "BuildPass") << ahead;
        EXPECT_TRUE(home.running.track.isBought);
        EXPECT_TRUE(home.past.name.empty());
        home.running.Settle();
        home.past.Settle();
        // Bought and free rewards of the first level were taken before the jump, and going on must
        // not open them again.
        EXPECT_EQ(Currencies::Premium(), gems);
        home.running.AddExp(15);
        home.running.Settle();
        EXPECT_EQ(Currencies::Premium(), gems + 5) << "the second level";
        At(monday.AddDays(1));
        EXPECT_EQ(gift.running.name, "GiftPass") << ahead;
        // Bought, with no level yet.
        gift.running.AddExp(5);
        gift.running.Buy();
        // Away and back once more. A period without a level would have nothing to keep it, but
        // this one is paid for.
        At(monday.AddDays(1 + ahead));
        At(monday.AddDays(2));
        EXPECT_TRUE(gift.running.track.isBought) << ahead;
    }
}

TEST_F(PassTest, AnIslandsPassLastsAsLongAsItsStay) {
    BattlePass& pass = *BattlePass::On(LandType::SpecialActvityLand);
    TravelManager::Island& island = TravelManager::On(LandType::SpecialActvityLand);
    const TravelManager::Island before = island;
    island.level = "Level_Activity_2";
    island.start = thursday;
    island.end = thursday.AddDays(4);
    At(thursday.AddDays(1));
    EXPECT_EQ(pass.running.name, "LighthousePass");
    pass.running.AddExp(25);
    // The same island and level; just the dates tell the two stays apart.
    island.start = thursday.AddDays(10);
    island.end = thursday.AddDays(14);
    At(thursday.AddDays(11));
    EXPECT_EQ(pass.running.track.totalExp, 0) << "another stay";
    EXPECT_EQ(pass.past.track.totalExp, 25);
    island.level.clear();
    At(thursday.AddDays(12));
    // The second stay ends with 0 exp and so doesn't push out the past one, whose 25 are still
    // owed.
    EXPECT_TRUE(pass.running.name.empty());
    EXPECT_EQ(pass.past.track.totalExp, 25) << "nothing was reached in the other one";
    island = before;
}

TEST_F(PassTest, ThatOfAnIslandGoesOnInAnotherTimeZone) {
    PassPeriod& pass = BattlePass::On(LandType::ActivityLand_Server)->running;
    TravelManager::Island& island = TravelManager::On(LandType::ActivityLand_Server);
    const std::string before = getenv("TZ") ? getenv("TZ") : "";
    auto live = [](const char* zone) {
        // tzset() makes the running process take over the new zone; the variable alone need not do
        // that.
        setenv("TZ", zone, 1);
        tzset();
    };
    const struct {
        const char *from, *to;
    } trips[]{{"Europe/Berlin", "Europe/London"}, {"UTC", "Asia/Tokyo"}, {"Asia/Tokyo", "America/Los_Angeles"}};
    for (const auto& each : trips) {
        live(each.from);
        Forget();
        island = {.level = "Level_Activity_101", .start = thursday.Midnight(), .end = thursday.AddDays(6)};
        At(thursday.AddDays(2));
        pass.AddExp(25);
        BattlePass::Buy({.pack = "Activity VIP Pass", .boughtOn = island.level, .paidAt = thursday.AddDays(2)});
        SaveData_ActivityLevel saved;
        TravelShares::Save(saved);
        // The zone changes between saving and loading, so the dates are read where midnight is
        // another moment: that of Berlin is 23:00 of the day before in London.
        live(each.to);
        TravelShares::Load(&saved);
        At(thursday.AddDays(2));
        EXPECT_TRUE(pass.IsInTime() && pass.track.isBought) << each.to;
        EXPECT_EQ(pass.track.totalExp, 25) << each.to;
    }
    // First as if there had been none; then an earlier zone, if there was one, is set again for
    // the tests that follow.
    unsetenv("TZ");
    before.empty() ? tzset() : live(before.c_str());
    island = {};
}

TEST_F(PassTest, TheFirstLevelsBringEnergyOnceWhereverThePlayerIs) {
    At(thursday.AddDays(1));
    home.running.AddExp(35);
    // The reference belongs to now alone: it follows the level's energy, while energy keeps the
    // value from before.
    const int &now = Game::CurrentLevel()->m_CurLevelEnergy, energy = now;
    // Nobody claims anything here; the energy comes by itself as the frames go by, and the two
    // calls of Settle() below must not bring it again.
    Frames(600);
    EXPECT_EQ(now, energy + 20);
    home.running.Settle();
    home.running.Settle();
    EXPECT_EQ(now, energy + 20);
    // That of an island that was never entered comes home.
    TravelManager::Island& island = TravelManager::On(LandType::SpecialActvityLand);
    island = {.level = "Level_Activity_2", .start = thursday, .end = thursday.AddDays(4)};
    At(thursday.AddDays(2));
    PassPeriod& away = BattlePass::On(LandType::SpecialActvityLand)->running;
    away.AddExp(20);
    away.Settle();
    EXPECT_EQ(now, energy + 40);
    island = {};
}
