// Keeps the goals of all levels, and counts for those of the current one what happens in it.
#pragma once

#include <memory>
#include <vector>

#include "game/core/tables/UberDictionary.h"
#include "game/goals/Goal.h"

// An island that is bought with money or gems.
struct ChargeIslandData {
    int ID = 0;
    std::string IslandNameKey;
    int ChargeType = 0;  // 1: it costs premium currency
    int ChargeCount = 0;
    std::string ChargePurchaseID;  // else the entry in the shop
    std::vector<std::string> IslandDrawnNameList;
    std::vector<int> IslandDrawnCountList;
};

class GoalManager {
public:
    using Goals = std::vector<std::shared_ptr<Goal>>;

    static void LoadGoals();
    static void LoadGoalData(const std::string& table);
    static inline Goals AllGoals;  // in the order of the tables
    static inline UberDictionary<int, ChargeIslandData> ChargeIslandDataList{"ChargeIsland", "GoalManager"};

    // ---- those of the current level ----
    static Goals StarGoals();
    static Goals FogGoals();

    // ---- what is counted from the state of the game ----
    static void RefreshActiveGoals();  // healed land
    static void HomeLoaded_RefreshHaveObjectGoals();
    static void ScoreUpdated();  // the island's experience has changed
    static void DragonPowerChanged();
    static void GrubbetKilled();
    static void WinnwerCountChange();  // or the water's
    static void HealLandCell();
    static void MatchOnDeadLand(DrawnObject& object);
    static void CheckFirstGoal();
    // What is new on living land, or woke on land that was healed.
    static void HaveObjects(DrawnObject& object);
    // Of the kind that wins the level: whether enough live.
    static void CheckForLevelCompletion(const std::vector<DrawnObject*>& objects);

    // ---- a level comes and goes; until it stands, nothing counts ----
    static void DisableGoalProgression() { --s_progressAllowedLock; }
    static void EnableGoalProgression();
    static bool ProgressAllowed();
    static void ResetCurrentGoals();
    static void InitActiveGoalsWithSaveFileData(const std::string& levelID);

private:
    static inline int s_progressAllowedLock = 0;
};
