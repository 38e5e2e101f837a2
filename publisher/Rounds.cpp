#include "publisher/Rounds.h"

#include <cmath>

using namespace JsonExtension;

std::optional<Round> Round::Of(const Json& settings, int announcedAfter) {
    const int days = optInt(settings, "days"), every = optInt(settings, "every");
    if (days < 1) return {};
    Date start = Date::Parse(optString(settings, "start_time")).value_or(Date(2024, 1, 1));
    int number = 0;
    if (double past = (Date::Now() - start).TotalDays(); every > 0 && past > 0) {
        number = int(std::floor(past / every));
        if (past - double(number) * every > days + announcedAfter) ++number;
        start = start.AddDays(double(number) * every);
    }
    return Round{start, start.AddDays(days), number};
}
