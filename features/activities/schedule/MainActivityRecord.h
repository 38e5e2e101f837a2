// What is saved of the home island's events, in "_MainActivity": all in shares, which each event keeps in its own
// source.
//
//     static const bool kept = MainActivityShares::Keep(4, "harvest exchanges", &exchanges);
#pragma once

#include "game/save/records/Shares.h"

struct SaveData_MainActivity : SharedFile<SaveData_MainActivity> {
    static const SaveFields<SaveData_MainActivity> fields;
};
using MainActivityShares = RecordShares<SaveData_MainActivity>;

// A puzzle with its track.
struct SaveData_LimitedBuild {
    std::string eventName;
    int normalRewardMak = 0, totalExp = 0;
    bool haveHandleLastEventData = false;
    int pieceCount = 0;
    std::vector<int> piecePos;
    int unlockPieceMark = 0, extraRewardMak = 0;
    bool haveBuyBattlePass = false;
    static const SaveFields<SaveData_LimitedBuild> fields;
};

// The events that follow each other.
struct SaveData_LimitedEvent {
    std::string eventName;
    int normalRewardMak = 0, totalExp = 0;
    bool haveHandleLastEventData = false;
    int64_t buffEndTime = 0;
    int logMark = 0, curStage = -1;
    std::vector<int> optionalRewards{-1, -1, -1}, optionalIds{-1, -1, -1};
    static const SaveFields<SaveData_LimitedEvent> fields;
};
