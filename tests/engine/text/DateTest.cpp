/*
 * Checks calendar arithmetic, spans, time zones, file times, parsing and the current time of Date.
 * The zone tests set the process-wide TZ variable through the fixture, which puts it back
 * afterwards together with the clock. Many cases go out and back again, from a moment to a local
 * reading, file time or text and back to UTC, because the moment has to survive even where the
 * reading is ambiguous.
 */
#include "engine/text/Date.h"

#include <gtest/gtest.h>
#include <time.h>

#include "engine/host/Clock.h"

namespace {

// Runs in a chosen time zone.
class DateTest : public testing::Test {
protected:
    // tzset makes the C library read TZ again. Without it the conversions could go on using the
    // zone before.
    void In(const char* zone) {
        setenv("TZ", zone, 1);
        tzset();
    }
    void TearDown() override {
        unsetenv("TZ");
        tzset();
        Clock::Reset();
    }
};

TEST_F(DateTest, ReadsTheCalendar) {
    Date date(2024, 2, 29, 23, 5, 9);
    EXPECT_EQ(date.ToText(), "2024-02-29 23:05:09");
    EXPECT_EQ(date.DayOfWeek(), Weekday::Thursday);
    // One day after the leap day is 1 March at 23:05:09, and Midnight drops the time of day.
    EXPECT_EQ(date.AddDays(1).Midnight(), Date(2024, 3, 1));
    EXPECT_EQ(Date(), Date(1, 1, 1));
    EXPECT_EQ(Date().DayOfWeek(), Weekday::Monday);
    EXPECT_EQ(Date() - TimeSpan::FromDays(1), Date());  // nothing lies before it
}

TEST_F(DateTest, SpansHavePartsAndTotals) {
    TimeSpan span = Date(2024, 1, 3, 5, 30) - Date(2024, 1, 1);
    EXPECT_EQ(span.Days(), 2);
    EXPECT_EQ(span.Hours(), 5);
    EXPECT_EQ(span.Minutes(), 30);
    // Parts and totals differ: 2 days, 5 hours and 30 minutes have an Hours part of 5 but 2 * 24 +
    // 5.5 = 53.5 hours in all.
    EXPECT_DOUBLE_EQ(span.TotalHours(), 53.5);
    EXPECT_EQ((-span).Hours(), -5);
    // Seconds are rounded to whole milliseconds of 10'000 ticks, halves away from zero. Half a
    // millisecond becomes 10'000 ticks, 0.4 of one becomes none.
    EXPECT_EQ(TimeSpan::FromSeconds(0.0005).ticks, 10'000);
    EXPECT_EQ(TimeSpan::FromSeconds(-0.0005).ticks, -10'000);
    EXPECT_EQ(TimeSpan::FromSeconds(0.0004).ticks, 0);
}

TEST_F(DateTest, UnixSecondsRoundHalvesToEven) {
    Date start = Date::FromUnixSeconds(0);
    EXPECT_EQ(start, Date(1970, 1, 1));
    struct {
        double seconds;
        int64_t unix;
    } cases[] = {{0.5, 0}, {1.5, 2}, {2.5, 2}, {2.501, 3}, {-0.5, 0}, {-1.5, -2}};
    for (auto [seconds, unix] : cases) EXPECT_EQ(start.AddSeconds(seconds).ToUnixSeconds(), unix) << seconds;
}

TEST_F(DateTest, LocalReadingsUseTheOffsetOfTheirOwnDate) {
    In("Europe/Berlin");
    Date winter(2024, 1, 15, 12, 0, 0, Zone::Utc), summer(2024, 7, 15, 12, 0, 0, Zone::Utc);
    EXPECT_EQ(winter.ToLocal().Hour(), 13);
    EXPECT_EQ(summer.ToLocal().Hour(), 14);
    // Calendar steps keep the hour, whatever summer time does to the moment.
    Date morning(2024, 3, 30, 8, 0, 0, Zone::Local);
    EXPECT_EQ(morning.AddDays(1).Hour(), 8);
    // The clocks in Berlin went forward on 31 March 2024, so from 8 to 8 is 23 hours.
    EXPECT_EQ(morning.AddDays(1).ToUtc() - morning.ToUtc(), TimeSpan::FromHours(23));
    // The hour that comes twice in October, and the one that never comes in March.
    for (int hour : {0, 1}) {
        Date utc(2024, 10, 27, hour, 30, 0, Zone::Utc);
        EXPECT_EQ(utc.ToLocal().Hour(), 2);
        // 0:30 and 1:30 UTC both read 2:30 in Berlin. Getting each back means that a local date
        // also knows which of the two it was, and that a file time carries this on.
        EXPECT_EQ(utc.ToLocal().ToUtc(), utc);
        EXPECT_EQ(Date::FromFileTime(utc.ToLocal().ToFileTime()).ToUtc(), utc);
    }
    // Built from the bare reading, nothing tells the two apart, and winter time (+1) is taken:
    // 2:30 becomes 1:30 UTC. The reading skipped in March is treated alike.
    EXPECT_EQ(Date(2024, 10, 27, 2, 30, 0, Zone::Local).ToUtc().Hour(), 1);
    EXPECT_EQ(Date(2024, 3, 31, 2, 30, 0, Zone::Local).ToUtc().Hour(), 1);
}

// "No date" travels through saves as a file time and must come back as the same moment.
TEST_F(DateTest, FileTimesKeepTheMoment) {
    for (const char* zone : {"UTC", "Asia/Shanghai", "America/New_York"}) {
        In(zone);
        Date none = Date::FromUnixSeconds(0);
        // File times count steps of 100 nanoseconds from 1601, so the start of 1970 is this large
        // number and not zero.
        EXPECT_EQ(none.ToFileTime(), 116'444'736'000'000'000);
        EXPECT_EQ(Date::FromFileTime(none.ToFileTime()).ToUtc(), none) << zone;
        EXPECT_EQ(Date::FromFileTimeUtc(0), Date(1601, 1, 1));
        // The last digits are no round millisecond, so a conversion that lost single ticks would
        // show.
        Date local = Date::FromFileTime(133'500'000'123'456'789);
        EXPECT_EQ(local.ToFileTimeUtc(), 133'500'000'123'456'789) << zone;
    }
}

TEST_F(DateTest, TextsReadBack) {
    In("Asia/Shanghai");
    Date local(2024, 3, 7, 8, 0, 0, Zone::Local);
    EXPECT_EQ(local.ToIsoText(), "2024-03-07T08:00:00+08:00");
    Date utc = local.ToUtc() + TimeSpan{5'000'000};
    EXPECT_EQ(utc.ToIsoText(), "2024-03-07T00:00:00.5Z");
    for (Date date : {local, utc, Date()})
        for (const std::string& text : {date.ToText(), date.ToIsoText()}) {
            // Compared in UTC, since a text may come back in another zone than the date it was
            // written from.
            EXPECT_EQ(Date::Parse(text).value().ToUtc(), date.ToUtc()) << text;
        }
    EXPECT_EQ(Date::Parse("2023-1-1"), Date(2023, 1, 1));
    EXPECT_EQ(Date::Parse(" 1970/01/01 00:00:00 "), Date(1970, 1, 1));
    // 02:00 at +02:00 is midnight UTC, which is 08:00 in Shanghai.
    EXPECT_EQ(Date::Parse("2024-03-07T02:00:00+02:00"), local);
    // Among these are a day that doesn't exist, an hour out of range, a valid date with words
    // behind it and a year alone. Each must give no value rather than a near guess.
    for (const char* wrong : {"", "soon", "2024-02-30", "2024-01-01 25:00", "2024-01-01 10:00:00 later", "2024"})
        EXPECT_FALSE(Date::Parse(wrong)) << wrong;
}

TEST_F(DateTest, TheDrivenClockMovesTheDate) {
    Clock::Drive(0);
    // Ties this date to clock reading 0, so a reading of 90.5 is one minute and 30.5 seconds
    // later.
    Date::SetNow(Date(2024, 1, 1, 0, 0, 0, Zone::Utc));
    Clock::Drive(90.5);
    EXPECT_EQ(Date::UtcNow().ToText(), "2024-01-01 00:01:30.5Z");
    EXPECT_EQ(Date::Now().ToUtc(), Date::UtcNow());
}

}  // namespace
