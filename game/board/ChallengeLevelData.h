// One of the three challenges of a level that is played against the clock, each longer to prepare for and better paid
// than the one before.
#pragma once

#include <string>

#include "engine/scene/Enumeration.h"

class ExcelRow;
class MatchObjectDefinition;

ENUMERATION(ChallengeLevelDifficultyID, Level1, Level2, Level3)

struct ChallengeLevelData {
    ChallengeLevelData(const ExcelRow& row, const std::string& rewardColumn, const std::string& costColumn,
                       float timeLimit, ChallengeLevelDifficultyID difficulty, float v1TimeLimit);
    const MatchObjectDefinition* Reward = nullptr;
    int RewardDupeCostGems = 0;  // for taking it twice
    ChallengeLevelDifficultyID Difficulty;
    float TimeLimit;  // seconds, as the variant of the game has it
};
