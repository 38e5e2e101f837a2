/*
 * Works out where a score stands on an event's prize ladder, what an action on a board object is
 * worth, and how long until the event starts or ends. The ladder functions take plain points, so
 * they serve the running event as well as records of earlier ones. State and remaining times are
 * read from SyncTime at every call, so they move on without being stored.
 */
#include "features/activities/live/TvEventDefinition.h"

#include <algorithm>

#include "features/collection/DragonBook.h"
#include "game/core/time/SyncTime.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/text/ScriptLocalization.h"

// ---- prizes ----

int TvEventProgress::TiersReached(const TvEventLadder& tiers, int points) {
    // Thresholds must ascend, since the search stops at the first one above the points. A
    // threshold that is met exactly counts as reached.
    return int(std::ranges::find_if(tiers, [&](auto& tier) { return tier.scoreThreshold > points; }) - tiers.begin());
}

std::optional<TvEventProgress> TvEventProgress::Of(const TvEventLadder& tiers, int points) {
    if (tiers.empty()) return {};
    const int last = int(tiers.size()) - 1, level = std::min(TiersReached(tiers, points), last);
    const TvEventRewardTier& tier = tiers[size_t(level)];
    const int before = level > 0 ? tiers[size_t(level) - 1].scoreThreshold : 0;
    const int width = tier.scoreThreshold - before, inside = points - before;
    // With thresholds 10 and 30, 15 points give level 1, width 20 and progress 5. With 35 points,
    // 25 lie inside a width of 20, so the level becomes 2 and the progress stays at 20.
    return {{inside > width ? level + 1 : level, width, std::min(inside, width), tier.rewardId}};
}

// ---- points ----

bool TveventActionRewardMultiplier::Fits(const MatchObjectDefinition& kind) const {
    return (PrefabName.empty() || PrefabName == kind.PrefabName) && (!Level || Level == kind.ItemLevel) &&
           (Category == CategoryID::ANY || kind.HasCategory(Category)) &&
           (BreedRarity == RarityID::NONE || std::ranges::any_of(GameData::breeds, [&](const DragonBreed& breed) {
                return breed.id == kind.ChainLocID() && breed.rarity == BreedRarity;
            }));
}

int TvEventActionReward::PointsFor(GameActionTypeID action, const MatchObjectDefinition& kind) const {
    // Zero means that nothing has fitted yet, so the first factor multiplies 1: factors 2 and 3
    // give 6, and no fit gives 0.
    int points = 0;
    if (action == Action)
        for (const auto& each : Multipliers)
            if (each.Fits(kind)) points = (points ? points : 1) * each.CurrencyMultiplier;
    return points;
}

// ---- times ----

TimeSpan TvEventDefinition::GetTimeUntilEventStarts() const { return eventStart - SyncTime::UtcNow(); }
TimeSpan TvEventDefinition::GetTimeUntilEventEnds() const { return eventEnd - SyncTime::UtcNow(); }
EventState TvEventDefinition::GetEventState() const {
    if (GetTimeUntilEventStarts().ticks > 0) return EventState::Countdown;
    return GetTimeUntilEventEnds().ticks > 0 ? EventState::Live : EventState::Finished;
}

namespace {
struct Unit {
    int seconds;
    const char* term;
};
}  // namespace

// Units must come largest first. For 183600 seconds the day unit fits twice and leaves 10800,
// which makes 3 hours. A span that has passed counts as 0 seconds.
static std::string LargestOf(const std::vector<Unit>& units, TimeSpan span, const char* between) {
    const int seconds = int(std::max(span.TotalSeconds(), 0.0));
    auto text = [&](const Unit& unit, int left) { return ScriptLocalization::Format(unit.term, left / unit.seconds); };
    for (size_t i = 0; i + 1 < units.size(); ++i)
        if (seconds >= units[i].seconds)
            return text(units[i], seconds) + between + text(units[i + 1], seconds % units[i].seconds);
    return text(units.back(), seconds);
}
std::string TvEventDefinition::FormatTimeSpan(TimeSpan span) {
    return LargestOf({{24 * 3600, "Script/Time_Day_Plural"},
                      {3600, "Script/Time_Hour_Plural"},
                      {60, "Script/Time_Minute_Plural"},
                      {1, "Script/Time_Second_Plural"}},
                     span, ", ");
}
std::string TvEventDefinition::FormatTimeSpanWithUnits(TimeSpan span) {
    return LargestOf({{3600, "Script/Time_Hour_Unit"}, {60, "Script/Time_Minute_Unit"}, {1, "Script/Time_Second_Unit"}},
                     span, " ");
}
