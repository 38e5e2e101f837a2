// Which levels the world map opens, and what stands at their nodes.
#include <gtest/gtest.h>

#include "game/board/LevelData.h"
#include "game/worldmap/WorldMapLocation.h"
#include "tests/game/core/AddTable.h"

namespace {

class WorldMapTest : public testing::Test {
protected:
    WorldMapTest() {
        AddTable("_Data_Levels", {{{"Level ID", "Home"}, {"Is a Home Area", "x"}, {"Starts Visible", "x"}},
                                  {{"Level ID", "First"}, {"Starts Visible", "x"}, {"Level Unlocks", "Second, Side"}},
                                  {{"Level ID", "Second"}, {"Level Unlocks", "Last"}},
                                  {{"Level ID", "Side"}, {"Level Unlocks", "Last"}},
                                  {{"Level ID", "Last"}},
                                  {{"Level ID", "LastChallenge"}, {"Challenge?", "x"}}});
        LevelDataManager::LoadLevelDataConfig("_Data_Levels");
    }
    ~WorldMapTest() override {
        LevelDataManager::LevelData.Clear();
        Resources::Clear();
        Log::Clear();
    }
};

TEST_F(WorldMapTest, AnyWonParentOpensALevel) {
    struct Case {
        const char *won, *open;
    };
    for (const auto& [won, open] :
         {Case{"", "Home First "}, Case{"First", "Home First Second Side "}, Case{"Side", "Home First Side Last "},
          Case{"LastChallenge", "Home First Last "}, Case{"Last", "Home First Last "}}) {
        std::string found;
        for (const auto& [id, level] : LevelDataManager::LevelData) level->TimesWon = id == won;
        for (const auto& [id, level] : LevelDataManager::LevelData)
            if (!level->IsChallenge &&
                WorldMapLocation::IsUnlocked(*level,
                                             id == "Last" ? LevelDataManager::LevelData["LastChallenge"] : nullptr))
                found += std::string(id) + " ";
        EXPECT_EQ(found, open) << "won: " << won;
    }
}

}  // namespace
