// The part of the publisher's SDK that shows films and advertisements: `QAdsAPI`, as `KetraSDK` offers it.
#pragma once

#include "game/sdk/ads/QAdsAPI.h"

class Push {
public:
    // Whether it was played, what it was, how it ended, and a number that is always 0.
    using Result = Callback<bool, PushType, AdPlayResultCode, int>;

    static void ShowAdAndVideo(int position, Result result);
    static void ShowFloatIcon(int position, int offsetX, int offsetY, Result result) {
        QAdsAPI::ShowFloatIcon(position, std::to_string(offsetX), std::to_string(offsetY),
                               Told(position, std::move(result)));
    }
    static void closeFloatIcon() { QAdsAPI::CloseFloatIcon(); }
    static void ShowBanner(int position, Callback<bool> shown, bool bottom = true, const std::string& bgColor = "") {
        QAdsAPI::ShowBanner(position, bgColor, bottom, std::move(shown));
    }
    static int GetBannerHeight() { return QAdsAPI::GetBannerHeight(); }
    static void HideBanner() { QAdsAPI::HideBanner(); }
    static bool HasBannerShow() { return QAdsAPI::HasBannerShow(); }
    static void SetIsVIP(bool isVIP);

    static bool hasAdType(int) { return true; }
    static bool canPlayToday(int position, PushType type) {
        return QAdsAPI::canPlayToday(position, type == PushType::AD ? AdType::AD : AdType::Video);
    }
    static void checkIsVideoReady(Callback<bool> callback) { callback(QAdsAPI::hasReadyAd(0, AdType::Video)); }
    static void checkIsScreenAdReady(int position, Callback<bool> callback) {
        callback(QAdsAPI::hasReadyAd(position, AdType::AD));
    }
    static std::vector<int> getVideoDisplayPosInfo();
    static bool checkCanDisplayVideoEnter(int position) { return QAdsAPI::checkCanShowEnter(AdType::Video, position); }

    // There is none on this platform.
    static void ShowNative(int, Callback<bool> callback) { callback(false); }
    static bool canShowMoreGame() { return false; }

private:
    static Callback<bool> Told(int position, Result result);
};
