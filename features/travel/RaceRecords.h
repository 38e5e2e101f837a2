// What is saved of the races on all islands, by the island's level.
#pragma once

#include <string>
#include <vector>

#include "game/save/records/SaveFields.h"

// One who takes part.
struct SaveData_RaceItem {
    std::string name;
    int score = 0;
    int roleIconIndex = 0, frameIndex = 0;  // his head, and its frame
    static const SaveFields<SaveData_RaceItem> fields;
};

struct SaveData_EventRace {
    std::string levelName;
    bool isServerPass = false;  // of an island by download: it goes when that is neither the present nor the last one
    // Dates are file times.
    int64_t lastRefreshTime = 0;  // the race began
    int64_t lastOfflineTime = 0;  // up to which the others have scored while the player was away
    int64_t endTime = 0;          // isn't saved
    int currentEventId = 0, rankScore = 0, rankLevel = 0, rankIndex = 0;
    int scoreRewardMark = 0;  // bit N-1: the reward of level N was claimed
    bool rankRewardReceived = false, haveHandleLastEventData = false;
    std::vector<SaveData_RaceItem> saveData_RaceItems;  // the others
    // The race before.
    int lastEventId = 0, lastRankScore = 0, lastScoreRewardMark = 0, lastRankLevel = 0, lastRankIndex = 0;
    bool lastRankRewardReceived = false;
    std::vector<SaveData_RaceItem> saveData_RaceItems_Last;  // with the player
    static const SaveFields<SaveData_EventRace> fields;

    static std::vector<SaveData_EventRace> raceList;  // kept with the player's journeys
};
