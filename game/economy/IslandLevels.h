// The levels of the islands: the experience that each takes, and what the player gets for it. Islands without a table
// have none.
#pragma once

#include <string>
#include <vector>

#include "game/core/tables/UberDictionary.h"
#include "game/economy/ItemData.h"

class Level;

struct LevelExpDataA {
    std::string LevelName;
    int Level = 0;
    int NextNeedExp = 0;                                       // to reach the next one
    std::vector<int> LevelRewardIDList, LevelRewardCountList;  // for leaving this one
};

class IslandLevels {
public:
    static void Load();
    static int MaxLevel(const std::string& levelName);
    static const LevelExpDataA* GetExpData(const std::string& levelName, int level);
    static std::vector<ItemData> GetLevelReward(const std::string& levelName, int level);
    static void CreditLevelReward(const Level& island, int level);

    static inline UberDictionary<std::string, std::vector<LevelExpDataA>> m_LevelExpDataList{"LevelExpData",
                                                                                             "IslandLevels"};
};
