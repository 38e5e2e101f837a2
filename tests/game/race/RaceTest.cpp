// A race from one period to the next: when it runs, what it counts, how the neighbours score, and what it pays.
#include "features/race/GiftRace.h"
#include "features/race/Race.h"

#include "features/passes/BattlePass.h"
#include "game/core/Globals.h"
#include "game/core/Questions.h"
#include "game/core/time/SyncTime.h"
#include "game/economy/Currencies.h"
#include "game/lands/TravelManager.h"
#include "game/save/records/Shares.h"
#include "tests/game/activities/RecurringTest.h"

// Whether the player counts as having been told of races. It is shared by the whole program, so a
// test that clears it relies on the fixture to set it again.
static bool knowsRaces = true;
// Joined once, before any test runs. It answers for whatever guide is asked about, as the number
// is ignored.
static const bool asksGuides = Questions::IsGuideDone.Join("races' test", [](int) { return knowsRaces; });

class RaceTest : public RecurringTest {
protected:
    ~RaceTest() override { knowsRaces = true; }
    // Moves the clock and lets the game notice, as if the player came back at that time. The pass
    // is refreshed before the races, because a race has to count something other than the running
    // pass.
    static void At(Date date) {
        Date::SetNow(date);
        SyncTime::Reset();
        BattlePass::home.CheckRefresh();
        for (Race& each : Race::All()) each.CheckRefresh();
    }
    // Only the neighbours' scores; the player's own isn't among them.
    static int Total() {
        int total = 0;
        for (const EventRaceItem& each : home.running.others) total += each.score;
        return total;
    }
    static inline Race& home = Race::home;
};

TEST_F(RaceTest, ItRunsFromThursdayToMondayAndCountsAnotherThingThanThePass) {
    // Days are counted from a Thursday. A race runs for four of each seven days: 3.99 is still
    // within, 4.01 is over, and 27, six days after the fourth Thursday, lies in a gap. The kind
    // changes from week to week, and day 35 is back at the first.
    struct {
        double day;
        const char* race;
    } cases[]{{-0.01, ""},     {0, "MergeRace"}, {3.99, "MergeRace"}, {4.01, ""}, {7, "BuildRace"},
              {14, "DigRace"}, {27, ""},         {35, "MergeRace"}};
    for (const auto& each : cases) {
        At(thursday.AddDays(each.day));
        EXPECT_EQ(home.running.name, each.race) << each.day;
        Reload();
        EXPECT_EQ(home.running.name, each.race) << each.day;
        if (home.running.name.empty()) continue;
        EXPECT_EQ(home.running.others.size(), 50u);
        EXPECT_NE(home.running.number, BattlePass::home.running.number);
    }
}

TEST_F(RaceTest, ANewcomerHearsOfRacesWhenHeCanTakePart) {
    knowsRaces = false;
    At(thursday.AddDays(1));
    At(monday.AddDays(1));
    // The second race is already running but the player doesn't know of races yet. A day later he
    // does, and joins it midway.
    At(thursday.AddDays(8));
    EXPECT_TRUE(home.running.name.empty());
    EXPECT_FALSE(home.past.HaveRewardToReceive());
    knowsRaces = true;
    At(thursday.AddDays(9));
    EXPECT_TRUE(home.running.IsInEventTime());
}

TEST_F(RaceTest, EachHourCountsOnce) {
    At(thursday);
    home.AddScore(700);
    int before = Total();
    // No full hour has passed, so the neighbours stand still.
    At(thursday.AddHours(0.9));
    EXPECT_EQ(Total(), before);
    At(thursday.AddHours(1.1));
    EXPECT_GT(Total(), before);
    before = Total();
    // Which hours have counted must be saved too, or the first one would count again after
    // loading.
    Reload();
    At(thursday.AddHours(1.9));
    EXPECT_EQ(Total(), before) << "that hour has counted while he played";
    At(thursday.AddHours(30));
    EXPECT_GT(Total(), before);
    before = Total();
    // Going back to hour 20 and forward again must not count the hours up to 30 twice.
    At(thursday.AddHours(20));
    At(thursday.AddHours(30.5));
    EXPECT_EQ(Total(), before) << "the clock was set back";
    At(monday.AddSeconds(-1));
    before = Total();
    At(monday.AddDays(2));
    int after = 0;
    for (const EventRaceItem& each : home.past.others) after += each.score;
    // Allows 2 percent for what was still due within the race. Scoring on through the two days
    // after it would add far more to the four days before.
    EXPECT_LT(after - before, before / 50) << "nobody scores after the end";
}

TEST_F(RaceTest, WhatItOwesIsPaidOnceAndTheRankChanges) {
    struct {
        int place, change, gems;
    } cases[]{{1, 1, 75}, {3, 1, 38}, {10, 1, 19}, {11, 1, 0}, {15, 1, 0},
              {16, 0, 0}, {30, 0, 0}, {31, -1, 0}, {51, -1, 0}};
    for (const auto& each : cases) {
        // What is owed can be paid in two ways: by settling, here twice to see that it pays once,
        // or without any settling when later races push the old one out.
        for (bool isReplaced : {false, true}) {
            Forget();
            home.running.rankLevel = 1;
            At(monday.AddSeconds(-2));
            // For place 11, ten neighbours have 99 and forty have 1, and the player's 60 lies
            // between them. His score stays below 100, where the first level would add gems of its
            // own.
            for (int i = 0; i < 50; ++i) home.running.others[size_t(i)].score = i < each.place - 1 ? 99 : 1;
            home.AddScore(each.place == 51 ? 98 : 60);
            ASSERT_EQ(home.running.CurrentRankIndex(), each.place);
            const int gems = Currencies::Premium();
            At(monday.AddSeconds(1));
            EXPECT_EQ(home.running.rankLevel, 1 + each.change) << each.place;
            Reload();
            ASSERT_TRUE(home.past.HaveRewardToReceive());
            if (isReplaced)
                for (int day : {8, 13}) At(thursday.AddDays(day));
            else
                for (int i = 0; i < 2; ++i) home.past.Settle();
            EXPECT_EQ(Currencies::Premium(), gems + each.gems) << each.place;
        }
    }
}

TEST_F(RaceTest, WhoOnlyWatchedIsToldWhenItCostsARank) {
    // Rank 0 can't fall any further, so nothing is lost there and nothing has to be told. From
    // ranks 1 and 6 the player drops by one and is told so, even though he wins nothing.
    for (int rank : {0, 1, 6}) {
        Forget();
        home.running.rankLevel = rank;
        At(thursday);
        home.AddScore(40);
        At(monday.AddDays(1));
        EXPECT_EQ(home.running.rankLevel, std::max(rank - 1, 0));
        EXPECT_EQ(home.past.HaveRewardToReceive(), rank > 0);
    }
}

TEST_F(RaceTest, AClockThatIsAheadEndsNoRaceForGood) {
    // Day 5 lies after the race, day 8 within the next one, and day 30 weeks later. In each case
    // the clock then returns to the middle of the first race.
    for (int daysAhead : {5, 8, 30})
        for (bool isPaid : {false, true}) {
            Forget();
            home.running.rankLevel = 1;
            At(thursday.AddDays(1));
            // Enough to be first, so that there is certainly a prize that could be paid twice.
            home.AddScore(99999);
            const Date start = home.running.start;
            int gems = Currencies::Premium();
            At(thursday.AddDays(daysAhead));
            home.past.isShown = isPaid;
            if (isPaid) home.past.Settle();
            if (isPaid) home.past.OnClear();  // as its panel closes
            // If the prize has been paid already, the comparison at the end begins after that
            // payment, and then no more gems may come.
            gems = isPaid ? Currencies::Premium() : gems;
            Reload();
            // The same race has to go on with its start, score and rank, although it had already
            // been closed.
            At(thursday.AddDays(1.1));
            EXPECT_TRUE(home.running.IsInEventTime()) << daysAhead;
            EXPECT_EQ(home.running.start, start);
            EXPECT_EQ(home.running.track.totalExp, 99999);
            EXPECT_EQ(home.running.rankLevel, 1);
            At(thursday.AddDays(1.1));
            EXPECT_EQ(home.running.CurrentRankIndex(), 1) << "nobody has scored meanwhile";
            for (EventRaceItem& each : home.running.others) each.score = 1;
            At(monday.AddDays(1));
            EXPECT_TRUE(home.past.HaveRewardToReceive());
            home.past.Settle();
            EXPECT_EQ(Currencies::Premium() > gems, !isPaid) << daysAhead << ": it pays once";
        }
}

TEST_F(RaceTest, LevelsThatWereReachedAreOwedToo) {
    At(thursday);
    home.AddScore(300);
    int gems = Currencies::Premium();
    // Levels can be paid while the race still runs: 300 points have passed the first one, worth 5
    // gems.
    home.running.Settle();
    EXPECT_EQ(Currencies::Premium(), gems + 5);
    // Now 600 in all, which reaches a level with a ticket. The player doesn't take it during the
    // race, so the past race owes it.
    home.AddScore(300);
    At(monday.AddDays(1));
    Reload();
    At(monday.AddDays(1));
    gems = Currencies::Premium();
    const int tickets = Currencies::LotteryTicket_Coin();
    home.past.Settle();
    EXPECT_EQ(Currencies::LotteryTicket_Coin(), tickets + 1);
    EXPECT_FALSE(home.past.track.HasReward());
}

TEST_F(RaceTest, NothingThatIsOwedIsLostOrPaidTwice) {
    // A fixed seed makes each run of the test play the same lives.
    Globals::SeedRandom(5);
    for (int life = 0; life < 10; ++life) {
        Forget();
        const int gems = Currencies::Premium();
        int owed = 0;
        Date now = thursday;
        At(now);
        // Moves the clock and, if a race with a score has ended on the way, notes what it owes.
        // Start and score are read before the move, since afterwards another race may be running.
        auto wait = [&](double hours) {
            const Date start = home.running.start;
            const int score = home.running.name.empty() ? 0 : home.running.track.totalExp;
            now = now.AddHours(hours);
            At(now);
            if (!score || (!home.running.name.empty() && home.running.start == start)) return;
            // A level owes 5 gems from 100 points on; the prize for the place is added below.
            // Other rewards aren't gems and aren't counted here.
            owed += score >= 100 ? 5 : 0;
            for (const RewardDataItem& each : RaceRewardData::Of(home.past.CurrentRankIndex(), home.past.rankLevel))
                if (each.itemId == int(CurrencyID::Premium)) owed += each.itemCount;
        };
        for (int step = 0; step < 60; ++step) {
            // Mostly up to 40 hours, but one time in ten 400, more than two weeks, in which whole
            // races go by unseen.
            wait(Globals::Chance(0.1f) ? 400 : Globals::Random(0, 40));
            const int deed = Globals::RandomInt(0, 5);
            if (deed < 3) home.AddScore(Globals::RandomInt(1, 900));
            if (deed == 3) home.running.Settle();
            if (deed == 4) Reload();
            if (deed == 5) {
                home.past.Settle();
                home.past.isShown = true;
            }
        }
        // More than eight days, so a race that is still running ends and is added to what is owed.
        wait(200);
        home.past.Settle();
        // Equality finds both faults at once: a reward that was lost and one that was paid twice.
        EXPECT_EQ(Currencies::Premium(), gems + owed) << life;
    }
}

TEST_F(RaceTest, AnIslandsRaceLastsAsLongAsItsStay) {
    Race& race = *Race::On(LandType::ActivityLand_Server);
    TravelManager::Island& island = TravelManager::On(LandType::ActivityLand_Server);
    // The island is shared with other tests, so its state is kept here and put back at the end.
    const TravelManager::Island before = island;
    island.level = "Level_Activity_101";
    island.start = thursday.AddDays(-3);
    island.end = thursday.AddDays(4);
    At(thursday);
    EXPECT_EQ(race.running.name, "IslandRace");
    EXPECT_TRUE(race.Counts(UIActivityEnum::合成活动));
    EXPECT_FALSE(race.Counts(UIActivityEnum::修建活动));
    race.AddScore(2000);
    // The player leaves two days before the planned end, and the race ends with the stay. It still
    // owes its prize.
    island.level.clear();
    At(thursday.AddDays(2));
    EXPECT_TRUE(race.running.name.empty());
    EXPECT_TRUE(race.past.HaveRewardToReceive());
    const int gems = Currencies::Premium();
    race.past.Settle();
    EXPECT_EQ(Currencies::Premium(), gems + 60);
    island = before;
}

// A player comes so often each day, for twenty minutes, in which he merges for some 200 points. In some weeks he is
// more eager than in others.
TEST_F(RaceTest, PlayersOfAllKindsRaceAgainstTheirEquals) {
    Globals::SeedRandom(3);
    // The first 12 races only let the player find his rank and don't enter the averages; the next
    // 120 do.
    constexpr int points = 200, settling = 12, counted = 120;
    struct {
        int visits;
        float ranks[2], won[2];  // between which he is, and what a visit wins
    } cases[]{{1, {1.2f, 2.5f}, {7, 11}}, {2, {2.7f, 4}, {4, 7}}, {4, {4.5f, 6}, {2, 4}}, {6, {5.3f, 6.8f}, {1.4f, 3}}};
    for (const auto& each : cases) {
        Forget();
        float rises = 0, prizes = 0, ranks = 0, won = 0, lost = 0, badNights = 0;
        for (int race = -settling; race < counted; ++race) {
            const Date begin = thursday.AddDays(7 * (race + settling));
            At(begin);
            home.past.OnClear();
            const int rankLevel = home.running.rankLevel;
            const float eager = Globals::Random(0.3f, 1.7f);
            int place = 0;
            for (int visit = 0; visit < 4 * each.visits; ++visit) {
                const int day = visit / each.visits, before = place;
                // Visits are spread over 16 hours of the day: with four of them they fall at hours
                // 0, 4, 8 and 12.
                At(begin.AddDays(day).AddHours(16.0 * (visit % each.visits) / each.visits));
                place = home.running.CurrentRankIndex();
                // The first visit of a day compares the place with that of the evening before, so
                // it shows what the night has cost. The first day has no such night.
                if (race >= 0 && day > 0 && visit % each.visits == 0) {
                    lost += float(place - before);
                    badNights += place - before > 5;
                }
                home.AddScore(int(points * eager * Globals::Random(0.5f, 1.5f)));
                if (race >= 0) won += float(place - home.running.CurrentRankIndex());
                place = home.running.CurrentRankIndex();
            }
            At(begin.AddDays(4.1));
            if (race < 0) continue;
            rises += home.running.rankLevel > rankLevel;
            prizes += home.past.CurrentRankIndex() <= 10;
            ranks += float(rankLevel + 1);
        }
        auto isBetween = [&](float value, float from, float to, const char* what) {
            EXPECT_TRUE(from <= value && value <= to) << each.visits << " visits: " << what << " " << value;
        };
        isBetween(ranks / counted, each.ranks[0], each.ranks[1], "rank");
        isBetween(rises / counted, 0.2f, 0.42f, "rises");
        isBetween(prizes / counted, 0.15f, 0.45f, "among the first ten");
        isBetween(won / counted / float(4 * each.visits), each.won[0], each.won[1], "places won by a visit");
        // A race of four days has three nights, hence the division by 3.
        isBetween(lost / counted / 3, 0.5f, 3, "places lost in a night");
        isBetween(badNights / counted / 3, 0, 0.15f, "nights that cost more than five");
    }
}

TEST_F(RaceTest, InTheGiftRacePlacesChangeEveryTwoHours) {
    At(thursday);
    GiftRaceManager race;
    race.CheckRefreshScore();
    EXPECT_EQ(race.CurrentRank(), 51);
    race.AddScore(985);
    At(thursday.AddHours(1.9));
    race.CheckRefreshScore();
    // 985 points don't move him yet, because places are worked out only every two hours.
    EXPECT_EQ(race.CurrentRank(), 51);
    At(thursday.AddHours(2));
    race.CheckRefreshScore();
    EXPECT_EQ(race.CurrentRank(), 2) << "before his equal";
    race.OnReceiveScoreReward(31);
    // Built from the saved object, so place and claimed rewards must both have been saved: 31 has
    // been taken, 0 can still be had.
    GiftRaceManager again(race.GetSaveDataObject());
    EXPECT_EQ(again.CurrentRank(), 2);
    EXPECT_EQ(again.Ranking().size(), 51u);
    EXPECT_TRUE(again.CanScoreRewardReceive(0));
    EXPECT_FALSE(again.CanScoreRewardReceive(31));
    again.CheckEventFinished();
    EXPECT_EQ(again.Score(), 0);
}
