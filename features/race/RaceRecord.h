// What is saved of an island's race, and of its player's rank. Keys below 100 are as old as the game.
#pragma once

#include "features/race/EventRaceItem.h"
#include "game/lands/LandType.h"

struct SaveData_EventRace {
    std::string levelName;
    // Dates are file times.
    int64_t lastRefreshTime = 0;  // the race began
    int64_t lastOfflineTime = 0;  // up to which the others have scored
    int currentEventId = 0, rankScore = 0, rankLevel = 0, rankIndex = 0;
    int scoreRewardMark = 0;  // bit N-1: the reward of level N was claimed
    bool rankRewardReceived = false;
    std::vector<EventRaceItem> saveData_RaceItems;  // the others
    bool isServerPass = false;                      // of the island that the publisher sends
    // The race before; it waits to be shown, or nothing of it counts.
    bool haveHandleLastEventData = false;
    int lastEventId = 0, lastRankScore = 0, lastScoreRewardMark = 0, lastRankLevel = 0, lastRankIndex = 0;
    bool lastRankRewardReceived = false;
    std::vector<EventRaceItem> saveData_RaceItems_Last;

    LandType land{};
    int64_t endTime = 0;
    std::string eventName, lastEventName, lastLevelName;
    int64_t lastStart = 0, lastEnd = 0;
    static const SaveFields<SaveData_EventRace> fields;
};
