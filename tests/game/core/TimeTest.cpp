// The clock that the server sets, countdowns and their texts.
#include <gtest/gtest.h>

#include "engine/host/Clock.h"
#include "game/core/ExtensionUtils.h"
#include "game/core/time/SyncTime.h"
#include "game/core/time/TimeStamp.h"
#include "game/core/time/Timer.h"
#include "game/devtools/CheatManager.h"
#include "game/save/records/SmallRecords.h"

// Checks the synced clock, the countdowns built on it and their texts. SetUp holds the clock at a
// known noon, and Clock::Drive then moves it by a span, so the spans within a test add up.
// TearDown resets the synced time too, which is static and would shift later tests. The Timer and
// Countdown tests drive no clock: time is passed to them as numbers.
class TimeTest : public testing::Test {
protected:
    static constexpr int64_t noon = 1'720'008'000;  // 2024-07-03 12:00 UTC
    void SetUp() override {
        Clock::Drive(0);
        Date::SetNow(Date::FromUnixSeconds(noon));
    }
    void TearDown() override {
        SyncTime::Reset();
        Clock::Reset();
        Scene::Reset();
    }
};

TEST_F(TimeTest, TheServerSetsTheClock) {
    EXPECT_EQ(SyncTime::TotalSecondsUTC(), noon);
    CheatManager::Instance()->useServerTime = false;
    SyncTime::Sync(5000);
    EXPECT_EQ(SyncTime::TotalSecondsUTC(), noon);

    CheatManager::Instance()->useServerTime = true;
    Clock::Drive(12.5);
    SyncTime::Sync(noon + 7200);
    Clock::Drive(8);
    Date::SetNow(Date::FromUnixSeconds(1));  // no matter now
    // Seconds are counted from the moment of the sync: 7200 plus the 8 driven since; the 12.5
    // before it don't count.
    EXPECT_EQ(SyncTime::TotalSecondsUTC(), noon + 7208);
    EXPECT_EQ(SyncTime::TotalSeconds(), noon + 7208);

    CheatManager::Instance()->UseEastTime = true;
    SyncTime::Sync(noon);
    EXPECT_EQ(SyncTime::Now().Hour(), 20);
    EXPECT_EQ(SyncTime::UtcNow().Hour(), 12);
}

// A zone whose offset today isn't that of 1970.
TEST_F(TimeTest, LocalTimeHasTodaysOffset) {
    setenv("TZ", "Europe/Lisbon", 1);
    tzset();
    SyncTime::Sync(noon);
    EXPECT_EQ(SyncTime::Now().Hour(), 13);
    // 180 days later it is 30 December, without summer time, so the offset is 0 instead of one
    // hour.
    SyncTime::Sync(noon + 180 * 86400);
    EXPECT_EQ(SyncTime::Now().Hour(), 12);
    // The zone holds for the whole process, so it must be undone here.
    unsetenv("TZ");
    tzset();
}

TEST_F(TimeTest, StampsCountDownAndRepeat) {
    TimeStamp stamp(10);
    EXPECT_EQ(stamp.SecondsLeft(), 10);
    EXPECT_TRUE(stamp.Going() && !stamp.Done() && !stamp.HappenedWithin_Hours(1));
    EXPECT_EQ(stamp.Appointment_GetElapsedCycles(60, false), 0);
    Clock::Drive(10);
    EXPECT_TRUE(stamp.Done() && !stamp.Going() && stamp.HappenedWithin_Hours(1));
    EXPECT_EQ(stamp.Appointment_GetElapsedCycles(60, false), 1);
    Clock::Drive(130);
    // 130 seconds past its end are two full cycles of 60 and the one begun, so 3. The true moves
    // the stamp on by 180 seconds, which leaves 50.
    EXPECT_EQ(stamp.Appointment_GetElapsedCycles(60, true), 3);
    EXPECT_EQ(stamp.SecondsLeft(), 50);
    // Centuries don't turn into the opposite.
    Clock::Drive(5e9);
    EXPECT_LT(stamp.SecondsLeft(), 0);
}

TEST_F(TimeTest, ClocksRestartOrKeepTheirCycle) {
    TvClock clock(90), cycle = clock;
    EXPECT_EQ(clock.GetRemaining(), 90);
    Clock::Drive(200);
    EXPECT_TRUE(clock.IsDue());
    EXPECT_EQ(clock.GetCyclesElapsed(), 2);
    clock.Reset();
    cycle.ResetCycleSensitive();
    EXPECT_EQ(clock.GetRemaining(), 90);
    // The third cycle of 90 ends at 270, so 70 are left at 200; a plain Reset starts anew from
    // now.
    EXPECT_EQ(cycle.GetRemaining(), 70);
}

TEST(Timer, CountsDownWithinItsLength) {
    Timer timer(5);
    timer.Update(2);
    timer.UpdateWithClamp(4, true);
    EXPECT_EQ(timer.TimeLeft(), 0);
    timer.UpdateWithClamp(-10, true);
    EXPECT_EQ(timer.TimeLeft(), 5);
    timer.SetOriginalTime(2);
    EXPECT_EQ(timer.TimeLeft(), 2);
    Timer ranged(RangeF(20, 21));
    ranged.Set(1);
    Timer restored(ranged.GetSaveDataObject());
    restored.Reset();
    // The range is saved along with the 1 second left, or Reset couldn't get back to 20.
    EXPECT_GE(restored.TimeLeft(), 20);
}

TEST(Countdown, Texts) {
    struct {
        int seconds;
        const char *digits, *three, *two, *one;
    } cases[] = {{0, "00:00", "0s", "0s", "0s"},
                 {59, "00:59", "59s", "59s", "59s"},
                 {125, "02:05", "2m 5s", "2m 5s", "3m"},
                 {3600, "01:00:00", "1h 0m 0s", "1h 1m", "2h"},
                 {3725, "01:02:05", "1h 2m 5s", "1h 3m", "2h"},
                 {360000, "100:00:00", "100h 0m 0s", "100h 1m", "101h"}};
    CountdownUnits units{"h", "m", "s"};
    for (const auto& [seconds, digits, three, two, one] : cases) {
        EXPECT_EQ(ExtensionUtils::ParseTimer(seconds), digits);
        EXPECT_EQ(CountdownText(seconds, false, 3, units, " "), three);
        // With fewer units the last one shown is raised by one where smaller ones are cut off,
        // even if those are zero: 3600 gives 1h 1m. A minus sign is ignored.
        EXPECT_EQ(CountdownText(-seconds, false, 2, units, " "), two);
        EXPECT_EQ(CountdownText(seconds, false, 1, units, " "), one);
    }
    EXPECT_EQ(CountdownText(65, true, 3, units, " "), "01m 05s");
    EXPECT_EQ(Timer(90061).GetDisplayStringByChar(), "01:01:01:01");
    EXPECT_EQ(Timer(3725).GetDisplayStringByChar(), "01:02:05");

    // One per full minute up to ten, at least 1, then one per two minutes: 3600 gives 10 + 3000 /
    // 120 = 35.
    struct {
        int seconds, cost;
    } costs[] = {{0, 1}, {119, 1}, {120, 2}, {600, 10}, {719, 10}, {720, 11}, {3600, 35}};
    for (auto [seconds, cost] : costs) EXPECT_EQ(ExtensionUtils::GetCostByTime(seconds), cost) << seconds;
}
