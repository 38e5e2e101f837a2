// The rows of the level table, and what follows from them.
#include <gtest/gtest.h>

#include "game/board/LevelData.h"
#include "game/board/land/Component_FilledWithDeath.h"
#include "tests/game/core/AddTable.h"

namespace {

// Feeds small hand-made tables to the level loader and checks the rows that come out, from links
// between levels to values worked out from several columns. A test adds its tables first, loads
// them by name and then reads the result through Row. Rows and tower lists are static and outlive
// a test, so the destructor clears them together with the tables.
class LevelDataTest : public testing::Test {
protected:
    ~LevelDataTest() override {
        LevelDataManager::LevelData.Clear();
        LevelDataManager::LevelsThatDestroyGrubbetTowers.clear();
        Resources::Clear();
    }
    // Gives the stored row itself, not a copy, so a test can also change it.
    static LevelData& Row(const std::string& id) { return *LevelDataManager::LevelData[id]; }
};

TEST_F(LevelDataTest, UnlockedLevelsAreLinkedOnceHoweverOftenTablesLoad) {
    // A unlocks C, which comes with the second table, so the link can't be complete after the
    // first load. The empty row at the end has no id.
    AddTable("_Data_Levels",
             {{{"Level ID", "A"}, {"Level Unlocks", "B, C"}, {"Grubbet Tower ID", "Red"}}, {{"Level ID", "B"}}, {}});
    AddTable("_Data_More", {{{"Level ID", "C"}, {"Grubbet Tower ID", "Red"}}, {{"Level ID", "B"}, {"Ver", "7"}}});
    LevelDataManager::LoadLevelDataConfig("_Data_Levels");
    LevelDataManager::LoadLevelDataConfig("_Data_More");
    EXPECT_EQ(Row("A").Children, (std::vector{&Row("B"), &Row("C")}));
    EXPECT_EQ(Row("B").Parents, std::vector{&Row("A")});
    EXPECT_EQ(Row("B").MapVersion, 0) << "the first row of an id stays";

    // Loading again must not double anything: A still has two children, and the two towers are
    // still those of A and C.
    LevelDataManager::ReloadFromSave();
    LevelDataManager::LoadLevelDataConfig("_Data_More");
    EXPECT_EQ(Row("A").Children.size(), 2u);
    EXPECT_EQ(LevelDataManager::LevelsThatDestroyGrubbetTowers.size(), 2u);
    EXPECT_EQ(LevelDataManager::GetLevelThatDestroysGrubbetTowerOfTypeAtIndex("Red", 1), &Row("C"));
    // Two levels name the tower Red, so index 2 is past the end and gives null.
    EXPECT_EQ(LevelDataManager::GetLevelThatDestroysGrubbetTowerOfTypeAtIndex("Red", 2), nullptr);
}

TEST_F(LevelDataTest, CellsThatDependOnOthers) {
    AddTable("_Data_Levels", {{{"Level ID", "Home"},
                               {"Is a Home Area", "x"},
                               {"Good Mins", "2"},
                               {"Start X", "1"},
                               {"Start Y", "2"},
                               {"Progress Reward 1", "Chest"}},
                              {{"Level ID", "Away"},
                               {"Good Mins", "2"},
                               {"Good Secs", "30"},
                               {"Start X", "1"},
                               {"Start Y", "2"},
                               {"Zoom 16x9", "5"},
                               {"IsActivitiLevel", "no"},
                               {"Progress Reward 1", "Chest"}}});
    LevelDataManager::LoadLevelDataConfig("_Data_Levels");
    // The table says 2 minutes for both levels, but a home area has no time target. Its reward is
    // ignored too, and the wins needed become INT_MAX, a number that no count of wins goes beyond.
    EXPECT_EQ(Row("Home").TimeTarget_Good, 0);
    EXPECT_FALSE(Row("Home").StartCameraVars);
    EXPECT_FALSE(Row("Home").HasProgressRewards());
    EXPECT_EQ(Row("Home").GetTotalWinsNeededForThisProgressReward(), INT_MAX);
    // Minutes and seconds are added up: 2 * 60 + 30 = 150.
    EXPECT_EQ(Row("Away").TimeTarget_Good, 150);
    EXPECT_EQ(Row("Away").StartCameraVars, Vec3(1, 2, 5));
    // The column counts as set as soon as it has text, so even "no" switches it on.
    EXPECT_TRUE(Row("Away").IsActivitiLevel) << "whatever stands there";
    // Neither row has a column for this, so 60 is the default.
    EXPECT_EQ(Row("Away").ChallengeTimeLimitSecondsPurchase, 60);
}

TEST_F(LevelDataTest, RewardsForWinsComeInRoundsOfThree) {
    AddTable("_Data_Levels", {{{"Level ID", "A"}, {"Progress Reward 1", "First"}}});
    LevelDataManager::LoadLevelDataConfig("_Data_Levels");
    // The first reward's name comes from the row, the other two from these shared values. A
    // finished round raises the wins needed by the increment: 2, 3, 4, then 2 + 1 = 3 and 3 + 1 =
    // 4.
    LevelData::k_baseWinsToReward1 = 2, LevelData::k_baseWinsToReward2 = 3, LevelData::k_baseWinsToReward3 = 4;
    LevelData::k_winRequirementIncrement = 1;
    LevelData::k_levelProgressReward2 = "Second", LevelData::k_levelProgressReward3 = "Third";
    std::string wins, rewards;
    for (Row("A").NumProgressRewardsCollected = 0; Row("A").NumProgressRewardsCollected < 5;
         ++Row("A").NumProgressRewardsCollected) {
        // The numbers are joined without a gap, which stays readable as long as they have one
        // digit.
        wins += std::to_string(Row("A").GetTotalWinsNeededForThisProgressReward());
        rewards += Row("A").GetProgressRewardPrefabName() + " ";
    }
    EXPECT_EQ(wins, "23434");
    EXPECT_EQ(rewards, "First Second Third First Second ");
}

TEST_F(LevelDataTest, StarsOpenRewards) {
    // Held at zero so that just the level stars vary.
    LevelDataManager::TotalHomeStarsEarned = 0;
    // The pairs sit on both sides of a step: 24 stars still allow 3 and 25 allow 4, while 150 and
    // 199 both allow 8. Without a star there are 2 already, and the first star adds one.
    for (auto [stars, allowed] : {std::pair{0, 2}, {1, 3}, {24, 3}, {25, 4}, {150, 8}, {199, 8}, {300, 10}}) {
        LevelDataManager::TotalLevelStarsEarned = stars;
        EXPECT_EQ(LevelDataManager::GetNumPickAndChooseRewardsAllowed(), allowed) << stars;
    }
    // The destructor doesn't touch this count, so it is put back here for the tests that follow.
    LevelDataManager::TotalLevelStarsEarned = 0;
}

}  // namespace
