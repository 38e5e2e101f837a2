// What the live event offers for a time: a dragon, some of the event's currency, and coins.
#pragma once

#include <string>
#include <vector>

#include "engine/host/Log.h"

class MatchObjectDefinition;

struct TvTimedEventOffer {
    std::string EventCurrencySprite;
    const MatchObjectDefinition* ResourceDefinition = nullptr;
    int ResourceAmount = 0;
    const MatchObjectDefinition* DragonDefinition = nullptr;
    int GoldAmount = 0;
    std::vector<std::string> SoftCurrencyRewards;
};

class TvTimedEventOfferManager {
public:
    static const TvTimedEventOffer* GetCurrentOffer() {
        UNBUILT("offers of live events");
        return nullptr;
    }
};
