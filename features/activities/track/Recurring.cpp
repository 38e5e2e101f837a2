/*
 * Runs an event that comes back on a weekday or with an island. Latest works out which period the
 * calendar holds now, and Renew compares it with the running and the past period to resume, end or
 * begin one. Periods are told apart by their start, not by name. What ending, resuming and
 * beginning mean is left to the virtual methods.
 */
#include "features/activities/track/Recurring.h"

#include "game/core/time/SyncTime.h"
#include "game/devtools/CheatManager.h"
#include "game/lands/TravelManager.h"

static constexpr int opensAt = 8, week = 7;

bool EventPeriod::IsOpenOn(LandType land) const {
    if (CheatManager::closeActivityLand && Land::Of(land).past != LandType::None) return false;
    return IsInTime() || (CheatManager::SkipsTravelCheck() && !name.empty());
}

void EventPeriod::Take(const EventPeriod& other) {
    name = other.name;
    level = other.level;
    number = other.number;
    start = other.start;
    end = other.end;
    // The track is copied by its fields and not as a whole, so this period keeps its own listeners
    // and isReached.
    track.levels = other.track.levels;
    track.totalExp = other.track.totalExp;
    track.received = other.track.received;
    track.isBought = other.track.isBought;
    ShowFinalAgain();
}

Recurring::Offer Recurring::Latest() {
    const TravelManager::Island& island = TravelManager::On(calendar.land);
    Offer offer{.level = island.level, .start = island.start, .end = island.end};
    const LevelData* data = island.level.empty() ? nullptr : LevelDataManager::Item(island.level);
    if (data && !(data->*calendar.events).empty()) {
        // The next place in the list, from 1 and round again: with three events, 2 is followed by
        // 3, and 3 by 1.
        offer.number = Running().number % int((data->*calendar.events).size()) + 1;
        offer.event = (data->*calendar.events)[size_t(offer.number) - 1];
    }
    if (!calendar.days) return offer;
    const Date now = TvDate::Now(), today = now.Midnight().AddHours(opensAt);
    // The added week keeps the rest from being negative. From Wednesday, a Friday gives 2 and so
    // starts two days back.
    const int since = (int(today.DayOfWeek()) - int(calendar.from) + week) % week;
    offer.start = today.AddDays(-since);
    // On the first day before 8 o'clock, the latest period is still that of the week before.
    if (offer.start > now) offer.start = offer.start.AddDays(-week);
    offer.end = offer.start.AddDays(calendar.days);
    return offer;
}

Date Recurring::NextStart() { return Latest().start.AddDays(week); }

// A clock may differ by hours where the player flies.
bool Recurring::IsOf(const Offer& offer, const EventPeriod& period) const {
    // Weekly starts lie seven days apart, so a day's tolerance can't mix up two of them.
    return (calendar.days || offer.level == period.level) && std::abs((offer.start - period.start).TotalDays()) <= 1;
}

void Recurring::Renew() {
    EventPeriod &running = Running(), &past = Past();
    if (running.IsShown() || past.IsShown()) return;
    const Date now = TvDate::Now();
    Offer latest = Latest();
    if (past.IsInTime() && IsOf(latest, past) && (running.name.empty() || !IsOf(latest, running))) GoOn();
    // Of what a clock that was ahead has begun, nothing is kept in which nothing was reached. The rest must not wait for
    // months: it goes on now, or with the next one.
    if (calendar.days && running.IsEarly() && !running.HasProgress() && !running.track.isBought) {
        running.OnClear();
        // OnClear leaves the start. Without emptying it, IsOf would still match below and keep
        // this period from beginning when it is due.
        running.start = {};
    }
    if (calendar.days && !running.name.empty() && running.start > now.AddDays(week)) {
        // With three days from Friday, a Sunday moves it to the Friday just past, a Tuesday to the
        // one to come.
        const int later = now > latest.end ? week : 0;
        running.start = latest.start.AddDays(later);
        running.end = latest.end.AddDays(later);
    }
    // The island may stay longer or shorter than first told, and its event follows.
    if (!calendar.days && IsOf(latest, running)) running.end = latest.end;
    const bool skipsDates = CheatManager::SkipsTravelCheck();
    const bool isReplaced = !calendar.days && !IsOf(latest, running);
    // A weekly event ends by its date alone; one of an island also when another stay takes its
    // place.
    if (!running.name.empty() && ((now > running.end && !skipsDates) || isReplaced)) End();
    const bool isInTime = skipsDates || (latest.start <= now && now < latest.end);
    // The last test keeps a period that was ended early from beginning a second time while its
    // dates still last.
    if (!running.name.empty() || latest.event.empty() || !isInTime || IsOf(latest, running)) return;
    running.name = latest.event;
    running.level = latest.level;
    running.number = latest.number;
    running.start = latest.start;
    running.end = latest.end;
    Begun();
}

int64_t Recurring::ToSaved(Date date) { return std::max(date, SyncTime::Greenwich0()).ToFileTime(); }
Date Recurring::Saved(int64_t fileTime) { return fileTime ? TvDate::SavedTime(fileTime) : Date(); }

void Recurring::Complete(EventPeriod& period, LandType land) const {
    const LevelData* data = land == LandType::None ? LevelDataManager::Item(period.level) : nullptr;
    // Without a place within the list the period stays as it was loaded.
    if (!data || period.number < 1 || period.number > int((data->*calendar.events).size())) return;
    period.name = (data->*calendar.events)[size_t(period.number) - 1];
    if (calendar.days) period.end = period.start.AddDays(calendar.days);
}
