/*
 * Turns a request to show something into a verdict, a message to the platform and a later answer.
 * `showAd` asks `Decide`, hands the chosen unit to `PlatGP` and keeps the caller's call-back in
 * `callMap` under the unit's key. Events passed on by `LoadEvents`, or a timer from `FailLater`,
 * take that entry out again and call it. `BannerController` remembers the last banner wished for
 * and asks for it again when one is loaded.
 */
#include "game/sdk/ads/InternalHelper.h"

#include "engine/host/Clock.h"
#include "engine/host/Random.h"
#include "engine/io/Preferences.h"
#include "engine/text/Text.h"
#include "game/sdk/ads/AdHelper.h"
#include "game/sdk/ads/GHandler.h"
#include "game/sdk/ads/LoaderManager.h"
#include "game/sdk/ads/PlatGP.h"
#include "game/sdk/ads/QAdsAPI.h"

// ---- may it be shown? ----

InternalHelper::Decision InternalHelper::Decide(int position, AdType pool) const {
    // The refusals are tried in order, and the first that fits is the one reported. `showAd` goes
    // by the unit, not by the status: "playing" and "play" both carry PLAYING, but only "play" has
    // a unit.
    constexpr double pause = 3;
    PushDataManager& data = *PushDataManager::Instance();
    if (!data.HasData()) return {AdStatus::NO_CONFIG, "no_data"};
    auto last = playStatusMap.find(pool);
    // Each pool has its own pause: after a show that began at second 20, a request at 22.5 is
    // refused and one at 23 passes.
    if (last != playStatusMap.end() && Clock::SinceStart() - last->second < pause)
        return {AdStatus::PLAYING, "playing"};
    const AdCoverParam* cover = data.findConvertParam(position);
    if (cover && AdHelper::GetAdPlayedTimesToDayAtPosition(position) > cover->maxPlayTimeOneDay)
        return {AdStatus::PALY_TIMES_LIMIT, "limit"};
    if (pool == AdType::AD) {
        if (VIP()) return {AdStatus::VIP, "vip"};
        if (!cover) return {AdStatus::NO_ADVANCE, "no_advance"};
        // With a rate of 30, a draw of 30 goes on and a draw of 31 is skipped. The draw comes
        // before the look for a ready unit, so a skip says nothing about what is loaded.
        if (Random::Range(1, 101) > cover->mPushRate) return {AdStatus::RATE_SKIP, "no_rate"};
    }
    if (AdDetail* unit = LoaderManager::getReadyAd(pool)) return {AdStatus::PLAYING, "play", unit};
    return {AdStatus::NO_READY, "no_ready"};
}

AdDetail* InternalHelper::getNextPlayAd(int position, AdType pool) {
    if (pool == AdType::AD) {
        const AdCoverParam* cover = PushDataManager::Instance()->findConvertParam(position);
        if (!cover || AdHelper::GetAdPlayedTimesToDayAtPosition(position) > cover->maxPlayTimeOneDay) return nullptr;
    }
    return LoaderManager::getReadyAd(pool);
}

// ---- showing it ----

static std::string KeyOf(const AdDetail& unit) {
    return fmt::format("{}_{}_{}", unit.mAdPlat, ToText(unit.mAdUnitType), unit.mAdUnitID);
}

AdStatus InternalHelper::showAd(int position, AdType pool, const AdPlace& place, Callback<bool> callback) {
    constexpr double untilItStarts = 10;
    wasShown = false;
    Decision decision = Decide(position, pool);
    if (AdDetail* unit = decision.unit) {
        // Position and place are set before `PlatGP::ShowAd`, which writes the place into its
        // message; later events read the position from the unit for their logs.
        unit->position = position;
        unit->place = place;
        if (PlatGP::ShowAd(position, pool, *unit)) {
            Answer(*unit, false);  // whoever still waits for its last time
            // The number tells this show from an earlier one of the same unit, whose timer may
            // still be running.
            callMap[KeyOf(*unit)] = {std::move(callback), ++shows};
            playStatusMap[pool] = Clock::SinceStart();
            if (PlatGP::isCN && pool != AdType::Banner) unit->state = AdDetail::Idle;
            // Has to come after the entry is stored, because `FailLater` does nothing for a unit
            // that isn't in `callMap`.
            if (pool == AdType::Video) FailLater(*unit, untilItStarts, false);
        } else
            decision = {AdStatus::ERROR, "error"};
    }
    Report(position, pool, decision.action, decision.unit ? decision.unit->mAdPlat : "");
    // The call-back is moved away only when the show succeeded. A refusal, or a failed `ShowAd`
    // that has replaced the decision, leaves no unit, and the call-back is still here to be
    // called.
    if (!decision.unit) callback(false);
    return decision.status;
}

void InternalHelper::Answer(const AdDetail& unit, bool watched) {
    // The entry is out of the map before the call, so the call-back may show the same unit again,
    // and a second event for this show finds nobody waiting.
    if (auto waiting = callMap.extract(KeyOf(unit))) waiting.mapped().callback(watched);
}
void InternalHelper::OnStarted(const AdDetail& unit) {
    wasShown = true;
    if (auto show = callMap.find(KeyOf(unit)); show != callMap.end()) show->second.hasStarted = true;
}
// Some networks tell only afterwards that it was watched, and some tell nothing when it wasn't.
void InternalHelper::OnClosed(const AdDetail& unit) {
    // An answer that comes within these 3 seconds removes the entry first, and the timer then
    // finds nothing to do.
    constexpr double untilItIsTold = 3;
    FailLater(unit, untilItIsTold, true);
}

// Nobody waits for ever for a film of which nothing is heard.
void InternalHelper::FailLater(const AdDetail& unit, double seconds, bool evenIfStarted) {
    auto show = callMap.find(KeyOf(unit));
    if (show == callMap.end()) return;
    // Holds the key and number instead of the entry, which may be gone or replaced by then. If
    // show 4 was answered and the unit is shown again as 5, the timer of 4 sees 5 and leaves it
    // alone.
    auto giveUp = [key = show->first, number = show->second.number, evenIfStarted] {
        auto& shows = Instance()->callMap;
        auto waiting = shows.find(key);
        if (waiting == shows.end() || waiting->second.number != number) return;
        // The timer set by `showAd` spares a film that has started; the one set by `OnClosed`
        // gives up either way.
        if (waiting->second.hasStarted && !evenIfStarted) return;
        shows.extract(waiting).mapped().callback(false);
    };
    GHandler::WaitForMillSeconds(int64_t(seconds * 1000), giveUp);
}

// ---- the statistics ----

std::string InternalHelper::getAdName(AdType pool) {
    constexpr const char* names[]{"ScreenAd",    "Video",        "Banner", "ScreenVideo",
                                  "NativeModel", "NativeRender", "OpenAd"};
    return size_t(pool) < std::size(names) ? names[size_t(pool)] : "unkown";
}

// The same refusal over and over is told once in a while.
void InternalHelper::Report(int position, AdType pool, const std::string& action, const std::string& network) {
    std::string name = getAdName(pool) + "Request";
    PlatGP::SendFacebookLog(name, action);
    PlatGP::SendFirebaseLog(name, action);
    if (pool == AdType::FloatIcon) return PlatGP::SendLTLog(network, pool, 0, name, action);
    // The time is renewed even when nothing is sent below, so with "no_ready" sent at second 10,
    // requests at 11, 12 and 13 stay silent and one at 15 is sent.
    int now = int(Clock::SinceStart()), last = std::exchange(playResultLogMap[pool], now);
    bool mayRepeat = lastSendAction == "playing" || lastSendAction == "no_ready";
    if (action == "no_data" || action == "no_advance" || (mayRepeat && now - last <= 1)) return;
    lastSendAction = action;
    PlatGP::SendLTLog(network, pool, position, name, action);
}

// ---- what was set ----

static constexpr const char* vip = "__ad_vip__";
bool InternalHelper::VIP() { return Preferences::GetInt(vip) == 1; }
void InternalHelper::SetVIP(bool on) { Preferences::SetInt(vip, on); }

static std::vector<int> PositionsOf(const std::string& text) {
    std::vector<int> positions;
    // A part that isn't a number counts as 0 instead of being dropped.
    for (const std::string& part : Text::Split(text, ",")) positions.push_back(Numbers::ParseInt(part).value_or(0));
    return positions;
}
static std::string PositionText(AdType type) {
    const AdPool* pool = PushDataManager::Instance()->FindPool(type);
    return pool ? pool->positions : "";
}

std::string InternalHelper::getDisplayPosInfo(AdType pool) {
    Json positions = Json::array();
    // Films are asked for with negative positions, so the sign is forced whichever way it was
    // written: "3,-5" gives [-3,-5].
    for (int each : PositionsOf(PositionText(pool))) positions.push_back(-std::abs(each));
    return JsonHelper::ToText(positions);
}

bool InternalHelper::checkCanShowAdEnter(AdType pool, int position) {
    std::string text = PositionText(pool);
    if (text.empty() || text == "all") return true;
    // "none" is tested by itself because `PositionsOf` would turn it into 0, which would then
    // match position 0.
    return text != "none" && std::ranges::count(PositionsOf(text), position) > 0;
}

// ---- banners ----

void BannerController::request(int position, const std::string& bgColor, bool bottom, Callback<bool> callback) {
    // Captures copies, since the wish outlives this call. Running it leads through
    // `QAdsAPI::ShowBanner` back to here and stores the wish anew.
    wish = [=] { QAdsAPI::ShowBanner(position, bgColor, bottom, callback); };
}
void BannerController::onBannerLoaded() {
    // Runs a copy because the call assigns `wish`; run in place, the function and its captured
    // values would be destroyed while still in use.
    if (std::function<void()> again = wish) again();
}
