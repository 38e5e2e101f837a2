// A live event: it is played on a level of its own, where what the player does earns points, and these reach one prize
// after the other.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/text/Date.h"
#include "game/core/GameActionHandler.h"
#include "game/objects/Rarity.h"
#include "game/objects/definitions/CategoryID.h"

class MatchObjectDefinition;

struct TvEventRewardTier {
    int scoreThreshold = 0;  // from so many points on
    std::string rewardId;    // a kind of board object
};
using TvEventLadder = std::vector<TvEventRewardTier>;

// How far so many points lead on the ladder.
struct TvEventProgress {
    int level = 0;  // of the tier that fills up; as many as there are tiers once the last one is passed
    int pointsInCurrentTier = 0, progressInCurrentTier = 0;
    std::string rewardId;

    // None on an empty ladder.
    static std::optional<TvEventProgress> Of(const TvEventLadder& tiers, int points);
    static int TiersReached(const TvEventLadder& tiers, int points);
    float relativeProgressInCurrentTier() const {
        return pointsInCurrentTier > 0 ? float(progressInCurrentTier) / float(pointsInCurrentTier) : 0;
    }
};

// What earns points, and how many: the product of all factors that fit the thing it is done with.
struct TveventActionRewardMultiplier {
    std::string PrefabName;  // any when empty, as with the others
    CategoryID Category = CategoryID::ANY;
    RarityID BreedRarity = RarityID::NONE;
    int Level = 0;
    int CurrencyMultiplier = 0;

    bool Fits(const MatchObjectDefinition& kind) const;
};
struct TvEventActionReward {
    GameActionTypeID Action = GameActionTypeID::None;
    std::vector<TveventActionRewardMultiplier> Multipliers;

    int PointsFor(GameActionTypeID action, const MatchObjectDefinition& kind) const;
};

ENUMERATION(EventState, Countdown, Live, Finished)
struct TvEventDefinition {
    std::string EventName;
    Date eventStart, eventEnd;  // UTC
    TvEventLadder rewardTiers;
    TvEventActionReward ActionReward;
    std::string LevelId;            // where it is played
    int DragonPowerThreshold = 25;  // of all dragons at home together, to take part
    std::string TeaserPicture;
    // Its offer for a time, see TvTimedEventOffer.
    bool hasTimedOffer = false;
    std::string DragonId, EventResourceId, EventResourceIconSpriteName;
    int EventCurrency = 1100, SoftCurrency = 3000;
    std::vector<std::string> SoftCurrencyRewards;
    int ShopUnlockThreshold = 70, OfferNotificationThreshold = 2;  // cells that are healed

    EventState GetEventState() const;
    TimeSpan GetTimeUntilEventStarts() const;
    TimeSpan GetTimeUntilEventEnds() const;

    // The two largest units, "2 days, 3 hours" or "26h 5m"; seconds stand alone.
    static std::string FormatTimeSpan(TimeSpan span);
    static std::string FormatTimeSpanWithUnits(TimeSpan span);
};
