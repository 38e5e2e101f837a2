/*
 * Maps the fields of two event records to numbered save keys, and derives from them whether an
 * event is over and what its ladder of prizes is.
 */
#include "features/activities/live/EventRecords.h"

#include "game/core/time/SyncTime.h"

// The numbers identify the fields in the save, so they must stay the same when fields are moved or
// renamed.
SAVE_FIELDS(SaveData_Event, Key(0, &R::m_eventId), Key(1, &R::m_eventProgress), Key(2, &R::m_hasUserStartedEvent),
            Key(3, &R::m_timeOfLastFreeGacha), Key(4, &R::m_timeOfEventEnd), Key(5, &R::m_hasTeaserBeenShown),
            Key(6, &R::m_hasEventStartedBeenShown), Key(7, &R::m_eventName), Key(8, &R::m_rewardIds),
            Key(9, &R::m_rewardProgressThresholds), Key(10, &R::m_hasUserSeenEventUpSellPopup),
            Key(11, &R::m_hasUserSeenDoubleOffer), Key(12, &R::m_eventAtlasName), Key(13, &R::m_eventIconName))

SAVE_FIELDS(SaveData_Event_Challenge, Key(0, &R::m_leaderboardKey), Key(1, &R::m_hasPlayerEnteredEvent),
            Key(2, &R::m_timeOfEventEnd), Key(3, &R::m_hasPlayerReceivedFinalReward), Key(4, &R::m_rawJson),
            Key(5, &R::m_cumulativeScore))

static bool IsPast(int64_t second) { return SyncTime::UtcNow() > Date::FromUnixSeconds(second); }
bool SaveData_Event::IsEventOver() const { return IsPast(m_timeOfEventEnd); }
bool SaveData_Event_Challenge::IsEventOver() const { return IsPast(m_timeOfEventEnd); }

TvEventLadder SaveData_Event::Tiers() const {
    TvEventLadder tiers;
    // Stops at the shorter list: three prizes with two thresholds make two tiers.
    for (size_t i = 0; i < std::min(m_rewardIds.size(), m_rewardProgressThresholds.size()); ++i)
        tiers.push_back({m_rewardProgressThresholds[i], m_rewardIds[i]});
    return tiers;
}
