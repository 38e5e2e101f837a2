#include "game/sdk/InnerMetrics.h"

#include "game/progression/Deeds.h"

static const bool countsGems = Moments::Done.Join("metrics", [](const Deed& deed) {
    if (deed.id == DeedID::SpendPremium) InnerMetrics::GemsSpent += deed.count;
});

// The second and the third day on which the player comes.
void InnerMetrics::RecordLogin() {
    float days = DaysSinceFirstLogin();
    if (days > 0 && !std::exchange(eventSentDay1, true)) Deeds::Tell({DeedID::LogInAnotherDay});
    if (days > 1 && !std::exchange(eventSentDay2, true)) Deeds::Tell({DeedID::LogInAnotherDay});
}
static const bool onNewDay = Moments::NewDay.Join(DayTurn::Login, "login", InnerMetrics::RecordLogin);
static const bool onEntering = Moments::LevelEntered.Join("login", [](Level&) { InnerMetrics::RecordLogin(); });
