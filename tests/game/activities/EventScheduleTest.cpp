// A saved event against what the publisher offers now.
#include "features/activities/schedule/MainlandActivityManager.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/time/SyncTime.h"
#include "publisher/Rounds.h"
#include "tests/game/objects/IslandTest.h"

// Follows one shared event while offers, clock and board change around it, and checks when it
// begins, ends, waits or gives way. Two events, 901 and 902, are registered in the tables, and
// what their type does at its beginning and end is replaced by two counters. Look passes a list of
// offers straight to CheckRefresh, while some tests go through Enter, which also heeds a full
// board. The replaced type and the clock outlive a test, so the destructor puts both back.
class EventScheduleTest : public IslandTest {
protected:
    EventScheduleTest() {
        AddTable(
            "_Data_Test_Menu",
            {{{"MainActivityName", "MainActivity_901"}, {"MainActivityID", "901"}, {"MainActivityType", "ShipTycoon"}},
             {{"MainActivityName", "MainActivity_902"},
              {"MainActivityID", "902"},
              {"MainActivityType", "ShipTycoon"}}});
        AddTable("_Data_Test_Info", {{{"EventName", "MainActivity_901"}, {"LoadDataName", "None"}},
                                     {{"EventName", "MainActivity_902"}, {"LoadDataName", "None"}}});
        MainlandActivityManager::LoadMainActivityMenuData("_Data_Test_Menu");
        MainlandActivityManager::LoadInfo("_Data_Test_Info");
        // The counters are static and would otherwise carry over from the test before.
        begun = ended = 0;
        Game::CurrentLevel()->curLevel = 10;
    }
    ~EventScheduleTest() override {
        MainlandActivityManager::m_RecordActivityName.reset();
        Date::SetNow(first);
        kind = ship;
    }
    void SetDay(double day) { Date::SetNow(first.AddDays(day)); }
    // Days count from the day on which the test began, not from the clock, so Week(901, 1) is the
    // same offer before and after SetDay(1).
    MainlandActivityManager::Offer Week(int number, int from) {
        return {fmt::format("MainActivity_{}", number), today.AddDays(from), today.AddDays(from + 7)};
    }
    using Offers = MainlandActivityManager::Offers;
    static Offers Of(const std::vector<MainlandActivityManager::Offer>& offers) {
        Offers all;
        all.assign(offers.begin(), offers.end());
        return all;
    }
    // Without hasList the answer brought no list, which is not the same as a list that lacks the
    // event.
    static void Look(const std::vector<MainlandActivityManager::Offer>& offers, bool hasList = true) {
        Offers all = Of(offers);
        all.hasList = hasList;
        MainlandActivityManager::CheckRefresh(all);
    }
    // What a level that was reached owes.
    static void Owe() {
        // One level at 1 and a total of 1: reached, and owed until received[0] is set.
        event.track.levels = {{.at = 1, .normalItems = {{RewardDataType::Currency, 3, "", 5}}}};
        event.track.totalExp = 1;
    }
    static inline int begun, ended;
    // In place of what the ship does.
    ActivityKind& kind = const_cast<ActivityKind&>(*ActivityKind::Of(MainActivityType::ShipTycoon));
    // Installs the counters and keeps the old entry in one step, so kind has to be declared before
    // ship. The begin returns true, which lets the event count as begun.
    const ActivityKind ship = std::exchange(kind, {.begin = [] { return ++begun > 0; }, .end = [] { ++ended; }});
    static inline LimitedEvent& event = MainlandActivityManager::eventMgr;
    // The reset must come before the time is read, hence the comma; today is declared after first
    // and so sees the reset clock too.
    const Date first = (SyncTime::Reset(), Date::Now()), today = TvDate::Now().Midnight();
};

TEST_F(EventScheduleTest, OnlyAListThatLacksItClearsAnEvent) {
    Look({Week(901, -3), Week(902, -3)});
    EXPECT_EQ(event.name, "MainActivity_901") << "the first counts";
    EXPECT_EQ(begun, 1);
    // No list came, so nothing is known about 901 and it must stay.
    Look({}, false);
    Look({Week(902, -3), Week(901, -3)});
    EXPECT_EQ(event.name, "MainActivity_901") << "one that has begun stays";
    errors = 1;
    // The list lacks 901, so it goes, though 902 doesn't follow in the same look: the name is
    // empty until the next one.
    Look({Week(902, -3)});
    EXPECT_EQ(event.name, "");
    EXPECT_EQ(ended, 1) << "nobody of it is left on the board";
    Look({Week(902, -3)});
    EXPECT_EQ(event.name, "MainActivity_902");
}

TEST_F(EventScheduleTest, TheNextWaitsUntilTheLastIsPaid) {
    Look({Week(901, -6)});
    Owe();
    // The current run lasts until day 1 and this is day 0, so the later start of the same name
    // must not end it yet.
    Look({Week(901, 1)});
    EXPECT_FALSE(event.isOver) << "the next is only announced";
    // It comes again, though nobody has looked in meanwhile.
    SetDay(1);
    Look({Week(901, 1)});
    EXPECT_EQ(ended, 1);
    EXPECT_TRUE(event.isOver);
    // Both runs share a name, so the start tells them apart: the old one is still held, ended but
    // unpaid.
    EXPECT_EQ(event.start, today.AddDays(-6));
    Look({Week(901, 1)});
    EXPECT_EQ(begun, 1);
    // This marks the level as paid, the last thing that held the next run back. The old run ended
    // when it became over, so ended stays at 1.
    event.track.received[0] = 1;
    Look({Week(901, 1)});
    EXPECT_EQ(event.start, today.AddDays(1));
    EXPECT_FALSE(event.isOver);
    EXPECT_EQ(event.track.totalExp, 0);
    EXPECT_EQ(begun, 2);
    EXPECT_EQ(ended, 1);
    // The clock was ahead: it goes on, and pays nothing twice.
    SetDay(0);
    event.OnClear();
    // The first run is offered again. Its own point and its mark must come back, not the empty
    // track of the second run.
    Look({Week(901, -6)});
    EXPECT_EQ(event.start, today.AddDays(-6));
    EXPECT_EQ(event.track.totalExp, 1);
    EXPECT_EQ(event.track.received[0], 1u);
}

TEST_F(EventScheduleTest, AWrongClockCostsNothing) {
    Look({Week(901, 0)});
    // Positive numbers set the clock back, negative ones ahead, from a day to several years.
    for (int daysBack : {1, 14, 400, 2000, -30, -400, -800, -1200, -1600, -2000, -2400}) {
        // The total changes from round to round, so what was kept in the round before can't pass
        // for this one.
        event.track.totalExp = std::abs(daysBack);
        event.curStage = 102;
        SetDay(-daysBack);
        // Seen from the wrong date, 902 is running and the run of 901 is over. A clock that is one
        // day back leaves 901 in place; larger jumps let 902 take over.
        Look({Week(902, -daysBack - 1), Week(901, -daysBack - 14)});
        EXPECT_EQ(event.name, daysBack == 1 ? "MainActivity_901" : "MainActivity_902");
        SetDay(0);
        // With the date right again 901 is the one that runs, and must return with its points and
        // its stage.
        Look({Week(902, 7), Week(901, 0)});
        EXPECT_TRUE(event.IsInEventTime() && event.track.totalExp == std::abs(daysBack) && event.curStage == 102)
            << daysBack;
    }
}

TEST_F(EventScheduleTest, WhatCameTooEarlyMakesRoomAndComesAgain) {
    SetDay(14);
    Look({Week(901, 14)});
    SetDay(0);
    Look({Week(901, 14)});
    EXPECT_EQ(event.name, "MainActivity_901") << "nothing else could run";
    // 902 can run today, so 901, which came two weeks early, has to make room.
    Look({Week(902, 0), Week(901, 14)});
    EXPECT_EQ(event.name, "MainActivity_902");
    SetDay(14);
    Look({Week(902, 0), Week(901, 14)});
    EXPECT_EQ(event.name, "MainActivity_901");
    // 901 early, 902, and 901 in its own time: the early start doesn't keep the real one from
    // beginning.
    EXPECT_EQ(begun, 3);
}

TEST_F(EventScheduleTest, ASmallOrFullIslandWaits) {
    // This event needs level 10. At 9 it may be named but neither triggers nor runs.
    Game::CurrentLevel()->curLevel = 9;
    Look({Week(901, -3)});
    EXPECT_FALSE(event.IsTriggle() || event.IsInEventTime());
    Game::CurrentLevel()->curLevel = 10;
    FillBoard(1);
    MainlandActivityManager::Enter(Of({Week(901, -3)}));
    EXPECT_EQ(begun, 0);
    // With the board nearly full Enter begins nothing; one wall less is enough. The frames let the
    // wall be gone before the next try.
    DrawnObject::ObjectsOf(MatchObjectDefinition::Find("Test_Wall")).front()->DestroyDrawnObject();
    Frames(2);
    MainlandActivityManager::Enter(Of({Week(901, -3)}));
    EXPECT_TRUE(event.IsInEventTime());
}

TEST_F(EventScheduleTest, WhatANewPlayerMissedDoesNotBarTheNext) {
    Game::CurrentLevel()->curLevel = 5;
    Look({Week(901, -6)});
    EXPECT_EQ(event.name, "MainActivity_901");
    event.activityDefinition = nullptr;  // he starts again, and its group isn't loaded any more
    Look({Week(901, -6), Week(902, 1)});
    EXPECT_EQ(event.name, "MainActivity_901");
    SetDay(2);
    Game::CurrentLevel()->curLevel = 10;
    // The missed run of 901 ended on day 1 and the next is weeks away, so 902 takes over. As 901
    // never began, begun is 1.
    Look({Week(901, 22), Week(902, 1)});
    EXPECT_EQ(event.name, "MainActivity_902");
    EXPECT_EQ(begun, 1);
}

// Two months of daily visits, with a week and a month away: each time an event runs, and what was earned is paid once.
TEST_F(EventScheduleTest, SomethingAlwaysRunsAndAllIsPaid) {
    auto offers = [] {
        std::vector<MainlandActivityManager::Offer> all;
        for (auto [name, start] : {std::pair("MainActivity_901", "2024-01-01"), {"MainActivity_902", "2024-01-08"}}) {
            // Each event lasts 7 days of every 14, and the two start a week apart, so one of them
            // covers any given day.
            Round round = *Round::Of({{"start_time", start}, {"days", 7}, {"every", 14}}, 3);
            all.push_back({name, round.start, round.end});
        }
        return Of(all);
    };
    int earned = 0, paid = 0, rounds = 0;
    double day = 0;
    for (int visit = 0; visit < 60; ++visit) {
        // Visits 20 and 40 come after a week and after 31 days, the others a day apart, so the 60
        // visits span 96 days.
        day += visit == 20 ? 7 : visit == 40 ? 31 : 1;
        Date::SetNow(first.AddDays(day));
        MainlandActivityManager::Enter(offers());
        // An event that is over still owes its points. They are booked as paid and the track is
        // emptied, and only then can another look bring the next event.
        if (event.isOver) {
            paid += event.track.totalExp;
            event.track.Clear();
            MainlandActivityManager::CheckRefresh(offers());
        }
        ASSERT_TRUE(event.IsInEventTime()) << "day " << day;
        // Each visit adds a point further down, so a total of 0 here means that a new run has just
        // begun.
        rounds += event.track.totalExp == 0;
        // The level at 1 makes a run owe something from its first visit on, so that its end can't
        // pass unnoticed.
        event.track.levels = {{.at = 1, .normalItems = {{RewardDataType::Currency, 3, "", 5}}}};
        event.track.AddExp(1);
        ++earned;
    }
    // The last run is still going: its points are not paid yet, and it has begun but not ended.
    EXPECT_EQ(paid + event.track.totalExp, earned);
    EXPECT_EQ(begun, rounds);
    EXPECT_EQ(ended, rounds - 1);
}
