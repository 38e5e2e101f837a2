// What the player has reached in each live event: its prizes may be bought some time after its end.
#pragma once

#include "features/activities/live/TvEventDefinition.h"
#include "game/save/records/SaveFields.h"

struct SaveData_Event {
    std::string m_eventId;
    int m_eventProgress = 0;  // points
    bool m_hasUserStartedEvent = false;
    int64_t m_timeOfLastFreeGacha = 0;
    int64_t m_timeOfEventEnd = 0;  // seconds since 1970, UTC
    bool m_hasTeaserBeenShown = false, m_hasEventStartedBeenShown = false;
    std::string m_eventName;
    std::vector<std::string> m_rewardIds;
    std::vector<int> m_rewardProgressThresholds;
    bool m_hasUserSeenEventUpSellPopup = false, m_hasUserSeenDoubleOffer = false;
    std::string m_eventAtlasName, m_eventIconName;
    static const SaveFields<SaveData_Event> fields;

    bool IsEventOver() const;
    TvEventLadder Tiers() const;
};

// The same of a competition. None is held any more.
struct SaveData_Event_Challenge {
    std::string m_leaderboardKey;
    bool m_hasPlayerEnteredEvent = false;
    int64_t m_timeOfEventEnd = 0;
    bool m_hasPlayerReceivedFinalReward = false;
    std::string m_rawJson;
    int m_cumulativeScore = -1;
    static const SaveFields<SaveData_Event_Challenge> fields;

    bool IsEventOver() const;
};
