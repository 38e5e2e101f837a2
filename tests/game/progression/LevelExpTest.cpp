// Experience raises the island's level; what the levels give is credited with them, whether or not anyone sees it.
#include "game/ui/hud/LevelExp.h"

#include "features/food/FoodManager.h"
#include "features/levels/LevelExpManager.h"
#include "features/tasks/DailyTaskManager.h"
#include "game/economy/Currencies.h"
#include "game/economy/IslandLevels.h"
#include "game/save/records/LevelRecords.h"
#include "game/save/records/PlayerRecord.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/panels/UIUtil.h"
#include "tests/game/core/GameTest.h"

// Points go in through UpdatePointsCount, and GexExp reports the level, the rest and what the next
// level needs. The balances are remembered at the start, so Won tells only what a test has earned.
class LevelExpTest : public GameTest {
protected:
    // Levels that need 100, 120 and 90 and give 10 coins each, a gem too for the second one. The fourth is the last.
    LevelExpTest() {
        // The island must be loaded before its level can be read and changed.
        EXPECT_TRUE(UntilInLevel());
        // A reference, so that the assignment replaces the rows the game has loaded. The last two
        // lists belong together by position: {1, 3} with {10, 1} means 10 coins and 1 gem.
        auto& rows = IslandLevels::m_LevelExpDataList.GetOrAdd("Level_Home");
        rows = {{"Level_Home", 1, 100, {1}, {10}},
                {"Level_Home", 2, 120, {1, 3}, {10, 1}},
                {"Level_Home", 3, 90, {1}, {10}},
                {"Level_Home", 4, 0, {1}, {10}}};
        level = Game::CurrentLevel();
        level->curLevel = 1;
        level->curExp = 0;
        coins = Currencies::Emblems();
        gems = Currencies::Premium();
    }
    std::string Won() const {
        return fmt::format("{} coins, {} gems", Currencies::Emblems() - coins, Currencies::Premium() - gems);
    }
    Level* level;
    int coins, gems;
};

TEST_F(LevelExpTest, SeveralLevelsAtOnceGiveAllTheirRewardsOnce) {
    // 250 - 100 - 120 leaves 30 of the 90 that level 3 needs. The rows of the levels left behind
    // pay, 1 and 2 here: 10 + 10 coins and one gem.
    level->UpdatePointsCount(250);
    IslandProgress now = level->GexExp();
    EXPECT_EQ(std::tuple(now.level, now.exp, now.needed, now.isMax), std::tuple(3, 30, 90, false));
    EXPECT_EQ(Won(), "20 coins, 1 gems");
    // Asking again must not pay again.
    level->GexExp();
    EXPECT_EQ(Won(), "20 coins, 1 gems");

    // 30 - 50 stops at 0, and no level is taken back.
    level->UpdatePointsCount(-50);
    EXPECT_EQ(level->curExp, 0);
    // 100 - 90 leaves 10 at level 4, and those 10 stay however many points come after that.
    level->UpdatePointsCount(100);
    EXPECT_TRUE(level->GexExp().isMax);
    level->UpdatePointsCount(100);
    EXPECT_EQ(level->curExp, 10) << "nothing is added at the last level";
}

// The game may end before anybody sees the panel.
TEST_F(LevelExpTest, ANewLevelIsKeptAtOnceWithWhatItGives) {
    level->UpdatePointsCount(100);
    level->GexExp();
    // The condition is never met, so this just lets five frames pass. Afterwards the saved data is
    // read, not the level in memory.
    Until([] { return false; }, 5);
    auto island = Level::LoadSaveFileWithID("Level_Home");
    ASSERT_TRUE(island);
    EXPECT_EQ(island->m_CurLevel, 2);
    // The level and its coins are in different records. If only one of them were written, the
    // coins would be lost or could be won twice.
    EXPECT_EQ(TvSaveLoad::LoadPlayerData()->m_emblems, coins + 10);
}

TEST_F(LevelExpTest, IslandsWithoutLevels) {
    // Without any rows the level the island has is also its last: points are refused and no reward
    // is found.
    IslandLevels::m_LevelExpDataList.Clear();
    level->UpdatePointsCount(100);
    EXPECT_EQ(level->curExp, 0);
    EXPECT_TRUE(level->GexExp().isMax);
    EXPECT_TRUE(IslandLevels::GetLevelReward("Level_Home", 1).empty());
    EXPECT_EQ(LevelExpManager::GetBuildExp("Nothing", 3), 0);
}

TEST_F(LevelExpTest, WhereDiggingNeverEndsEachRoundCounts) {
    // Rounds after the highest one listed count like that one, so 30 gives as much as 2. A
    // negative round gives nothing.
    auto points = [](int round) { return LevelExpManager::GetExcavateActivityExp("Post_Resources_Static_1", round); };
    EXPECT_GT(points(2), points(0));
    EXPECT_EQ(points(30), points(2));
    EXPECT_EQ(points(-1), 0);
}

TEST_F(LevelExpTest, TheScreenCelebratesAllOfThemTogether) {
    auto play = [](int frames) { Until([] { return false; }, frames); };
    auto text = [](const std::string& path) { return Scene::Find("LevelUpPanel/" + path)->Get<Label>()->Text(); };
    play(2);
    // Two levels at once, but one panel, which shows the level reached and the sum of the rewards.
    level->UpdatePointsCount(250);
    ASSERT_EQ(UIUtil::CurrentName(), "LevelUpPanel");
    EXPECT_EQ(text("Title/Star/Level"), "3");
    EXPECT_EQ(Scene::Find("Rewards")->Children().size(), 3u) << "coins, a gem, and the cell that is copied";
    EXPECT_EQ(Won(), "20 coins, 1 gems");

    Button& close = *Scene::Find("LevelUpPanel/Backdrop")->Get<Button>();
    // After 60 frames a tap is still ignored, after another 120 it closes the panel.
    play(60);
    close.Click();
    EXPECT_EQ(UIUtil::CurrentName(), "LevelUpPanel") << "nobody misses it by a hasty tap";
    play(120);
    close.Click();
    EXPECT_EQ(UIUtil::CurrentName(), "");
    // The reward was credited with the points, so closing the panel must not add to it.
    EXPECT_EQ(Won(), "20 coins, 1 gems");
    // The bar and the coins on the screen catch up only after the panel has gone.
    play(180);
    EXPECT_EQ(Scene::Find("Top/Level/Text")->Get<Label>()->Text(), "30/90");
    EXPECT_EQ(Scene::Find("Coins/Value")->Get<Label>()->Text(), std::to_string(Currencies::Emblems()));
}

// What a level needs may have shrunk since the island was saved.
TEST_F(LevelExpTest, WhoComesWithMoreThanHisLevelNeedsSeesWhatHeWinsWithTheNextPoints) {
    // 110 of 100 is set directly, as a save could hold it. Refreshing credits the level at once
    // but opens no panel; the single point added below brings the panel for it.
    level->curExp = 110;
    Hud::Instance()->RefreshLevelExp();
    EXPECT_EQ(Won(), "10 coins, 0 gems");
    EXPECT_EQ(UIUtil::CurrentName(), "");
    level->UpdatePointsCount(1);
    EXPECT_EQ(UIUtil::CurrentName(), "LevelUpPanel");
    EXPECT_EQ(Scene::Find("LevelUpPanel/Title/Star/Level")->Get<Label>()->Text(), "2");
}

TEST_F(LevelExpTest, ALevelGainedMeanwhileHasItsTurnAfterwards) {
    auto play = [](int frames) { Until([] { return false; }, frames); };
    play(2);
    // Exactly what level 1 needs, so the panel for level 2 opens. The 120 points that follow while
    // it is open are just enough for level 3, which must wait until the first panel is closed.
    level->UpdatePointsCount(100);
    play(60);
    level->UpdatePointsCount(120);
    play(120);
    // Looks the button up at each call, as it serves both celebrations.
    auto close = [] { Scene::Find("LevelUpPanel/Backdrop")->Get<Button>()->Click(); };
    EXPECT_EQ(Scene::Find("LevelUpPanel/Title/Star/Level")->Get<Label>()->Text(), "2");
    FoodManager::curLevelUnlockFoodList.clear();  // or else the new dishes come next
    close();
    play(180);
    EXPECT_EQ(Scene::Find("LevelUpPanel/Title/Star/Level")->Get<Label>()->Text(), "3");
    std::vector<SceneObject*> rewards = Scene::Find("LevelUpPanel/Middle/Rewards")->Children();
    ASSERT_EQ(rewards.size(), 3u);
    EXPECT_LT(rewards[1]->Position().x, rewards[2]->Position().x) << "side by side, as the first time";

    TaskRow row;
    row.name = "Tasks/Daily_1";
    CountedTask task;
    task.row = &row;
    // The task is done while the panel is open. Its tip is held back until the panel has closed,
    // so the children are counted before and after.
    DailyTaskManager::tasks.isDone(task);
    play(30);
    const SceneObject& tips = *Scene::Find("TaskTips");
    size_t before = tips.Children().size();
    close();
    EXPECT_EQ(UIUtil::CurrentName(), "");
    EXPECT_EQ(Won(), "20 coins, 1 gems");
    play(2);
    EXPECT_EQ(tips.Children().size(), before + 1) << "nobody would have seen the task's tip below the panel";
}
