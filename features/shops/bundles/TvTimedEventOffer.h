// What the live event offers for a time: a dragon, some of the event's currency, and coins. Nothing loads one yet.
#pragma once

#include <optional>
#include <string>
#include <vector>

class MatchObjectDefinition;
struct TvEventDefinition;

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
    // An event without a dragon offers nothing; an earlier offer stays.
    static void LoadTimedOffer(const TvEventDefinition* event);
    static const TvTimedEventOffer* GetCurrentOffer() { return offer ? &*offer : nullptr; }
    static std::string GetUniqueEventIdForTimedOffer(const TvEventDefinition& event);
    static void OnPurchaseEventOffer(const TvEventDefinition& event);

private:
    static inline std::optional<TvTimedEventOffer> offer;
};
