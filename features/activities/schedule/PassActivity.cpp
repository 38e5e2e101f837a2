/*
 * Decides which round a paid pass belongs to: the one that runs, one that ended while the payment
 * was awaited (late), or the next one (isPaidAhead). OnClear records the ended round,
 * OnBuyBattlePass sorts the payment, and PayLate rebuilds a track from the record to hand out its
 * bought side. Entering a level calls PayLate again for each registered pass, so a paid record
 * whose levels weren't found yet simply waits.
 */
#include "features/activities/schedule/PassActivity.h"

#include "features/shops/purchases/PayUtils.h"
#include "game/core/Game.h"
#include "game/core/Moments.h"
#include "game/ui/hud/Hud.h"

static std::vector<PassActivity*>& Passes() {
    static std::vector<PassActivity*> all;
    return all;
}

PassActivity::PassActivity(MainActivityMainType slot, const char* id, std::vector<const char*> icons, int lateKey)
    : MainActivity(slot, id, std::move(icons)) {
    Passes().push_back(this);
    MainActivityShares::Keep(lateKey, "a pass that is awaited", &late);
    MainActivityShares::Keep(lateKey + 1, "a pass for the next round", &isPaidAhead);
}

void PassActivity::Adopted() { track.isBought = std::exchange(isPaidAhead, false); }

void PassActivity::GoOn(const TvSyncObject& settled) {
    // Read before the base call, which may change the track. If it is bought both here and
    // afterwards, there are two passes: one stays with this round, the other is kept for the next.
    const bool isPaid = track.isBought;
    MainActivity::GoOn(settled);
    isPaidAhead = isPaid && track.isBought;
    track.isBought |= isPaid;
    if (late.eventName == name) late = {};  // the payment is for this one
}

void PassActivity::OnClear() {
    // Bought while the clock was ahead, it is for the one that runs now.
    if (IsEarly() && !track.received[int(TrackSide::Bought)]) isPaidAhead |= std::exchange(track.isBought, false);
    // Copied before the base OnClear, while name and track still describe the ended round.
    SaveData_LimitedBuild ended{
        .eventName = name, .totalExp = track.ReachedExp(), .extraRewardMak = int(track.received[1])};
    const bool isAwaited = !track.isBought && PayUtils::IsAwaited(Pack());
    MainActivity::OnClear();
    if (isAwaited) late = ended;
}

// It may have failed after all. Nobody can buy another while it is still awaited.
void PassActivity::PurchaseBegins() {
    if (!PayUtils::IsAwaited(Pack())) late = {};
}

void PassActivity::OnBuyBattlePass() {
    if (!late.eventName.empty()) {
        late.haveBuyBattlePass = true;
        return PayLate();
    }
    if (name.empty() || track.isBought) {
        isPaidAhead = true;
        return;
    }
    track.isBought = true;
    track.OnExpChange();
}

void PassActivity::PayLate() {
    LevelTrack ended;
    ended.levels = late.haveBuyBattlePass ? LevelsOf(late.eventName) : std::vector<TrackLevel>();
    if (ended.levels.empty()) return;
    ended.totalExp = late.totalExp;
    // The free side counts as received, so only the bought side is left to pay.
    ended.received[0] = ~0ull;
    // By way of uint32_t, so a mask with bit 31 set, which is negative as an int, doesn't fill the
    // upper 32 bits too.
    ended.received[1] = uint32_t(late.extraRewardMak);
    ended.isBought = true;
    // Emptied before the next line, or OnBuyBattlePass would find it again and come straight back
    // here.
    late = {};
    if (!ended.HasReward()) return OnBuyBattlePass();  // no level was reached: it is for another round
    const Hud* hud = Hud::Instance();
    SceneObject& from = hud ? hud->Object() : Game::Instance()->Object();
    ended.ReceiveAll([&](int, TrackSide) -> SceneObject& { return from; });
}

static const bool joined = Moments::LevelEntered.Join("passes that came late", [](Level&) {
    for (PassActivity* each : Passes()) each->PayLate();
});
