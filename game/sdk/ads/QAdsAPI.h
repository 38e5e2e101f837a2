// The ad module's face: films for a reward, and what else the publisher could show. The game asks only for films, through
// `VideoUtil`.
#pragma once

#include "engine/scene/Event.h"
#include "engine/text/Date.h"
#include "game/sdk/ads/AdType.h"

class QAdsAPI {
public:
    static inline bool closeAds = false;  // switches it all off

    static void InitSDK();
    // The call-back hears whether it was played to its end. Below 0 lie the positions of films for a reward.
    static AdStatus ShowAd(int position, Callback<bool> callback);
    static AdStatus ShowBanner(int position, const std::string& bgColor, bool bottom, Callback<bool> callback);
    static AdStatus ShowFloatIcon(int position, const std::string& x, const std::string& y, Callback<bool> callback);
    static int GetBannerHeight();
    static void HideBanner();
    static bool HasBannerShow();
    static void CloseFloatIcon();

    static bool hasReadyAd(int position, AdType pool);
    static bool canPlayToday(int position, AdType pool);
    static std::string getDisplayPosInfo(AdType pool);
    static bool checkCanShowEnter(AdType pool, int position);

    // The publisher's clock, once it has told the time. Its days count for what may play in a day.
    static Date Now();
    static void SetNow(Date now);
    static Date FirstInitTime();  // midnight of the day on which the game was last started
};
