// What the characters of the home island order: which dishes there are, which ones the player's kitchen can make, and
// what each character waits for.
//
// Five ingredients are in use. A dish that needs a sixth retires the oldest one, and what asked for that is forgotten.
#pragma once

#include <string>
#include <vector>

#include "features/orders/MaterialOrder.h"
#include "game/core/tables/UberDictionary.h"
#include "game/core/time/SteadyDate.h"
#include "game/objects/definitions/ChainNameManager.h"

class Level;
class MatchObjectDefinition;
struct Reward;

struct FoodData {
    struct Need {
        IngredientType type;
        int count;
    };
    int ID = 0;  // from 1 on, in the order in which the island learns them
    std::vector<Need> needs;
    int NeedTime = 0;  // seconds
    std::string FoodDefinitionName;
    int UnLockLevel = 0;  // of the home island

    bool HasIngredient(IngredientType type) const;
    const MatchObjectDefinition& Kind() const;
    MaterialOrder Ingredients() const;         // with how many there are in stock
    std::vector<Reward> GetRewardObj() const;  // what the dish gives on a tap
};

enum class FoodMakeState { NotMaking, Making, Ready };

// What one character waits for. It cooks by the clock, also while nobody plays.
struct FoodDataVO {
    int foodID = 0, roleIndex = 0;  // the character's number, less 1
    bool isStartMakeing = false;
    SteadyDate startTime;

    const FoodData& Food() const;
    FoodMakeState GetState() const;
    int RemainTime() const;    // seconds
    bool CanMakeFood() const;  // all ingredients are there
    // Takes the ingredients; false when one is missing.
    bool StartMake();
};

class FoodManager {
public:
    static constexpr int MaxOrderCount = 6, MaxRandomFoodCount = 7, MaxIngredientCount = 5;

    static void LoadData();
    static inline UberDictionary<int, FoodData> foodDataList{"_Data_Food_Menu", "FoodManager"};

    // ---- orders ----
    static inline std::vector<FoodDataVO> recordFoodData;
    static FoodDataVO* GetFoodVO(int roleIndex);
    // Unless it has one, or there is nothing for it.
    static void AddOrder(int roleIndex);
    // The dish lies on the board, also before its time. False, and nothing happens, without room for it.
    static bool EndMake(int roleIndex);

    // ---- dishes and ingredients ----
    static void UnLockFood(int islandLevel);
    static void GetPlayerIngredientList(const Level& home);  // as the island is entered
    // That crop, or one of the newest ingredient in place of one that nobody cooks with any more.
    static std::string CropInUse(const std::string& crop);
    static bool IsUnlocked(const FoodData& food) { return food.ID <= curUnlockFoodID; }
    static inline int curUnlockFoodID = 0;                                 // the last one
    static inline std::vector<int> newFoodIDList;                          // nobody has ordered these yet
    static inline std::vector<int> curLevelUnlockFoodList;                 // those that came last
    static inline bool isNewIngredient = false;                            // the last level brought an ingredient
    static inline std::vector<IngredientType> PlayerIngredientList;        // in use, the oldest first
    static inline std::vector<IngredientType> PlayerRemoveIngredientList;  // retired
};
