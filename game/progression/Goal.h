// One goal of a level, a row of a goal table.
#pragma once

#include <string>

#include "engine/scene/Enumeration.h"
#include "game/board/FogGroupID.h"

namespace Enums {
// Home and event levels have their goals in three rows, of which the first uncompleted one each is in play.
ENUMERATION(GoalChainID, NONE = -1, A, B, C)
}  // namespace Enums

struct SaveData_Goal;

class Goal {
public:
    std::string LevelID, LocalID;
    Enums::GoalChainID ChainID = Enums::GoalChainID::NONE;
    int ChainQuestNumber = 0;  // its place in the chain, from 1
    FogGroupID FogGroup = FogGroupID::NONE;
    int TimesToComplete = 1, TimesDoneSoFar = 0;
    int UnfogExp = 0;  // for the island, when its fog is opened
    bool m_completed = false, m_everViewed = false;
    bool Complete() const { return m_completed; }
    std::string ToString() const { return LevelID + " " + LocalID; }

    SaveData_Goal GetSaveDataObject() const;
    void InitFromSaveData(const SaveData_Goal& saved);
};
