// What the world map asks after won levels, and that it asks once.
#include "features/worldmap/WinPrompts.h"
#include "game/board/LevelData.h"
#include "tests/game/core/AddTable.h"
#include "tests/game/ui/Screen.h"

// Fills a table of forty levels, marks some of them as won and looks whether a question appears on
// the screen. The forty rows are needed because the highest case counts forty wins.
class PromptsTest : public LevelScreenTest {
protected:
    PromptsTest() {
        std::vector<std::vector<std::pair<std::string, std::string>>> rows;
        for (int i = 0; i < 40; ++i) rows.push_back({{"Level ID", std::to_string(i)}});
        AddTable("_Data_Levels", rows);
        LevelDataManager::LevelData.Clear();
        LevelDataManager::LoadLevelDataConfig("_Data_Levels");
    }
    ~PromptsTest() override { LevelDataManager::LevelData.Clear(); }
    static std::string AfterWins(int wins) {
        // Gives the first so many levels one win and the others none: with 2 it runs 1, 1, 0, 0
        // and so on.
        for (auto [id, level] : LevelDataManager::LevelData) level->TimesWon = wins-- > 0;
        if (!WinPrompts::TryShowRatingDialog()) WinPrompts::TryAskForNotificationPermission();
        Play(0.3f);
        std::string shown = Shown();
        PopupManager::SceneExitCleanup();
        Play(0.3f);
        return shown;
    }
};

TEST_F(PromptsTest, EachQuestionComesOnceAfterItsWins) {
    // The order counts, as what was asked is remembered: 40 asks the first time and not the
    // second.
    for (auto [wins, asks] : {std::pair{24, false}, {25, true}, {39, false}, {40, true}, {40, false}})
        EXPECT_EQ(AfterWins(wins) != "", asks) << wins;
    WinPrompts::StoreRating::isDue = true;
    EXPECT_EQ(AfterWins(23), "");
    EXPECT_NE(AfterWins(24), "");
    // The flag is static, so it is put back for later tests.
    WinPrompts::StoreRating::isDue = false;
}
