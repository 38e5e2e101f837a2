/*
 * Checks that the reward of a skipped goal stays recorded until it lies on the island, and that
 * loading the goals again leaves the star total alone.
 */
#include "game/goals/Goal.h"

#include "game/goals/GoalManager.h"
#include "game/objects/loot/LootOrbManager.h"
#include "tests/game/objects/IslandTest.h"

class GoalTest : public IslandTest {};

// The game may end in the seconds before the reward drops.
TEST_F(GoalTest, ARewardIsOwedUntilItDrops) {
    std::shared_ptr<Goal> goal = GoalManager::StarGoals().front();
    const std::string reward = goal->GetNormalRewardPrefab();
    LootOrbManager::lootorbList.clear();  // goals that the fixture reached
    goal->Skip();
    const SaveData_BringHome* owed = LootOrbManager::GetLootorb(Globals::k_homeLevelID);
    ASSERT_TRUE(owed);
    EXPECT_EQ(owed->m_DrawnObjectName, std::vector{reward});
    EXPECT_TRUE(Until([&] { return Count(reward) == 1; }));
    // The record must go with the drop, or the same reward would still be owed.
    EXPECT_FALSE(LootOrbManager::GetLootorb(Globals::k_homeLevelID));
}

TEST_F(GoalTest, StarsAreCountedOnceHoweverOftenGoalsLoad) {
    int possible = LevelDataManager::TotalStarsPossible();
    EXPECT_GT(possible, 0);
    // Loads over what is loaded already: a total that is only added to would grow.
    LevelDataManager::ReloadFromSave();
    GoalManager::LoadGoals();
    EXPECT_EQ(LevelDataManager::TotalStarsPossible(), possible);
}
