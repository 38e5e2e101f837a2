/*
 * Turns texts of Unix seconds into Chinese dates and rough ages; a text that is no number counts
 * as 1970.
 */
#include "game/core/time/TimestapUtil.h"

#include "engine/text/Date.h"
#include "engine/text/Numbers.h"

static Date Read(std::string_view unixSeconds) {
    return Date::FromUnixSeconds(Numbers::ParseLong(unixSeconds).value_or(0));
}

std::string TimestapUtil::GetTime(std::string_view unixSeconds) {
    Date date = Read(unixSeconds).ToLocal();
    return fmt::format("{:02}月{:02}日 {:02}时{:02}分", date.Month(), date.Day(), date.Hour(), date.Minute());
}

std::string TimestapUtil::DateStringFromNow(std::string_view unixSeconds) {
    constexpr double minute = 60, hour = 60 * minute, day = 24 * hour;
    // Longest first, since the first step exceeded wins: 3 days 5 hours gives int(3.2) = 3 days,
    // while exactly 60 seconds stays in seconds.
    constexpr struct {
        double longer, unit;
        const char* text;
    } steps[] = {{90 * day, day, "3个月前"}, {60 * day, day, "2个月前"},  {30 * day, day, "1个月前"},
                 {14 * day, day, "2周前"},   {7 * day, day, "1周前"},     {day, day, "{}天前"},
                 {hour, hour, "{}小时前"},   {minute, minute, "{}分钟前"}};
    double ago = (Date::UtcNow() - Read(unixSeconds)).TotalSeconds();
    for (const auto& step : steps)
        if (ago > step.longer) return fmt::format(fmt::runtime(step.text), int(ago / step.unit));
    // A time still to come has a negative age and reads as one second.
    return fmt::format("{}秒前", std::max(int(ago), 1));
}
