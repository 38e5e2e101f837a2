// Dates and the lengths of time between them, in steps of 100 nanoseconds.
//
// A date is a reading of the calendar and the clock, together with whose: UTC's, the machine's local one, or nobody's
// in particular. Sums, differences and comparisons work on the reading alone, so that "today at 08:00, a week later" is
// 08:00 again whatever summer time does; bring two dates to UTC first to compare moments.
#pragma once

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "engine/scene/Enumeration.h"

ENUMERATION(Zone, Unspecified = 0, Utc = 1, Local = 2)
ENUMERATION(Weekday, Sunday = 0, Monday, Tuesday, Wednesday, Thursday, Friday, Saturday)

struct TimeSpan {
    int64_t ticks = 0;

    static constexpr int64_t second = 10'000'000, minute = 60 * second, hour = 60 * minute, day = 24 * hour;

    // Fractions count to the millisecond, halves away from zero.
    static TimeSpan FromDays(double days) { return FromSeconds(days * 86400); }
    static TimeSpan FromHours(double hours) { return FromSeconds(hours * 3600); }
    static TimeSpan FromMinutes(double minutes) { return FromSeconds(minutes * 60); }
    static TimeSpan FromSeconds(double seconds);

    // The whole length in one unit.
    constexpr double TotalDays() const { return double(ticks) / day; }
    constexpr double TotalHours() const { return double(ticks) / hour; }
    constexpr double TotalSeconds() const { return double(ticks) / second; }

    // Its parts, as a clock would show them: whole days, then hours from 0 to 23 and so on; all below 0 when it is.
    constexpr int Days() const { return int(ticks / day); }
    constexpr int Hours() const { return int(ticks / hour % 24); }
    constexpr int Minutes() const { return int(ticks / minute % 60); }
    constexpr int Seconds() const { return int(ticks / second % 60); }

    constexpr TimeSpan operator+(TimeSpan other) const { return {ticks + other.ticks}; }
    constexpr TimeSpan operator-(TimeSpan other) const { return {ticks - other.ticks}; }
    constexpr TimeSpan operator-() const { return {-ticks}; }
    constexpr auto operator<=>(const TimeSpan&) const = default;
};

class Date {
public:
    constexpr Date() = default;  // midnight of the first day of year 1, the earliest date
    Date(int year, int month, int day, int hour = 0, int minute = 0, int second = 0, Zone zone = Zone::Unspecified);

    // The present time. Tests and the driver set it; from then on it moves with Clock::SinceStart.
    static Date Now();  // local
    static Date UtcNow();
    static void SetNow(Date now);

    // Ticks since the start of year 1, on the clock of the zone. What lies beyond years 1 to 9999 is cut to them.
    static constexpr Date FromTicks(int64_t ticks, Zone zone) {
        return Date(ticks < 0 ? 0 : ticks > latest ? latest : ticks, zone);
    }
    constexpr int64_t Ticks() const { return ticks; }
    constexpr Zone InZone() const { return zone; }
    constexpr Date WithZone(Zone to) const { return Date(ticks, to); }  // the same reading, declared to be another's

    // The same moment as another clock shows it, with the offset that the machine's zone has at that date. An
    // unspecified reading counts as local on the way to UTC and as UTC on the way to local.
    Date ToUtc() const;
    Date ToLocal() const;

    // Seconds since 1970 UTC: the nearest, halves to the even one.
    static Date FromUnixSeconds(int64_t seconds);  // UTC
    int64_t ToUnixSeconds() const;
    // Ticks since 1601 UTC, as saved dates are kept. Reads as local or as UTC; a local reading is converted.
    static Date FromFileTime(int64_t fileTime);
    static Date FromFileTimeUtc(int64_t fileTime);
    int64_t ToFileTime() const;     // an unspecified reading counts as local
    int64_t ToFileTimeUtc() const;  // and here as UTC

    int Year() const { return Parts().year; }
    int Month() const { return Parts().month; }
    int Day() const { return Parts().day; }
    constexpr int Hour() const { return int(ticks / TimeSpan::hour % 24); }
    constexpr int Minute() const { return int(ticks / TimeSpan::minute % 60); }
    constexpr int Second() const { return int(ticks / TimeSpan::second % 60); }
    constexpr Weekday DayOfWeek() const { return Weekday((ticks / TimeSpan::day + 1) % 7); }
    constexpr Date Midnight() const { return Date(ticks - ticks % TimeSpan::day, zone); }  // of the same day

    Date AddDays(double days) const { return *this + TimeSpan::FromDays(days); }
    Date AddHours(double hours) const { return *this + TimeSpan::FromHours(hours); }
    Date AddMinutes(double minutes) const { return *this + TimeSpan::FromMinutes(minutes); }
    Date AddSeconds(double seconds) const { return *this + TimeSpan::FromSeconds(seconds); }
    constexpr Date operator+(TimeSpan span) const { return FromTicks(ticks + span.ticks, zone); }
    constexpr Date operator-(TimeSpan span) const { return FromTicks(ticks - span.ticks, zone); }
    constexpr TimeSpan operator-(Date other) const { return {ticks - other.ticks}; }
    constexpr bool operator==(Date other) const { return ticks == other.ticks; }
    constexpr auto operator<=>(Date other) const { return ticks <=> other.ticks; }

    // "2024-03-07 08:00:00", with a fraction when there is one and "Z" behind UTC's. For saved texts and messages.
    std::string ToText() const;
    // "2024-03-07T08:00:00Z", as JSON has it; a local reading ends with its offset, "+08:00".
    std::string ToIsoText() const;
    // Reads both forms back, also with "/" or ".", single digits, or the day alone. Without a mark it is local; an
    // offset gives the local reading of that moment. None when the text is no date.
    static std::optional<Date> Parse(std::string_view text);

private:
    struct Calendar {
        int year, month, day;
    };
    Calendar Parts() const;
    static constexpr int64_t latest = 3'155'378'975'999'999'999;

    constexpr Date(int64_t ticks, Zone zone) : ticks(ticks), zone(zone) {}

    int64_t ticks = 0;
    Zone zone = Zone::Unspecified;
    bool firstOfTwo = false;  // a local reading from the hour that summer time's end repeats, its first pass
};
