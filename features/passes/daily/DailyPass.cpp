/*
 * Keeps the one daily pass within the shop's saved state and pays its gems by the UTC day. A
 * purchase or a credit begins a pass or lengthens the one that runs, and then tries to give
 * today's gems at once. Reading goes through Instance, which first corrects dates that lie too far
 * ahead of the clock. Missed days are only derived from LastUpdatedTime until the next gems are
 * given, which writes them down.
 */
#include "features/passes/daily/DailyPass.h"

#include "features/shops/purchases/PaidGoods.h"
#include "features/shops/purchases/PremiumCurrencyPackDefinition.h"
#include "features/shops/state/ShopSaveManager.h"
#include "game/core/time/SyncTime.h"
#include "game/economy/Currencies.h"
#include "game/save/storage/TvSaveLoad.h"
#include "game/ui/dialogs/PopupManager.h"
#include "game/ui/hud/HudButton.h"

// ---- as it is saved ----

// Older versions wrote the machine's time, and no mark.
static constexpr int k_isUtc = -1;
// Dates are written as ticks. On reading, only the presence of the mark counts, not its value:
// without it the ticks are taken as local time and turned into UTC. The mark goes out with every
// save, so an old record is converted once.
static Custom<SaveData_DailyPass> TicksAt(int key, Date SaveData_DailyPass::*date) {
    return {[=](const SaveData_DailyPass& pass, TvSyncObject& to) { SaveForm::Put(to, key, (pass.*date).Ticks()); },
            [=](SaveData_DailyPass& pass, const TvSyncObject& from) {
                const bool isUtc = SaveForm::Has(from, k_isUtc);
                const Date read = Date::FromTicks(from.GetLong(key), isUtc ? Zone::Utc : Zone::Local);
                pass.*date = isUtc ? read : read.ToUtc();
            },
            std::to_string(key)};
}
SAVE_FIELDS(SaveData_DailyPass, Constant{k_isUtc, 2}, Key(0, &R::GemsPerDay), Key(1, &R::TotalDaysStartedWith),
            Key(2, &R::DaysCollected), Key(3, &R::DaysLeftToCollect), TicksAt(4, &R::CreationTime),
            TicksAt(5, &R::LastCollectedTime), TicksAt(6, &R::LastUpdatedTime))

// ---- its days ----

SaveData_DailyPass* DailyPass::Instance() {
    // The result points into the saved state, so it mustn't be kept across Begin or
    // Debug_ClearDailyPass, which replace or remove what it points to.
    auto& pass = ShopSaveManager::state.m_dailyPass;
    if (pass) pass->MeetClock();
    return pass ? &*pass : nullptr;
}

void SaveData_DailyPass::MeetClock() {
    const Date now = TvDate::UtcNow();
    // A lead of up to one day is left alone; only a larger one means that the clock was wrong.
    if (LastUpdatedTime <= now.AddDays(1)) return;
    LastUpdatedTime = now;
    LastCollectedTime = std::min(LastCollectedTime, now);
    CreationTime = std::min(CreationTime, now);
    // No more days can be missed than have passed without gems. Say 30 days, gems on days 0 to 2,
    // then on day 20 by a wrong clock: 4 collected, 9 left. Back on day 3, missedAtMost is max(3 -
    // 4, 0) = 0, and 30 - 4 - 0 = 26 days are left again. The outer max keeps this from ever
    // taking days away.
    const int missedAtMost = std::max((now - CreationTime).Days() - DaysCollected, 0);
    DaysLeftToCollect = std::max(DaysLeftToCollect, TotalDaysStartedWith - DaysCollected - missedAtMost);
}

// Not a test for equality: gems taken on what is now a later day also count as today's, so a clock
// that goes back a little brings no second payment.
bool SaveData_DailyPass::CollectedToday() const { return LastCollectedTime.Midnight() >= TvDate::UtcNow().Midnight(); }

void DailyPass::Begin(const PremiumCurrencyPackDefinition& pack) {
    const Date now = TvDate::UtcNow();
    ShopSaveManager::state.m_dailyPass = {
        .GemsPerDay = pack.NumberOfGems,
        .TotalDaysStartedWith = pack.SubscriptionDays,
        .DaysLeftToCollect = pack.SubscriptionDays,
        .CreationTime = now,
        .LastUpdatedTime = now,
    };
}

// Only whole days without a visit count.
int SaveData_DailyPass::DaysLeft() const {
    // With 20 days left and the last gems 3 whole days ago, 3 - 1 = 2 days are lost and 18 stay,
    // since today's gems can still be had. The inner max matters on the day of the gems itself,
    // where 0 - 1 would add a day.
    const int away = (TvDate::UtcNow() - LastUpdatedTime).Days();
    return std::max(DaysLeftToCollect - std::max(away - 1, 0), 0);
}

bool DailyPass::HasGemsToCollectToday() { return IsRunning() && !Instance()->CollectedToday(); }

void DailyPass::TryGiveTodaysGems() {
    if (!HasGemsToCollectToday()) return;
    TvSaveLoad::Together together;
    SaveData_DailyPass& pass = *Instance();
    Currencies::Credit(CurrencyID::Premium, pass.GemsPerDay, EnumEconEarnType::DAILY);
    ++pass.DaysCollected;
    // This has to come before LastUpdatedTime is set: DaysLeft counts the missed days from the old
    // value, and with the new one they would never be taken off.
    pass.DaysLeftToCollect = pass.DaysLeft() - 1;
    pass.LastCollectedTime = pass.LastUpdatedTime = TvDate::UtcNow();
    TvSaveLoad::AutoSaveLevel();
}

void DailyPass::ShowDailyGemsCollectedDialogAndTryGiveGems() {
    if (!Instance()) return;
    TryGiveTodaysGems();
    PopupManager::Show("ModalCollectDailyGems", PopupAdditionMode::ENQUEUE);
}

// ---- they are bought ----

void DailyPass::NewDailyPassPurchased(const PremiumCurrencyPackDefinition& pack) {
    if (!pack.IsSubscription())
        Log::Error("Trying to init a Daily Pass with a PremiumCurrencyDef that isn't a subscription.");
    // A pass that has run out is replaced, with its counts at zero. For one that runs, both
    // numbers rise alike, so DaysMissed stays the same.
    if (IsRunning()) {
        Instance()->TotalDaysStartedWith += pack.SubscriptionDays;
        Instance()->DaysLeftToCollect += pack.SubscriptionDays;
    } else
        Begin(pack);
    ShowDailyGemsCollectedDialogAndTryGiveGems();
}

static const bool sells = PaidGoods::Join("daily_gems*", [](const Order& order) {
    DailyPass::NewDailyPassPurchased(*PremiumCurrencyPackDefinition::GetBundlePackDefinition(order.pack));
});

void DailyPass::CRM_CreditDailyGemPack() {
    constexpr int days = 30, most = 60;
    auto found = std::ranges::find(PremiumCurrencyPackDefinition::Definitions, days,
                                   [](const auto& each) { return each->SubscriptionDays; });
    if (found == PremiumCurrencyPackDefinition::Definitions.end())
        return Log::Error("Trying to credit a Daily Gems Pack, but could not find the definition.");
    if (SaveData_DailyPass* pass = IsRunning() ? Instance() : nullptr) {
        // The limit is on the days started with, not on those left. When it is reached the pass
        // counts as a new one of sixty days, and DaysCollected must go to zero with it: after 18
        // collected days, DaysMissed would otherwise be 60 - 18 - 60 = -18.
        const bool isFull = pass->TotalDaysStartedWith + days >= most;
        pass->DaysLeftToCollect = isFull ? most : pass->DaysLeftToCollect + days;
        pass->TotalDaysStartedWith = isFull ? most : pass->TotalDaysStartedWith + days;
        if (isFull) pass->DaysCollected = 0;
    } else
        Begin(**found);
    // Unlike a purchase, this gives the gems without the dialog.
    TryGiveTodaysGems();
}

// ---- its button ----

static const bool joined[]{
    HudButton::Shows("DailyPassHudButton", DailyPass::HasGemsToCollectToday),
    HudButton::Marks("DailyPassHudButton", [] { return true; }),
    HudButton::Taps("DailyPassHudButton", DailyPass::ShowDailyGemsCollectedDialogAndTryGiveGems),
};

// ---- for developers ----

void DailyPass::Debug_ClearDailyPass() { ShopSaveManager::state.m_dailyPass.reset(); }
void DailyPass::Debug_SetDaysLeft(int days) {
    // LastUpdatedTime stays as it was, so DaysLeft may still take missed days off the number set
    // here.
    if (Instance()) Instance()->DaysLeftToCollect = days;
}
void DailyPass::Debug_SetTodayAsNotCollected() {
    // Only the day of collection moves back. LastUpdatedTime stays, so no day becomes a missed one
    // by this.
    if (Instance() && !HasGemsToCollectToday()) Instance()->LastCollectedTime = TvDate::UtcNow().AddDays(-1);
}
