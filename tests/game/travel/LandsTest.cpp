// Which islands there are, and when they come and go.
#include <gtest/gtest.h>

#include "engine/host/Clock.h"
#include "features/activities/tallies/Consume.h"
#include "game/core/Questions.h"
#include "game/core/time/SyncTime.h"
#include "game/devtools/CheatManager.h"
#include "game/lands/TravelManager.h"
#include "game/save/records/Shares.h"

using enum LandType;

namespace {

double passLeft = 0;  // days of the VIP pass
// The initializers join the answers to both questions before main runs, and the lambdas read
// passLeft at each call. Ten days give 864000 seconds. With a pass, a level's stage is its last
// digit, so "Magic_2" gives 2, while "Magic_1" gives 0, as does every level without a pass.
const bool asksPass[]{
    Questions::VipPassLeft.Join("test", [] { return passLeft * 86400; }),
    Questions::MagicStage.Join(
        "test", [](const std::string& level) { return passLeft > 0 && level != "Magic_1" ? level.back() - '0' : 0; }),
};

// Needs no running level: time is set by hand and TravelManager is asked directly.
class LandsTest : public testing::Test {
protected:
    using Offers = TravelManager::Offers;

    LandsTest() {
        // The destructor's Clock::Reset is the counterpart of this.
        Clock::Drive(0);
        SaveData_ActivityLevel none;
        TravelShares::Load(&none);  // other tests may have left a VIP pass
        TravelManager::Reset();
    }
    // The islands, the clock and passLeft are shared by the tests, so each is put back.
    ~LandsTest() override {
        TravelManager::Reset();
        Clock::Reset();
        passLeft = 0;
    }

    // "04 08:00:00" becomes 8 o'clock on 4 January 2024. The result is dereferenced unchecked, so
    // the text must be a valid time.
    static Date At(const char* time) { return *Date::Parse(std::string("2024-01-") + time); }
    // What stands there then, and what is kept of the last one: "A2 open, A1 stays".
    static std::string On(LandType land, const char* time, const Offers& offers) {
        // The time has to be set before the refresh, which judges the offers by it. Nothing is
        // reset here, so a call goes on from where the last one left the islands.
        Date::SetNow(At(time));
        TravelManager::CheckRefreshAll(offers);
        // The stay before is kept under a land type of its own, which Land::Of names.
        const auto &island = TravelManager::On(land), &past = TravelManager::On(Land::Of(land).past);
        // A level without "open" stands there but hasn't begun or can't be entered yet. With no
        // island the text is empty, or begins with a comma if a past one is kept.
        std::string text = island.level + (island.IsOpen() ? " open" : "");
        if (!past.level.empty()) text += ", " + past.level + (past.Left().ticks > 0 ? " stays" : "");
        return text;
    }
    // A list with a single stay of "A1", for tests in which only its dates matter.
    static Offers Week(LandType land, const char* start, const char* end) {
        Offers offers;
        offers.push_back({land, "A1", At(start), At(end)});
        return offers;
    }
};

TEST_F(LandsTest, ALevelIsOfTheFirstLandThatHasIt) {
    TravelManager::On(ActivityLand_Chain_last).level = "Level_Old";
    // Two lands have the same level, and LandOf must name CurrentActivityLand, not the magic one.
    TravelManager::On(CurrentActivityLand).level = TravelManager::On(ActivityLand_Magic).level = "Level_New";
    // The empty name has to give None although lands without an island have an empty level as
    // well.
    const std::pair<const char*, LandType> cases[]{{"Level_Home", MainLand},
                                                   {"Level_Townland", OceanLand},
                                                   {"Level_HaskIsland", HaskLand},
                                                   {"Level_Old", ActivityLand_Chain_last},
                                                   {"Level_New", CurrentActivityLand},
                                                   {"Level_Other", None},
                                                   {"", None}};
    for (const auto& [level, land] : cases) EXPECT_EQ(TravelManager::LandOf(level), land) << level;
}

TEST_F(LandsTest, EachKindComesAndGoesAtItsTime) {
    // Rows without dates follow the calendar of their kind. The rows for ActivityLand_Server bring
    // their own start and end.
    Offers offers;
    for (auto [land, name] : {std::pair(CurrentActivityLand, "Week_"), std::pair(SpecialActvityLand, "Level_Activity_"),
                              std::pair(ActivityLand_Chain, "Chain_"), std::pair(ActivityLand_Magic, "Magic_")})
        for (int number : {1, 2, 3}) offers.push_back({land, name + std::to_string(number)});
    offers.push_back({ActivityLand_Server, "A1", At("04 00:00:00"), At("11 00:00:00")});
    // A1 ends at the moment A2 starts. That second still belongs to A1, and A2 stands from
    // 00:00:01.
    offers.push_back({ActivityLand_Server, "A2", At("11 00:00:00"), At("18 00:00:00")});

    // The 4th is a Thursday. Rows of a kind follow each other.
    const struct {
        // The weekly island is open from Thursday 08:00:00 to Monday 08:00:00 inclusive. It then
        // stays for about five minutes: still at 08:00:01, no longer at 08:05:02. The first one
        // already stands there before it opens. When the three special islands have had their
        // turn, none follows, as on the 20th.
        LandType land;
        const char *time, *stands;
    } cases[]{
        {CurrentActivityLand, "02 10:00:00", "Week_1"},
        {CurrentActivityLand, "04 07:59:59", "Week_1"},
        {CurrentActivityLand, "04 08:00:00", "Week_1 open"},
        {CurrentActivityLand, "08 08:00:00", "Week_1 open"},
        {CurrentActivityLand, "08 08:00:01", ", Week_1 stays"},
        {CurrentActivityLand, "08 08:05:02", ", Week_1"},
        {CurrentActivityLand, "11 08:00:00", ", Week_1"},
        {CurrentActivityLand, "11 08:00:01", "Week_2 open, Week_1"},
        {CurrentActivityLand, "31 12:00:00", "Week_3, Week_2 stays"},  // a Wednesday; the 25th began the week

        {SpecialActvityLand, "02 23:50:00", "Level_Activity_1 open"},
        {SpecialActvityLand, "06 00:00:00", "Level_Activity_1 open"},
        {SpecialActvityLand, "06 00:00:01", "Level_Activity_2 open, Level_Activity_1"},
        {SpecialActvityLand, "10 00:00:00", "Level_Activity_2 open, Level_Activity_1"},
        {SpecialActvityLand, "10 12:00:00", "Level_Activity_3 open, Level_Activity_2"},
        {SpecialActvityLand, "20 00:00:00", ", Level_Activity_3"},

        {ActivityLand_Server, "03 23:59:59", ""},
        {ActivityLand_Server, "04 00:00:00", "A1 open"},
        {ActivityLand_Server, "11 00:00:00", "A1 open"},
        {ActivityLand_Server, "11 00:00:01", "A2 open, A1 stays"},
        {ActivityLand_Server, "11 00:05:02", "A2 open, A1"},
        {ActivityLand_Server, "18 00:00:01", ", A2 stays"},

        {ActivityLand_Chain, "02 10:00:00", ""},  // the second special island comes first
        {ActivityLand_Chain, "07 10:00:00", ""},
        {ActivityLand_Chain, "12 10:00:00", "Chain_1 open"},
        {ActivityLand_Chain, "16 00:00:00", "Chain_1 open"},
        {ActivityLand_Chain, "16 00:00:01", "Chain_2 open, Chain_1"},

        {ActivityLand_Magic, "02 10:00:00", "Magic_2 open"},  // the pass hasn't got the first
        {ActivityLand_Magic, "06 00:00:00", "Magic_2 open"},
        {ActivityLand_Magic, "06 00:00:01", "Magic_3 open, Magic_2"},
    };
    LandType land = None;
    for (const auto& each : cases) {
        // The islands are reset only when the kind changes, because within a kind each row builds
        // on the state left by the one before.
        if (std::exchange(land, each.land) != each.land) TravelManager::Reset();
        // Magic islands stand only while a pass lasts, so the other kinds are tried without one.
        passLeft = each.land == ActivityLand_Magic ? 10 : 0;
        EXPECT_EQ(On(each.land, each.time, offers), each.stands) << ToText(each.land) << " " << each.time;
    }
    // Goes on from the last magic row, where Magic_3 was open. Without the pass it becomes the
    // past island at once and doesn't stay for the minutes that others get.
    passLeft = 0;
    EXPECT_EQ(On(ActivityLand_Magic, "06 10:00:00", offers), ", Magic_3") << "it goes with the pass";
}

TEST_F(LandsTest, DevelopersOpenIslandsOutOfTheirTime) {
    const Offers week = Week(ActivityLand_Server, "04 00:00:00", "11 00:00:00");
    // Both switches are needed for the island to ignore its dates: it opens two days before its
    // start and is still open two days after its end.
    CheatManager::isDeveloper = CheatManager::skipTravelCheck = true;
    EXPECT_EQ(On(ActivityLand_Server, "02 00:00:00", week), "A1 open");
    EXPECT_EQ(On(ActivityLand_Server, "13 00:00:00", week), "A1 open");
    // This switch wins over the one that skips the dates.
    CheatManager::closeActivityLand = true;
    EXPECT_FALSE(TravelManager::IsReachable(ActivityLand_Server));
    CheatManager::closeActivityLand = false;
    CheatManager::isDeveloper = false;  // a player's game takes no notice of the switch
    // The next refresh goes by the dates again and ends the island, although skipTravelCheck is
    // still set.
    EXPECT_EQ(On(ActivityLand_Server, "13 00:00:01", week), ", A1 stays");
    // The switches are static and the fixture doesn't touch them, so they are put back by hand.
    CheatManager::skipTravelCheck = false;
}

TEST_F(LandsTest, WhatThePublisherTellsDecidesAboutIslandsByDownload) {
    const Offers week = Week(ActivityLand_Server, "04 00:00:00", "11 00:00:00");
    Offers noList, without = Week(ActivityLand_Server, "04 00:00:00", "11 00:00:00"), missing = week;
    // This list is empty too. With hasList false that means nothing is known, so an open island
    // isn't taken away.
    noList.hasList = false;
    // A list that is there but lacks A1 ends it at once, on the 5th, though it was to last until
    // the 11th.
    without.front().level = "A2";
    // Missing files don't close an island that is open already.
    missing.front().isHere = false;
    const struct {
        const char* what;
        // Rows may bind this to a temporary list; it then lives as long as the array, so the loop
        // can use it.
        const Offers& then;
        const char *time, *stands;
    } cases[]{
        {"no list", noList, "05 00:00:00", "A1 open"},
        {"it isn't in the list", without, "05 00:00:00", "A2 open, A1"},
        {"its files aren't here", missing, "05 00:00:00", "A1 open"},
        {"the next stay is announced", Week(ActivityLand_Server, "25 00:00:00", "31 00:00:00"), "12 00:00:00",
         ", A1 stays"},
        {"the next stay has begun", Week(ActivityLand_Server, "25 00:00:00", "31 00:00:00"), "26 00:00:00",
         "A1 open, A1 stays"},
    };
    for (const auto& each : cases) {
        TravelManager::Reset();
        // Each row starts from A1 open under the same list, so what follows comes from the second
        // list alone.
        EXPECT_EQ(On(ActivityLand_Server, "04 12:00:00", week), "A1 open");
        EXPECT_EQ(On(ActivityLand_Server, each.time, each.then), each.stands) << each.what;
    }
}

// What was open stands there again, however far the clock has gone astray.
TEST_F(LandsTest, AClockThatWasAheadTakesNothingAway) {
    // Only CurrentActivityLand has a second level without dates, "B". The special land has just
    // one, so it must give that one back after it was used up.
    Offers offers;
    for (LandType land : {CurrentActivityLand, SpecialActvityLand}) offers.push_back({land, "A" + ToText(land)});
    offers.push_back({CurrentActivityLand, "B"});
    offers.push_back({ActivityLand_Server, "A1", At("04 00:00:00"), At("11 00:00:00")});
    offers.push_back({ActivityLand_Server, "A2", At("11 00:00:00"), At("18 00:00:00")});
    const struct {
        // "first" is when the island is first seen, "ahead" what the wrong clock shows, and "back"
        // the time after it is put right. Where the first two are equal, the game has known
        // nothing but the wrong time.
        LandType land;
        const char *first, *ahead, *back, *stands;
    } cases[]{
        {SpecialActvityLand, "05 12:00:00", "10 12:00:00", "06 12:00:00", "ASpecialActvityLand open"},
        {SpecialActvityLand, "30 12:00:00", "30 12:00:00", "02 12:00:00", "ASpecialActvityLand open"},
        {CurrentActivityLand, "05 12:00:00", "09 12:00:00", "06 12:00:00", "ACurrentActivityLand open"},
        {CurrentActivityLand, "05 12:00:00", "19 12:00:00", "06 12:00:00", "ACurrentActivityLand open"},
        {ActivityLand_Server, "05 12:00:00", "12 12:00:00", "05 13:00:00", "A1 open"},
        {ActivityLand_Server, "12 12:00:00", "12 12:00:00", "05 13:00:00", "A1 open"},
    };
    for (const auto& each : cases) {
        TravelManager::Reset();
        On(each.land, each.first, offers);
        On(each.land, each.ahead, offers);
        SaveData_ActivityLevel saved;
        TravelShares::Save(saved);
        // Passing through the record and a reset shows that what is needed to go back is saved,
        // not just held in memory.
        TravelManager::Reset();
        TravelShares::Load(&saved);
        EXPECT_EQ(On(each.land, each.back, offers), each.stands) << each.first << ", " << each.ahead;
    }
}

TEST_F(LandsTest, OnlyWhoIsThereAtTheEndWaitsForTheNext) {
    Offers offers;
    offers.push_back({ActivityLand_Server, "A1", At("04 00:00:00"), At("11 00:00:00")});
    offers.push_back({ActivityLand_Server, "A2", At("11 00:00:00"), At("18 00:00:00")});
    // Noticed one second after the end, the next island can't be reached for five minutes: not at
    // 00:05:00, but at 00:05:02. Noticed a day later, when nobody was there at the end, it can be
    // reached at once.
    const struct {
        const char *noticed, *then;
        bool isReachable;
    } cases[]{{"11 00:00:01", "11 00:00:01", false},
              {"11 00:00:01", "11 00:05:00", false},
              {"11 00:00:01", "11 00:05:02", true},
              {"12 20:00:00", "12 20:00:00", true}};
    for (const auto& each : cases) {
        TravelManager::Reset();
        // A1 has to be open first, or there would be no end to notice.
        On(ActivityLand_Server, "10 20:00:00", offers);
        On(ActivityLand_Server, each.noticed, offers);
        On(ActivityLand_Server, each.then, offers);
        EXPECT_EQ(TravelManager::IsReachable(ActivityLand_Server), each.isReachable) << each.then;
    }
}

TEST_F(LandsTest, SpendingIsKeptWithIt) {
    Consume::pay.activityId = 4;
    Consume::pay.track.totalExp = 30;
    SaveData_ActivityLevel saved;
    TravelShares::Save(saved);
    // Cleared between saving and loading, so the 4 and the 30 can only come from the record.
    Consume::pay.OnClear();
    TravelShares::Load(&saved);
    EXPECT_EQ(Consume::pay.activityId, 4);
    EXPECT_EQ(Consume::pay.track.totalExp, 30);
    // The tally is static and would reach the next test.
    Consume::pay.OnClear();
}

TEST_F(LandsTest, TheScheduleIsKeptAcrossTimeZones) {
    const Offers week = Week(ActivityLand_Server, "04 00:00:00", "11 00:00:00");
    On(ActivityLand_Server, "04 12:00:00", week);
    // Set directly, since no special island is offered here that could be used up.
    TravelManager::On(SpecialActvityLand).used = {"Level_Activity_2"};
    SaveData_ActivityLevel saved;
    TravelShares::Save(saved);
    // Copied into a string, because the pointer from getenv may become invalid once setenv is
    // called.
    const std::string before = getenv("TZ") ? getenv("TZ") : "";
    for (const char* zone : {"Asia/Tokyo", "America/Los_Angeles"}) {
        setenv("TZ", zone, 1);
        // Makes the C library take over the new TZ.
        tzset();
        TravelManager::Reset();
        TravelShares::Load(&saved);
        // In January the two zones are 17 hours apart. A stay whose saved times moved with the
        // zone could miss this hour.
        EXPECT_EQ(On(ActivityLand_Server, "04 12:00:00", week), "A1 open") << zone;
        EXPECT_EQ(TravelManager::On(SpecialActvityLand).used, std::vector<std::string>{"Level_Activity_2"});
    }
    // An empty text stands for a variable that wasn't set, so it is removed again.
    before.empty() ? unsetenv("TZ") : setenv("TZ", before.c_str(), 1);
    tzset();
}

}  // namespace
