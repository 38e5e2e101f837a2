// Keeps something ready to be shown in each pool, since loading takes long and often fails: asks for the best units
// first, gives up on those that fail too often, and tries these again after some minutes.
#pragma once

#include "game/sdk/ads/PushDataManager.h"

struct EventData;

class LoaderManager {
public:
    static void startInit();  // once it is known what there is
    static void startLoad(AdType pool);
    static AdDetail* getReadyAd(AdType pool);  // the best one

    // What the publisher tells of a unit; none when it isn't known.
    static void OnLoaded(bool ok, AdDetail* unit, const EventData& data);
    static void OnPlayed(bool ok, AdDetail* unit, const EventData& data);
    static void OnClosed(AdType pool);

    static bool NeedCacheNext(AdType pool);
    static std::vector<AdDetail*> getNextLoadItems(AdType pool);

private:
    static bool checkCanLoad(AdType pool, const AdDetail& unit);
    static void loadResult(bool ok, AdDetail& unit);
    static void ResetFailStatus(AdPool& pool);
    static void RetryLater(AdType pool);
};
