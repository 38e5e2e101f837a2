// What is saved of a pass. Its first sixteen keys are as old as the game; the dates of the period before, and which
// pass it was, stand under newer ones.
#pragma once

#include "game/lands/LandType.h"
#include "game/save/records/SaveFields.h"

struct SaveData_BattlePass {
    // The period that runs, or was the last to run: its start as a file time, and bit N-1 for each level received.
    int64_t lastRefreshTime = 0;
    int normalRewardMak = 0, extraRewardMak = 0, energyRewardMark = 0;
    int totalExp = 0;
    bool haveBuyBattlePass = false;
    int currentEventId = 0;                // its place among the island's passes, from 1
    bool haveHandleLastEventData = false;  // it is over
    std::string levelName;                 // its island
    int logMark = 0;                       // levels that were reported
    bool isServerPass = false;
    // The one before.
    int lastNormalRewardMark = 0, lastExtraRewardMark = 0, lastEnergyRewardMark = 0;
    int lastTotalHp = 0;
    bool lastBattlePassBuyed = false;
    int lastEventId = 0;

    LandType land{};  // none in older records
    int64_t endTime = 0, lastStart = 0, lastEnd = 0;
    std::string eventName, lastEventName, lastLevelName;
    bool isPaidAhead = false;  // the next period is bought already
    static const SaveFields<SaveData_BattlePass> fields;
};
