/*
 * Holds one record of the player's counters in memory and ties it to the game's course. The
 * constants at file level exist for their side effect: each joins a hook at program start, for
 * loading, saving, deeds and new days. Loading replaces the record, deeds and logins change it,
 * and saving takes a copy.
 */
#include "game/sdk/InnerMetrics.h"

#include "game/core/Deeds.h"
#include "game/core/LoadSequence.h"
#include "game/core/time/SyncTime.h"
#include "game/save/storage/TvSaveLoad.h"

// The numbers tie the fields to what is already saved, so a field must keep its own; 8 is not in
// use.
SAVE_FIELDS(SaveData_InnerMetrics, Key(0, &R::GemsSpent), Key(1, &R::GemsPurchased), Key(2, &R::NumPurchasesMade),
            Key(3, &R::NumAdsWatched), Key(4, &R::MetricsOn), Key(5, &R::FirstSession), Key(6, &R::MostRecentSpend),
            Key(7, &R::MostRecentAdDialog), Key(9, &R::DollarsSpent), Key(10, &R::eventSentLevel20Complete),
            Key(11, &R::eventSentLevel30Complete), Key(12, &R::eventSentLevel10Complete),
            Key(13, &R::eventSentLevel100Complete), Key(14, &R::eventSentFirstPurchase), Key(15, &R::eventSentDay30),
            Key(16, &R::eventSentDay7), Key(17, &R::DollarsSpentVerified), Key(18, &R::eventSentLevel1Complete),
            Key(19, &R::eventSentLevel5Complete), Key(20, &R::eventSentHomeUnlocked), Key(21, &R::chestOpenWithGem),
            Key(22, &R::eventSent5PlusChestsOpenedWithGem), Key(23, &R::eventSent7PlusChestsOpenedWithGem),
            Key(24, &R::eventSentDay2), Key(25, &R::eventSentDay1), Key(26, &R::firstLoginTime))

SaveData_InnerMetrics& InnerMetrics::Record() {
    // Made at the first call, so it doesn't depend on the order in which files are initialised.
    static SaveData_InnerMetrics record;
    return record;
}

void InnerMetrics::Init(const std::shared_ptr<SaveData_InnerMetrics>& saved) {
    // Assigns into the same object, so references from Record stay valid and nothing of an earlier
    // load remains.
    Record() = saved ? *saved : SaveData_InnerMetrics();
}

static const bool loads = LoadSequence::Join("metrics", [] { InnerMetrics::Init(TvSaveLoad::LoadMetrics()); });
static const bool saves = Moments::Saving.Join("metrics", [](SaveFiles& files) {
    // A copy, so counting can go on without changing what is being saved.
    files.emplace_back(TvSaveLoad::METRICS, std::make_shared<SaveData_InnerMetrics>(InnerMetrics::Record()));
});

static const bool countsGems = Moments::Done.Join("metrics", [](const Deed& deed) {
    if (deed.id == DeedID::SpendPremium) InnerMetrics::Record().GemsSpent += deed.count;
});

// ---- the days ----

Date InnerMetrics::FirstLoginTime() {
    int64_t& first = Record().firstLoginTime;
    // Taking midnight makes whole days end at midnight, not at the hour of the first login. A
    // first login at 20:00 and a look at 9:00 the next morning give 1.375 days. The first call
    // also writes the record.
    if (first == 0) first = TvDate::Now().Midnight().ToFileTime();
    return TvDate::SavedTime(first);
}

double InnerMetrics::DaysSinceFirstLogin() { return (TvDate::Now() - FirstLoginTime()).TotalDays(); }

void InnerMetrics::RecordLogin() {
    double days = DaysSinceFirstLogin();
    // The exchange runs only once the days suffice, and it returns the old flag, so each of the
    // two deeds is told once per save.
    if (days > 0 && !std::exchange(Record().eventSentDay1, true)) Deeds::Tell({DeedID::LogInAnotherDay});
    if (days > 1 && !std::exchange(Record().eventSentDay2, true)) Deeds::Tell({DeedID::LogInAnotherDay});
}
static const bool onNewDay = Moments::NewDay.Join(DayTurn::Login, "login", InnerMetrics::RecordLogin);
