// Decides whether something may be shown now, shows it, and tells whoever asked how it ended.
#pragma once

#include "engine/scene/Event.h"
#include "game/sdk/ads/PushDataManager.h"

class InternalHelper : public SingletonMgr<InternalHelper> {
public:
    // The call-back hears once whether it was watched to its end; at once when nothing is shown.
    AdStatus showAd(int position, AdType pool, const AdPlace& place, Callback<bool> callback);
    static AdDetail* getNextPlayAd(int position, AdType pool);  // what would be shown; chance isn't asked

    // What the publisher tells.
    void OnStarted(const AdDetail& unit);
    bool wasShown = false;  // what was asked for last
    void OnClosed(const AdDetail& unit);
    void Answer(const AdDetail& unit, bool watched);

    static bool VIP();  // is never interrupted
    static void SetVIP(bool on);
    static std::string getAdName(AdType pool);  // for the statistics

    // Where the pool may show, as the publisher set it.
    static std::string getDisplayPosInfo(AdType pool);
    static bool checkCanShowAdEnter(AdType pool, int position);

private:
    struct Decision {
        AdStatus status;
        const char* action;  // for the statistics
        AdDetail* unit = nullptr;
    };
    struct Show {
        Callback<bool> callback;
        int number;
        bool hasStarted = false;
    };
    Decision Decide(int position, AdType pool) const;
    void Report(int position, AdType pool, const std::string& action, const std::string& network);
    void FailLater(const AdDetail& unit, double seconds, bool evenIfStarted);

    std::map<std::string, Show> callMap;  // by unit, until the publisher has told how it ended
    int shows = 0;
    std::map<AdType, double> playStatusMap;  // when the pool's last one began
    std::map<AdType, int> playResultLogMap;  // when it was last asked for
    std::string lastSendAction;
};

// A banner that is asked for stands until it is hidden, also when none is loaded yet.
class BannerController {
public:
    static void request(int position, const std::string& bgColor, bool bottom, Callback<bool> callback);
    static void onBannerLoaded();
    static void cancelReplaceLogic() { wish = nullptr; }

private:
    static inline std::function<void()> wish;
};
