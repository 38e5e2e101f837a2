// The food orders of the home island.
#pragma once

#include <string>
#include <vector>

#include "engine/host/Log.h"
#include "game/core/tables/UberDictionary.h"

struct FoodData {
    std::string FoodDefinitionName;  // the kind of object
};

class FoodManager {
public:
    static void GetPlayerIngredientList() { UNBUILT("food orders"); }
    static void UnLockFood(int islandLevel) {}
    static inline std::vector<int> curLevelUnlockFoodList;  // what the island's last new level brought
    static inline UberDictionary<int, FoodData> foodDataList{"foodDataList", "FoodManager"};
};
