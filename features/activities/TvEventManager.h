// The live event and its level.
#pragma once

#include <string>
#include <vector>

#include "engine/host/Log.h"
#include "engine/scene/Enumeration.h"

ENUMERATION(EventState, Countdown, Live, Finished)
struct TvEventDefinition {
    std::string EventName;
    EventState state = EventState::Countdown;
    int64_t eventEnd = 0;  // a file time
    bool hasTimedOffer = false;
    // Its offer for a time, see TvTimedEventOffer.
    std::string LevelId, DragonId, EventResourceId, EventResourceIconSpriteName;
    int EventCurrency = 0, SoftCurrency = 0;
    std::vector<std::string> SoftCurrencyRewards;
    int ShopUnlockThreshold = 0, OfferNotificationThreshold = 0;  // cells that are healed
};

class TvEventManager {
public:
    static inline const TvEventDefinition* eventDefinition = nullptr;  // the current one
    static bool IsLiveLevel(const std::string& levelID) {
        UNBUILT("live events");
        return false;
    }
    static void FetchNewEventIfDue() { UNBUILT("live events"); }
    // Answers what the tiers hold that were reached by it.
    static std::vector<std::string> RecieveEventCurrency(int amount) {
        UNBUILT("live events");
        return {};
    }
};
