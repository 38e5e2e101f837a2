// The publisher's class for films and other advertisements. It answers by messages to `LoadEvents`.
#pragma once

#include "engine/scene/Event.h"
#include "game/sdk/ads/PushDataManager.h"
#include "game/sdk/results/BaseResult.h"

// Wraps the platform's class so that the rest deals in units and pools instead of method names.
// `Send` carries commands and `Ask` fetches a value at once, both through the one object that
// `Sdk` holds. Loading and showing describe a unit with the same `ToJson`; what becomes of it
// arrives later as events, under the object name given to `setEventObjName`.
class PlatGP {
public:
    // True: a unit is used up when it is shown; else when it has been played.
    static inline bool isCN = false;

    static bool HasAdType(const std::string& network, AdType type) { return Sdk().Ask("hasAdType", false, network, type); }
    static void GetAdConfig(Callback<const std::string&> callback);
    static std::string GetDefaultAdConfig() { return Sdk().Ask("getDefaultAdConfig", std::string()); }
    static void setEventObjName(const std::string& name) { Sdk().Send("setEventObjName", name); }
    static void LoadAd(AdType pool, const std::vector<AdDetail*>& units);
    // True means only that the message was sent. `InternalHelper::showAd` takes false as an error,
    // and learns through events how a show went.
    static bool ShowAd(int position, AdType pool, const AdDetail& unit) {
        return Sdk().Send("ShowAd", position, JsonHelper::ToText(ToJson(pool, unit)));
    }
    static int GetBannerHeight() { return Sdk().Ask("getBannerHeight", 0); }
    static bool IsBannerShown() { return Sdk().Ask("isBannerShown", false); }
    static void HideBanner() { Sdk().Send("hideBanner"); }
    static void CloseFloatIcon() { Sdk().Send("CloseFloatIcon"); }

    static void SendLTLog(const std::string& network, AdType type, int position, const std::string& message,
                          const std::string& unit) {
        Sdk().Send("sendLTLog", network, type, position, message, unit);
    }
    static void SendFirebaseLog(const std::string& category, const std::string& action) {
        Sdk().Send("sendFirebaseLog", category, action);
    }
    static void SendFacebookLog(const std::string& event, const std::string& data) {
        Sdk().Send("sendFacebookLog", event, data);
    }

    static Json ToJson(AdType pool, const AdDetail& unit);

private:
    static SdkClass& Sdk() {
        // Created at the first call and shared by all later ones.
        static SdkClass ads("com.vantic.sdks.AdAPIV2");
        return ads;
    }
};
