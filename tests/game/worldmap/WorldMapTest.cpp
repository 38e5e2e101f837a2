// Which levels the world map opens, and what stands at their nodes.
#include <gtest/gtest.h>

#include "features/worldmap/WinPrompts.h"
#include "features/worldmap/WorldMapLocation.h"
#include "features/worldmap/WorldMapManager.h"
#include "features/worldmap/WorldMap_UIEventHandler.h"
#include "game/board/LevelData.h"
#include "game/ui/dialogs/RareDialogs.h"
#include "tests/game/core/AddTable.h"
#include "tests/game/core/GameTest.h"

namespace {

// Loads a small table of levels and asks which of them are open after a given win. First leads to
// Second and Side, and both lead to Last, so Last has two parents and also a challenge of its own.
// The later tests need the running game instead: they save maps under other versions and enter
// them again, and they follow the rating button of the world map.
class WorldMapTest : public testing::Test {
protected:
    WorldMapTest() {
        AddTable("_Data_Levels", {{{"Level ID", "Home"}, {"Is a Home Area", "x"}, {"Starts Visible", "x"}},
                                  {{"Level ID", "First"}, {"Starts Visible", "x"}, {"Level Unlocks", "Second, Side"}},
                                  {{"Level ID", "Second"}, {"Level Unlocks", "Last"}},
                                  {{"Level ID", "Side"}, {"Level Unlocks", "Last"}},
                                  {{"Level ID", "Last"}},
                                  {{"Level ID", "LastChallenge"}, {"Challenge?", "x"}}});
        LevelDataManager::LevelData.Clear();
        LevelDataManager::LoadLevelDataConfig("_Data_Levels");
    }
    ~WorldMapTest() override {
        LevelDataManager::LevelData.Clear();
        Resources::Clear();
    }
};

TEST_F(WorldMapTest, AnyWonParentOpensALevel) {
    struct Case {
        const char *won, *open;
    };
    // With Side won, Home and First are open because they start visible, Side because it is won
    // itself and Last through Side. Second stays closed, since its only parent First isn't won. A
    // win in LastChallenge opens Last without either parent.
    for (const auto& [won, open] :
         {Case{"", "Home First "}, Case{"First", "Home First Second Side "}, Case{"Side", "Home First Side Last "},
          Case{"LastChallenge", "Home First Last "}, Case{"Last", "Home First Last "}}) {
        std::string found;
        // Wins are set for the whole table before the first question, because whether a level is
        // open depends on others that may come later in the loop.
        for (const auto& [id, level] : LevelDataManager::LevelData) level->TimesWon = id == won;
        for (const auto& [id, level] : LevelDataManager::LevelData)
            if (!level->IsChallenge &&
                WorldMapLocation::IsUnlocked(*level,
                                             id == "Last" ? LevelDataManager::LevelData["LastChallenge"] : nullptr))
                found += std::string(id) + " ";
        EXPECT_EQ(found, open) << "won: " << won;
    }
}

// An older level starts afresh, an older home is played as it is, and one with a damaged version makes room for a new
// one. Before there were versions nothing was saved of them.
TEST_F(GameTest, SavesOfAnotherMap) {
    ASSERT_TRUE(UntilInLevel());
    LevelData& island = *LevelDataManager::LevelData["Level_Home"];
    int version = island.MapVersion;
    struct Case {
        int saved;
        bool isHome, isEntered, isKeptAside;
    };
    // The cases build on each other. Nothing removes the copy that the version -2 leaves behind,
    // so the two after it find one as well, though they are entered normally.
    for (auto [saved, isHome, isEntered, isKeptAside] :
         {Case{version - 1, false, false, false}, Case{-2, true, false, true}, Case{-1, true, true, true},
          Case{version + 1, true, true, true}}) {
        // The save is written under the version of the case, then the real one is put back.
        // Entering thus compares an old, damaged or newer save with the present map.
        island.MapVersion = saved;
        Game::Instance()->SaveCurrentSceneAndPlayerData();
        island.MapVersion = version;
        island.IsAHomeArea = isHome;
        EXPECT_EQ(WorldMapManager::TryEnterLevelAndChargeProperEnergyCost("Level_Home", false), isEntered) << saved;
        // One flag answers both questions: where entering fails, the save is gone afterwards, and
        // where it succeeds, it is still there.
        EXPECT_EQ(Level::StateOfSavedMap("Level_Home") != Level::SavedMap::Missing, isEntered) << saved;
        // Restored before the next round, which saves the same level again.
        island.IsAHomeArea = true;
        bool hasCopy = false;
        Manager().QueryAllData([&](const std::string& file, const std::string&) {
            hasCopy = hasCopy || file.starts_with("Level_Home damaged");
        });
        EXPECT_EQ(hasCopy, isKeptAside) << saved;
    }
    EXPECT_TRUE(UntilInLevel());  // an unfinished change would stop the goals of the next test
}

class MapTest : public GameTest {};

TEST_F(MapTest, AsksForARatingUntilItIsAnswered) {
    ASSERT_TRUE(UntilInLevel());
    // Set before the map loads, so that the map finds the rating due and shows its button.
    WinPrompts::StoreRating::isDue = true;
    Game::Instance()->Request_LoadWorldMap();
    ASSERT_TRUE(Until([] { return Game::InWorld() && WorldMap_UIEventHandler::Instance(); }));
    SceneObject& button = *WorldMap_UIEventHandler::Instance()->RateButtonObj;
    ASSERT_TRUE(Until([&] { return button.IsActive(); }));
    // "Later" has to come first: it closes the dialog but keeps the button for another click.
    // "Yes" takes the button away for good.
    for (const char* answer : {"Later", "Yes"}) {
        button.Get<Button>()->Click();
        // Searches anew at each call, because the dialog comes and goes within the loop.
        auto dialog = [] { return Scene::FindFirst<Component_Ui_ModalRateApp>(); };
        ASSERT_TRUE(Until(dialog));
        dialog()->Object().Find(std::string("Buttons/") + answer)->Get<Button>()->Click();
        EXPECT_TRUE(Until([&] { return !dialog(); }));
        EXPECT_EQ(button.IsActive(), answer == std::string("Later"));
    }
    EXPECT_FALSE(WinPrompts::StoreRating::isDue);
}

}  // namespace
