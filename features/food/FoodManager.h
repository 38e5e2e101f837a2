// The food orders of the home island.
#pragma once

#include <string>
#include <vector>

#include "engine/host/Log.h"
#include "game/core/tables/UberDictionary.h"
#include "game/objects/definitions/ChainNameManager.h"

struct FoodData {
    std::string FoodDefinitionName;  // the kind of object
};

class FoodManager {
public:
    static void GetPlayerIngredientList() { UNBUILT("food orders"); }
    // What the crops of a chain yield.
    static std::string GetIngredientName(const std::string& cropChain) {
        UNBUILT("crops");
        return "";
    }
    // Of a character that is awake, by its number from 0.
    static void AddOrder(int role, bool delay) { UNBUILT("food orders"); }
    static void UnLockFood(int islandLevel) {}
    static inline std::vector<IngredientType> PlayerIngredientList;  // what the player's orders need
    static inline std::vector<int> curLevelUnlockFoodList;           // what the island's last new level brought
    static inline UberDictionary<int, FoodData> foodDataList{"foodDataList", "FoodManager"};
};

class FoodIngredientManager {
public:
    // What the ingredient grows on, by its step.
    static std::string GetFoodChainName(IngredientType type, int index) {
        UNBUILT("crops");
        return "";
    }
};
