// What date the game goes by when the machine's clock is wrong.
#include "game/core/time/MachineClock.h"

#include <gtest/gtest.h>

#include "engine/host/Clock.h"
#include "engine/text/Date.h"
#include "tests/game/DataFolder.h"

// Plays through series of game starts in which the machine shows right and wrong dates, and
// compares the date the game goes by with the wanted one. Check decides at a start between the
// machine's date and the remembered one; Remember stores where the game has got to. The starts of
// a story build on each other, so their order matters.
TEST(MachineClock, IsBelievedUnlessTwoDaysHaveShownMore) {
    struct Start {
        // The first is what the device shows at the start, the second what Date::Now must give
        // after Check.
        Date machine, game;
    };
    const auto day = [](double days) { return Date(2026, 3, 1, 12, 0, 0, Zone::Local).AddDays(days); };
    const Date empty(1999, 1, 1, 0, 0, 0, Zone::Local);
    // In the story of a month behind, the game is at day 1 and two hours when the machine shows
    // day -30 and one hour; at day -28, 47 hours later, it is at day 3 and one hour.
    const struct {
        const char* what;
        std::vector<Start> starts;  // each is played for an hour
    } stories[]{
        {"an empty battery", {{day(0), day(0)}, {day(1), day(1)}, {empty, day(1).AddHours(1)}, {day(4), day(4)}}},
        {"already on the second start", {{day(0), day(0)}, {empty, day(0).AddHours(1)}, {day(0.5), day(0.5)}}},
        {"an empty battery at each start",
         {{day(0), day(0)}, {day(1), day(1)}, {empty, day(1).AddHours(1)}, {empty, day(1).AddHours(2)}}},
        {"an empty battery for days, then set to a wrong month",
         {{day(0), day(0)},
          {day(1), day(1)},
          {empty, day(1).AddHours(1)},
          {empty.AddDays(5), day(6).AddHours(1)},
          {day(-30), day(6).AddHours(2)},
          {day(7), day(7)}}},
        {"a month behind, and on with the machine",
         {{day(0), day(0)},
          {day(1), day(1)},
          {day(-30), day(1).AddHours(1)},
          {day(-28), day(3).AddHours(1)},
          {day(-26.9), day(-26.9)},
          {day(-26), day(-26)}}},
        {"a month ahead for one start", {{day(0), day(0)}, {day(1), day(1)}, {day(31), day(31)}, {day(2), day(2)}}},
        {"a year ahead on two days, then right",
         {{day(365), day(365)}, {day(366), day(366)}, {day(2), day(366).AddHours(1)}, {day(6), day(6)}}},
        {"hours behind, as after a flight", {{day(0), day(0)}, {day(1), day(1)}, {day(0.7), day(0.7)}}},
        {"two months away", {{day(0), day(0)}, {day(1), day(1)}, {day(61), day(61)}}},
    };
    for (const auto& story : stories) {
        DataFolder folder;
        Clock::Drive(0);
        for (const Start& start : story.starts) {
            // Stands for a new process: what the last start left in memory mustn't help this one.
            Preferences::Reload();
            Date::SetNow(start.machine);
            MachineClock::Check();
            EXPECT_EQ(Date::Now().ToText(), start.game.ToText()) << story.what;
            MachineClock::Remember();
            Clock::Drive(3600);
            MachineClock::Remember();
        }
    }
    Clock::Reset();
}
