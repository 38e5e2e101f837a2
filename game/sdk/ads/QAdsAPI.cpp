/*
 * The entrance for the game: starts the module, turns requests into pools and places for
 * `InternalHelper`, and answers questions about what may show. `closeAds` is checked ahead of each
 * step towards the platform, so with it set nothing is started, shown or hidden. The time of day
 * is kept here as well.
 */
#include "game/sdk/ads/QAdsAPI.h"

#include "engine/host/Clock.h"
#include "engine/io/Preferences.h"
#include "game/sdk/ads/AdHelper.h"
#include "game/sdk/ads/InternalHelper.h"
#include "game/sdk/ads/LoadEvents.h"
#include "game/sdk/ads/PlatGP.h"

static constexpr const char* firstEnter = "firstEnterGameTime";

void QAdsAPI::InitSDK() {
    Log::Info("Init Ads Module");
    if (closeAds) return;
    Preferences::SetText(firstEnter, Date::Now().ToText().substr(0, 10));
    // The receiver is in place before the configuration is asked for, so events of the loads that
    // follow have somewhere to go.
    LoadEvents::Create();
    ADChargeCallback::newInstance();
    AdHelper::Instance()->LoadADConfig();
}

// ---- showing ----

AdStatus QAdsAPI::ShowAd(int position, Callback<bool> callback) {
    if (closeAds) return AdStatus::ERROR;
    // The sign of the position picks the pool: -2 is a film, 2 an interruption. The colour is set
    // to empty text, which `ToJson` sends as text; left out, it would be null.
    return InternalHelper::Instance()->showAd(position, position < 0 ? AdType::Video : AdType::AD, {.bgColor = ""},
                                              std::move(callback));
}

AdStatus QAdsAPI::ShowBanner(int position, const std::string& bgColor, bool bottom, Callback<bool> callback) {
    if (closeAds) return AdStatus::ERROR;
    // The wish is noted before the attempt, so a banner that isn't ready now is shown once one is
    // loaded. It keeps its own copy of the call-back, as the original is moved away below.
    BannerController::request(position, bgColor, bottom, callback);
    return InternalHelper::Instance()->showAd(position, AdType::Banner, {.bottom = bottom, .bgColor = bgColor},
                                              std::move(callback));
}

AdStatus QAdsAPI::ShowFloatIcon(int position, const std::string& x, const std::string& y, Callback<bool> callback) {
    if (closeAds) return AdStatus::ERROR;
    return InternalHelper::Instance()->showAd(position, AdType::FloatIcon, {.offsetX = x, .offsetY = y},
                                              std::move(callback));
}

int QAdsAPI::GetBannerHeight() { return closeAds ? 0 : PlatGP::GetBannerHeight(); }
bool QAdsAPI::HasBannerShow() { return !closeAds && PlatGP::IsBannerShown(); }
void QAdsAPI::HideBanner() {
    if (closeAds) return;
    // Without this, the next banner to be loaded would bring the hidden one back.
    BannerController::cancelReplaceLogic();
    PlatGP::HideBanner();
}
void QAdsAPI::CloseFloatIcon() {
    if (!closeAds) PlatGP::CloseFloatIcon();
}

// ---- asking ----

bool QAdsAPI::hasReadyAd(int position, AdType pool) { return !closeAds && InternalHelper::getNextPlayAd(position, pool); }
bool QAdsAPI::canPlayToday(int position, AdType pool) {
    return !closeAds && PushDataManager::Instance()->checkCanPlayToday(position, pool);
}
std::string QAdsAPI::getDisplayPosInfo(AdType pool) { return closeAds ? "" : InternalHelper::getDisplayPosInfo(pool); }
bool QAdsAPI::checkCanShowEnter(AdType pool, int position) {
    return canPlayToday(position, pool) && InternalHelper::checkCanShowAdEnter(pool, position);
}

// ---- the time ----

Date QAdsAPI::Now() {
    // Counts from the start of the program once a time was set, so later changes to the device's
    // clock don't matter. Until then the device's clock is used.
    const auto& start = AdHelper::Instance()->startOfProgram;
    return start ? start->AddSeconds(Clock::SinceStart()) : Date::Now();
}
// Stores when the program must have started: 12:00:00 set at second 100 gives 11:58:20, and at
// second 160 `Now` returns 12:01:00.
void QAdsAPI::SetNow(Date now) { AdHelper::Instance()->startOfProgram = now.AddSeconds(-Clock::SinceStart()); }
// Falls back to the present when nothing readable is stored.
Date QAdsAPI::FirstInitTime() { return Date::Parse(Preferences::GetText(firstEnter)).value_or(Date::Now()); }
