/*
 * Converts dates between calendar parts, ticks, the clocks of zones and text. The common measure
 * is the count of ticks since the start of year 1, from which the counts since 1970 and 1601
 * differ by a fixed distance. The C library tells the zone's offset only for a moment of UTC, so
 * the way from a local reading to UTC tries offsets and checks them. Parse takes a text with an
 * offset through UTC to reach the local reading.
 */
#include "engine/text/Date.h"

#include <time.h>

#include <chrono>
#include <cmath>

#include "engine/host/Clock.h"
#include "engine/text/Numbers.h"

namespace {

constexpr int64_t unixStart = 719'162 * TimeSpan::day;  // 1970
constexpr int64_t fileStart = 584'388 * TimeSpan::day;  // 1601

int64_t DaysSinceYear1(int year, int month, int day) {
    using namespace std::chrono;
    // The calendar library counts days from 1970, so the days between year 1 and 1970 are added.
    return sys_days(std::chrono::year(year) / month / day).time_since_epoch().count() + 719'162;
}

// How far the machine's zone is ahead of UTC at a moment given in ticks of UTC.
int64_t OffsetAt(int64_t utcTicks) {
    int64_t sinceStart = utcTicks - unixStart;
    // Division cuts towards zero, so moments before 1970 need one second less: -1 tick belongs to
    // second -1, not to second 0.
    time_t seconds = sinceStart / TimeSpan::second - (sinceStart % TimeSpan::second < 0);
    tm local;
    // A moment that the library can't convert counts as having no offset.
    return localtime_r(&seconds, &local) ? local.tm_gmtoff * TimeSpan::second : 0;
}

}  // namespace

TimeSpan TimeSpan::FromSeconds(double seconds) {
    double milliseconds = std::round(seconds * 1000);
    constexpr double most = 9e14;  // beyond every date, and its ticks still fit
    // Written as a negation so that NaN, which fails every comparison, ends here too and never
    // reaches the conversion to an integer.
    if (!(milliseconds > -most)) return {int64_t(-most) * 10'000};
    return {int64_t(std::min(milliseconds, most)) * 10'000};
}

// The parts are added up without a check or a cut, so hour 24 gives midnight of the next day.
// Parse checks its parts before it comes here.
Date::Date(int year, int month, int day, int hour, int minute, int second, Zone zone)
    : ticks(DaysSinceYear1(year, month, day) * TimeSpan::day + hour * TimeSpan::hour + minute * TimeSpan::minute +
            second * TimeSpan::second),
      zone(zone) {}

Date Date::Now() { return UtcNow().ToLocal(); }
Date Date::UtcNow() { return FromTicks(unixStart + Clock::WallTicks(), Zone::Utc); }
// An unspecified date counts as local here, as ToUtc treats it.
void Date::SetNow(Date now) { Clock::SetWallTicks(now.ToUtc().ticks - unixStart); }

Date Date::ToUtc() const {
    if (zone == Zone::Utc) return *this;
    // Where the zone's offset changes around this date, a reading can stand for two moments or for none: then the
    // standard time counts, unless the reading is known to be from the first pass.
    int64_t before = OffsetAt(ticks - TimeSpan::day), after = OffsetAt(ticks + TimeSpan::day);
    // The smaller offset is standard time, as summer time runs further ahead.
    int64_t offset = std::min(before, after);
    if (before != after) {
        int64_t other = std::max(before, after);
        // An offset fits when the moment it leads to really has it. Take a zone that goes from +1
        // to +2 at 01:00 UTC in spring: for 02:30, +1 leads to 01:30 UTC, where +2 holds, and +2
        // leads to 00:30 UTC, where +1 holds. Neither fits, and +1 stays. In the repeated hour in
        // autumn both fit, and firstOfTwo decides.
        bool fits = OffsetAt(ticks - offset) == offset, otherFits = OffsetAt(ticks - other) == other;
        if (otherFits && (!fits || firstOfTwo)) offset = other;
    }
    return FromTicks(ticks - offset, Zone::Utc);
}

Date Date::ToLocal() const {
    if (zone == Zone::Local) return *this;
    int64_t offset = OffsetAt(ticks);
    Date local = FromTicks(ticks + offset, Zone::Local);
    // ToUtc picks the second pass while the mark is unset. If that misses the moment we came from,
    // this is the first pass. Sums build a new date and lose the mark.
    if (local.ToUtc().ticks != ticks) local.firstOfTwo = true;
    return local;
}

Date Date::FromUnixSeconds(int64_t seconds) {
    // Cut before multiplying, or a large count would overflow; FromTicks then cuts to the years
    // allowed.
    constexpr int64_t most = latest / TimeSpan::second;
    return FromTicks(unixStart + std::clamp(seconds, -most, most) * TimeSpan::second, Zone::Utc);
}
int64_t Date::ToUnixSeconds() const {
    int64_t sinceStart = ToUtc().ticks - unixStart;
    int64_t whole = sinceStart / TimeSpan::second, rest = sinceStart % TimeSpan::second;
    // Makes the rest positive, so that one rule rounds both sides of 1970: -1.5 seconds becomes -2
    // and a rest of one half, and stays at the even -2.
    if (rest < 0) --whole, rest += TimeSpan::second;
    constexpr int64_t half = TimeSpan::second / 2;
    return whole + (rest > half || (rest == half && whole % 2 != 0));
}

Date Date::FromFileTimeUtc(int64_t fileTime) {
    // The lower bound leads exactly to tick 0, and the sum can't overflow.
    return FromTicks(fileStart + std::clamp(fileTime, -fileStart, latest), Zone::Utc);
}
Date Date::FromFileTime(int64_t fileTime) { return FromFileTimeUtc(fileTime).ToLocal(); }
int64_t Date::ToFileTime() const { return ToUtc().ticks - fileStart; }
// Only a local reading is converted; ToUtc would shift an unspecified one as well.
int64_t Date::ToFileTimeUtc() const { return (zone == Zone::Local ? ToUtc() : *this).ticks - fileStart; }

Date::Calendar Date::Parts() const {
    using namespace std::chrono;
    year_month_day date{sys_days(days(ticks / TimeSpan::day - 719'162))};
    return {int(date.year()), int(unsigned(date.month())), int(unsigned(date.day()))};
}

namespace {

std::string Reading(const Date& date, char between) {
    std::string text = fmt::format("{:04}-{:02}-{:02}{}{:02}:{:02}:{:02}", date.Year(), date.Month(), date.Day(),
                                   between, date.Hour(), date.Minute(), date.Second());
    // Seven digits hold one tick each at the end: 5'000'000 ticks give ".5000000", cut to ".5".
    // The fraction isn't zero, so a digit remains behind the point.
    if (int64_t fraction = date.Ticks() % TimeSpan::second) {
        text += fmt::format(".{:07}", fraction);
        text.erase(text.find_last_not_of('0') + 1);
    }
    if (date.InZone() == Zone::Utc) text += 'Z';
    return text;
}

// Reads a date's text from left to right.
struct DateReader {
    std::string_view rest;

    // Consumes one character if it is among those given; otherwise nothing moves, so the caller
    // can try something else.
    bool Take(std::string_view oneOf) {
        if (rest.empty() || oneOf.find(rest[0]) == std::string_view::npos) return false;
        rest.remove_prefix(1);
        return true;
    }
    // A number of at most so many digits.
    bool Number(int& value, size_t digits) {
        // Without a digit the value is 0 and nothing is consumed, which lets callers treat a part
        // as optional.
        size_t count = 0;
        value = 0;
        while (count < rest.size() && count < digits && rest[count] >= '0' && rest[count] <= '9')
            value = value * 10 + (rest[count++] - '0');
        rest.remove_prefix(count);
        return count > 0;
    }
};

}  // namespace

std::string Date::ToText() const { return Reading(*this, ' '); }

std::string Date::ToIsoText() const {
    std::string text = Reading(*this, 'T');
    if (zone == Zone::Local) {
        // The sign is written separately, since the hours alone can lose it: -30 minutes is
        // "-00:30".
        int64_t minutes = (ticks - ToUtc().ticks) / TimeSpan::minute;
        text += fmt::format("{}{:02}:{:02}", minutes < 0 ? '-' : '+', std::abs(minutes) / 60, std::abs(minutes) % 60);
    }
    return text;
}

std::optional<Date> Date::Parse(std::string_view text) {
    size_t first = text.find_first_not_of(" \t\r\n"), last = text.find_last_not_of(" \t\r\n");
    if (first == std::string_view::npos) return {};
    DateReader reader{text.substr(first, last + 1 - first)};
    int year, month, day, hour = 0, minute = 0, second = 0;
    int64_t fraction = 0;
    if (!reader.Number(year, 4) || !reader.Take("-/.") || !reader.Number(month, 2) || !reader.Take("-/.") ||
        !reader.Number(day, 2))
        return {};
    if (reader.Take("T ")) {
        if (!reader.Number(hour, 2) || !reader.Take(":") || !reader.Number(minute, 2)) return {};
        if (reader.Take(":") && !reader.Number(second, 2)) return {};
        if (reader.Take(".")) {
            int64_t unit = TimeSpan::second;
            // The first digit counts a million ticks, the seventh one tick. From the eighth on the
            // unit is 0, so further digits are read but add nothing.
            for (int digit; reader.Number(digit, 1);) fraction += digit * (unit /= 10);
        }
    }
    std::chrono::year_month_day date{std::chrono::year(year), std::chrono::month(month), std::chrono::day(day)};
    // The calendar library refuses 30 February but accepts year 0, hence the extra test.
    if (!date.ok() || year < 1 || hour > 23 || minute > 59 || second > 59) return {};

    Date read(year, month, day, hour, minute, second, Zone::Local);
    read.ticks += fraction;
    if (reader.Take("Z"))
        read.zone = Zone::Utc;
    else if (bool behind = reader.rest.starts_with('-'); reader.Take("+-")) {
        int hours, minutes = 0;
        if (!reader.Number(hours, 2)) return {};
        // Colon and minutes may be absent: "+08:00", "+0800" and "+8" mean the same.
        reader.Take(":");
        reader.Number(minutes, 2);
        int64_t offset = hours * TimeSpan::hour + minutes * TimeSpan::minute;
        // A clock ahead of UTC shows more, so its offset is subtracted: 08:00+08:00 is 00:00 UTC.
        read = FromTicks(read.ticks + (behind ? offset : -offset), Zone::Utc).ToLocal();
    }
    if (!reader.rest.empty()) return {};
    return read;
}
