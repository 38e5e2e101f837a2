/*
 * Moves units through Idle, Loading and Ready and keeps enough of them on the way. `startLoad`
 * checks whether the pool needs more, picks units, marks them as Loading and sends them off in one
 * message. The answer comes through `OnLoaded`, or the timeout stands in for it; both record the
 * result in `loadResult` and usually call `startLoad` again. Played units return to Idle, and
 * closing starts the next round. The units live in `PushDataManager`, best first, and the choices
 * here rely on that order.
 */
#include "game/sdk/ads/LoaderManager.h"

#include "engine/host/Clock.h"
#include "game/sdk/ads/AdHelper.h"
#include "game/sdk/ads/DataHelper.h"
#include "game/sdk/ads/GHandler.h"
#include "game/sdk/ads/InternalHelper.h"
#include "game/sdk/ads/LoadEvents.h"
#include "game/sdk/ads/PlatGP.h"

static constexpr int patience = 60'000;  // milliseconds, for an answer and until the next attempt

// Settings are kept per pool under the name with the pool's number at its end, and are 3 when not
// set.
static int Setting(const char* name, AdType pool) { return DataHelper::GetInt(name + std::to_string(int(pool)), 3); }

static int Count(const AdPool& pool, AdDetail::State state) {
    return int(std::ranges::count_if(pool.units, [&](const auto& unit) { return unit->state == state; }));
}

// ---- what to load ----

void LoaderManager::startInit() {
    for (const auto& [type, pool] : PushDataManager::Instance()->mAdMap) startLoad(type);
}

bool LoaderManager::NeedCacheNext(AdType type) {
    const AdPool* pool = PushDataManager::Instance()->FindPool(type);
    if (!pool || pool->units.empty()) return false;
    bool holdsOne = type == AdType::Banner || type == AdType::OpenScreen;
    // Units still loading count too, so repeated calls don't ask for more than needed: with a size
    // of 3, one ready and one loading leave room, but one ready and two loading don't.
    return Count(*pool, AdDetail::Ready) + Count(*pool, AdDetail::Loading) < (holdsOne ? 1 : Setting("readyCacheSize_", type));
}

bool LoaderManager::checkCanLoad(AdType pool, const AdDetail& unit) {
    constexpr double pauseAfterFailure = 30;
    if (pool != AdType::Banner && !AdHelper::isPushItemHasPlayTimeToday(unit)) return false;
    // A unit that hasn't failed has minus infinity in `failedAt`, so the pause never holds it
    // back.
    if (unit.state != AdDetail::Idle || Clock::SinceStart() - unit.failedAt < pauseAfterFailure) return false;
    return unit.loadFailures < (unit.mAdPlat == "huaweiad" ? 2 : Setting("retryTimes_", pool));
}

std::vector<AdDetail*> LoaderManager::getNextLoadItems(AdType type) {
    AdPool* pool = PushDataManager::Instance()->FindPool(type);
    std::vector<AdDetail*> items;
    if (!pool) return items;
    // Has to run before the units are checked, as it may clear the failures that would rule them
    // out.
    ResetFailStatus(*pool);
    // At most one more than the cache holds, and at least one: a batch of 10 with a cache of 3
    // gives 4, and a batch of 0 gives 1.
    int most = std::max(std::min(Setting("batchSize_", type), Setting("readyCacheSize_", type) + 1), 1);
    for (const auto& unit : pool->units)
        if (int(items.size()) < most && checkCanLoad(type, *unit)) items.push_back(unit.get());
    return items;
}

// Those that failed too often may try again after a while, unless the pool has something.
void LoaderManager::ResetFailStatus(AdPool& pool) {
    int minutes = DataHelper::GetInt("resetDelay", 5);
    // A setting below 1 switches this off. One unit that is loading or ready is enough to leave
    // the failures of the whole pool as they are.
    if (minutes < 1 || Count(pool, AdDetail::Idle) < int(pool.units.size())) return;
    for (const auto& unit : pool.units)
        if (Clock::SinceStart() - unit->failedAt >= minutes * 60) unit->loadFailures = 0;
}

void LoaderManager::startLoad(AdType type) {
    if (!NeedCacheNext(type)) return;
    std::vector<AdDetail*> items = getNextLoadItems(type);
    if (items.empty()) return RetryLater(type);
    for (AdDetail* unit : items) {
        // Marked before the message goes out, so that `NeedCacheNext` and `checkCanLoad` already
        // see it as taken.
        unit->state = AdDetail::Loading;
        // Remembers names instead of the pointer and looks the unit up again, since the pool may
        // have changed within the minute. A unit that was answered is no longer Loading and is
        // left alone.
        unit->loadTimeout = GHandler::WaitForMillSeconds(patience, [type, network = unit->mAdPlat, id = unit->mAdUnitID] {
            AdDetail* late = PushDataManager::Instance()->findAdDetail(type, network, id);
            if (!late || late->state != AdDetail::Loading) return;
            Log::Info("[{}, {}] 加载超时， 尝试下一家加载", network, id);
            loadResult(false, *late);
            startLoad(type);
        });
    }
    PlatGP::LoadAd(type, items);
}

void LoaderManager::RetryLater(AdType type) {
    RoutineHandle& retry = PushDataManager::Instance()->FindPool(type)->retry;
    // One timer per pool: while it is pending, further calls add none. The pool exists, because
    // `startLoad` has already turned back without one.
    if (retry.IsDone()) retry = GHandler::WaitForMillSeconds(patience, [type] { startLoad(type); });
}

AdDetail* LoaderManager::getReadyAd(AdType type) {
    if (AdPool* pool = PushDataManager::Instance()->FindPool(type))
        for (const auto& unit : pool->units)
            if (unit->state == AdDetail::Ready) return unit.get();
    return nullptr;
}

// ---- what came of it ----

void LoaderManager::loadResult(bool ok, AdDetail& unit) {
    // Stops the timer first, so that an answered load isn't counted as a failure later.
    unit.loadTimeout.Stop();
    if (ok) {
        unit.state = AdHelper::isPushItemHasPlayTimeToday(unit) ? AdDetail::Ready : AdDetail::Idle;
        unit.loadFailures = 0;
        unit.failedAt = -std::numeric_limits<double>::infinity();
    } else {
        // Only a unit that is loading falls back to Idle; a late failure doesn't take away one
        // that is Ready.
        if (unit.state == AdDetail::Loading) unit.state = AdDetail::Idle;
        ++unit.loadFailures;
        unit.failedAt = Clock::SinceStart();
    }
}

void LoaderManager::OnLoaded(bool ok, AdDetail* unit, const EventData& data) {
    // The state has to be set first: a waiting banner is shown from within `onBannerLoaded`, and
    // `showAd` takes only units that are Ready.
    if (unit) loadResult(ok, *unit);
    if (!unit || !ok)
        PlatGP::SendLTLog(data.channel, data.poolType, 0, fmt::format("{}_{}", data.code, data.message), data.unit);
    else if (data.poolType == AdType::Banner)
        BannerController::onBannerLoaded();
    else
        PlatGP::SendLTLog(data.channel, data.poolType, 0, "loaded", data.unit);
    if (data.poolType != AdType::OpenScreen) startLoad(data.poolType);
}

void LoaderManager::OnPlayed(bool ok, AdDetail* unit, const EventData& data) {
    // An event for an unknown unit is named a failure, even if it reports success.
    std::string name = InternalHelper::getAdName(data.poolType) + (unit && ok ? "PlaySuccess" : "PlayFail");
    int position = unit ? unit->position : 0;
    PlatGP::SendFirebaseLog(name, data.channel);
    PlatGP::SendFirebaseLog(name + "_" + data.channel, "");
    PlatGP::SendFacebookLog(name, data.channel);
    PlatGP::SendLTLog(data.channel, data.poolType, position,
                      unit && ok ? "1" : fmt::format("{}_{}", data.code, data.message), data.unit);
    if (!unit) return;
    // Only a successful play uses up the day's allowance of the position and of the unit.
    if (ok) {
        VideoEvents::sendEventLogs(data.poolType);
        AdHelper::AddAdPlayedTimesToDayAtPosition(position);
        AdHelper::AddPushItemAlreadyPlayTimesToday(*unit);
    }
    // With `isCN` the unit became Idle when it was shown and may be loading or ready again by now,
    // so it isn't touched here.
    if (!PlatGP::isCN && data.poolType != AdType::Banner) unit->state = AdDetail::Idle;
}

void LoaderManager::OnClosed(AdType pool) {
    if (pool != AdType::OpenScreen) startLoad(pool);
}
