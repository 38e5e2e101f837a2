#include "game/core/time/MachineClock.h"

#include "engine/host/Clock.h"
#include "engine/host/Log.h"
#include "engine/io/Preferences.h"
#include "engine/text/Date.h"
#include "engine/text/Numbers.h"
#include "engine/text/Text.h"

namespace {

constexpr const char* key = "SeenTime";
constexpr int64_t day = 86400, patience = 3 * day;
const int64_t firstDay = Date(2024, 1, 1, 0, 0, 0, Zone::Utc).ToUnixSeconds();  // the game is younger

// Unix seconds.
struct Seen {
    int64_t last = 0, sure = 0;         // when the game was last played, and the last time on an earlier day
    int64_t behind = 0, wrongFrom = 0;  // by how much the machine is, and where it stood when that was found
} seen;
double rememberedAt = 0;

Seen Load() {
    Seen stored;
    const std::vector<std::string> numbers = Text::Split(Preferences::GetText(key), " ");
    int64_t* const fields[]{&stored.last, &stored.sure, &stored.behind, &stored.wrongFrom};
    for (size_t i = 0; i < std::min(numbers.size(), std::size(fields)); ++i)
        *fields[i] = Numbers::ParseLong(numbers[i]).value_or(0);
    return stored;
}
int64_t DayOf(int64_t time) { return Date::FromUnixSeconds(time).ToLocal().Midnight().Ticks(); }

}  // namespace

void MachineClock::Check() {
    seen = Load();
    const int64_t machine = Date::UtcNow().ToUnixSeconds();
    const int64_t least = seen.last < firstDay ? 0 : std::max(seen.sure, firstDay);
    const bool isUnset = machine < firstDay;  // an empty battery: it can't be right, however long it goes on
    if (isUnset != (seen.wrongFrom < firstDay)) seen.behind = 0;
    const bool wasWrong = seen.behind > 0;
    int64_t now = machine;
    if (machine < least && (isUnset || !wasWrong || machine - seen.wrongFrom < patience)) {
        if (!wasWrong || machine < seen.wrongFrom) seen.wrongFrom = machine;
        now = std::max(machine + seen.behind, seen.last);
        seen.behind = now - machine;
        Log::Warning("the machine's clock is {} hours behind", seen.behind / 3600);
    } else if (machine < least)
        seen = {};
    else
        seen.behind = seen.wrongFrom = 0;
    if (DayOf(now) > DayOf(seen.last)) seen.sure = seen.last;
    seen.last = now;
    Date::SetNow(Date::FromUnixSeconds(now));
    rememberedAt = -1;
}

void MachineClock::Remember() {
    constexpr double every = 60;
    const double now = Clock::SinceStart();
    if (rememberedAt >= 0 && now - rememberedAt < every) return;
    rememberedAt = now;
    seen.last = Date::UtcNow().ToUnixSeconds();
    Preferences::SetText(key, fmt::format("{} {} {} {}", seen.last, seen.sure, seen.behind, seen.wrongFrom));
}
