// What a level keeps of the player's things, whatever becomes of its map and tables.
#include "game/board/Board.h"
#include "game/board/Level.h"
#include "game/board/MapData.h"
#include "game/core/Globals.h"
#include "game/objects/DrawnObject.h"
#include "game/save/records/LevelRecords.h"
#include "game/save/records/PlayerRecord.h"
#include "tests/game/core/GameTest.h"

// Each test runs the whole game through its frames: it enters the home level, changes something,
// then loads the level again or reads its saved file back. The helpers below do the waiting, since
// both loading and saving go on after the call that asks for them.
class LevelTest : public GameTest {
protected:
    // The call only begins the change of scenes, so this waits until the change is over. Pointers
    // to the board, its cells or the level from before the call must not be used afterwards; fetch
    // them again.
    static void LoadAgain() {
        Game::Instance()->LoadLevel("Level_Home");
        Until([] { return !Game::IsChangingScenes; });
    }
    // The order matters: the game is started, the records are written, the sync manager is
    // dropped, and only then is the level entered, so that it comes up from these records. A
    // player record goes with the level's own.
    static bool UntilInLevelSavedAs(const SaveData_Level& level) {
        Start();
        SaveAll({{TvSaveLoad::PLAYER, SaveData_PlayerData().Export()}, {"Level_Home", level.Export()}});
        TvSyncManager::DestroyInstance();
        return UntilInLevel();
    }
    // Saving goes on behind SaveScene, so the workers are ended and what they left for the main
    // thread is delivered before the file is read. The result is thus what a next start would
    // find, not the state in memory.
    static std::shared_ptr<SaveData_Level> Saved() {
        Game::Instance()->SaveScene();
        Worker::EndAll();
        MainThread::Deliver();
        return Level::LoadSaveFileWithID("Level_Home");
    }
};

TEST_F(LevelTest, LoadsAgainAsItWas) {
    ASSERT_TRUE(UntilInLevel());
    Board* board = Board::Instance();
    Cell *killed = board->LivingCells.front(), *healed = board->DeadCells.back();
    // Places are kept as indices because the cells themselves belong to the board from before the
    // load.
    TvIndex killedAt{killed->m_xIndex, killed->m_yIndex}, healedAt{healed->m_xIndex, healed->m_yIndex};
    killed->MakeDead(2);
    healed->TryInstantHeal();
    ASSERT_TRUE(Until([&] { return !healed->Dead(); }));
    // Counted after the healing has ended, as it takes some frames; a count taken earlier would
    // still hold the healed cell.
    size_t dead = board->DeadCells.size();
    Game::CurrentLevel()->curExp = 7;

    LoadAgain();
    board = Board::Instance();
    EXPECT_EQ(board->GetCellWithBoard(killedAt.x, killedAt.y)->DeadLevelNumber(), 2);
    EXPECT_FALSE(board->GetCellWithBoard(healedAt.x, healedAt.y)->Dead());
    EXPECT_EQ(board->DeadCells.size(), dead);
    EXPECT_EQ(Game::CurrentLevel()->curExp, 7);
    EXPECT_EQ(Log::ErrorCount(), 0);
}

// Saved things outside the bounds, which the level's row gives, are thrown back onto the board at random.
TEST_F(LevelTest, TheHomesBoundsHoldAllItsCells) {
    ASSERT_TRUE(UntilInLevel());
    const Board& board = *Board::Instance();
    // The living and the dead lists are both walked, so that land still to be healed is held to
    // the same rule.
    for (const auto* cells : {&board.LivingCells, &board.DeadCells})
        for (Cell* cell : *cells)
            EXPECT_TRUE(board.InWideBounds_WorldSpace(cell->Object().Position()))
                << cell->m_xIndex << " " << cell->m_yIndex;
}

TEST_F(LevelTest, ThingsOnCellsBeyondTheBoundsStayThere) {
    ASSERT_TRUE(UntilInLevel());
    Board& board = *Board::Instance();
    // With empty bounds every place lies beyond them. The place chosen has a living cell, and that
    // alone must be enough for the check to hand it back unchanged instead of picking another.
    board.m_boundsWideForOffGridObjects = {};
    Vec3 place = board.LivingCells.front()->Object().Position();
    EXPECT_EQ(Globals::WideLevelBoundsCheck(MatchObjectDefinition(MatchObjectDefinitionType::Object), place), place);
}

TEST_F(LevelTest, SavesItselfEveryMinute) {
    ASSERT_TRUE(UntilInLevel());
    EXPECT_FALSE(Level::LoadSaveFileWithID("Level_Home"));
    // Steps of one second: 59 of them stay short of the minute, three more go past it and leave a
    // little room for the file to be written.
    for (int i = 0; i < 59; ++i) Frame::Run(1);
    EXPECT_FALSE(Level::LoadSaveFileWithID("Level_Home"));
    for (int i = 0; i < 3; ++i) Frame::Run(1);
    EXPECT_TRUE(Level::LoadSaveFileWithID("Level_Home"));
}

TEST_F(LevelTest, TheSaveOfEachMinuteHoldsTheStateOfOneMoment) {
    ASSERT_TRUE(UntilInLevel());
    size_t things = DrawnObject::GetSaveList().size();
    Game::CurrentLevel()->curExp = 7;
    TvSaveLoad::AutoSaveLevel();
    // Both changes follow the call. A save that looked at the level only while writing would hold
    // 8 and one thing fewer than were counted.
    Game::CurrentLevel()->curExp = 8;
    DrawnObject::GetSaveList().front()->DestroyDrawnObject();
    auto saved = Level::LoadSaveFileWithID("Level_Home");  // written or not
    EXPECT_EQ(saved->m_currentExp, 7);
    EXPECT_EQ(saved->m_drawnObjectsData.size(), things);
}

TEST_F(LevelTest, AMapWithoutCellsCostsNothing) {
    ASSERT_TRUE(UntilInLevel());
    Game::CurrentLevel()->curExp = 7;
    // This puts a good save with 7 on the disk, which the failed load below could spoil.
    Saved();
    // Its tiles are unknown, as when a table is missing.
    for (const std::string& name : TilesetManager::tilesetNames)
        Resources::AddText("Levels/" + name, "<tileset start=\"0\" end=\"0\"/>");
    // The sets read at the start are dropped first, so that the level meets only the emptied ones
    // and finds no tile for any number in its map.
    TilesetManager::Instance()->ClearTitleFile();
    TilesetManager::Instance()->LoadTileFile();
    Game::Instance()->LoadLevel("Level_Home");
    ASSERT_TRUE(UntilToldOf("Dialogs/Load_Failed"));
    // Saving is asked for once more after the load has failed; a half loaded level written now
    // would cost the player his experience.
    Game::Instance()->SaveScene();
    Worker::EndAll();
    MainThread::Deliver();
    EXPECT_EQ(Level::LoadSaveFileWithID("Level_Home")->m_currentExp, 7);
}

TEST_F(LevelTest, ThingsWithoutADefinitionStayInTheSave) {
    SaveData_Level level;
    auto lost = std::make_shared<SaveData_DrawnObject>();
    lost->m_guid = 77;
    lost->m_prefabName = "Lost_Thing_9";
    lost->m_position = Vec3(1, 2, 3);
    // A value under a bare number goes along as well, so that the comparison below covers more
    // than the named fields.
    lost->others.SetValue(35, 5);
    level.m_drawnObjectsData = {lost};
    ASSERT_TRUE(UntilInLevelSavedAs(level));
    auto saved = Saved();
    auto& objects = saved->m_drawnObjectsData;
    auto kept = std::find_if(objects.begin(), objects.end(), [](auto& each) { return each->m_guid == 77; });
    ASSERT_NE(kept, objects.end());
    // Both records are compared as whole JSON texts, so a loss in any exported field shows, not
    // just in the name or the position.
    EXPECT_EQ(SaveData_DrawnObject::fields.Export(**kept).WriteToJson(),
              SaveData_DrawnObject::fields.Export(*lost).WriteToJson());
    EXPECT_GT(DrawnObject::s_guidCounter, 77u) << "a new object would take its place";
}

TEST_F(LevelTest, FogThatWasPaidForStaysPaid) {
    ASSERT_TRUE(UntilInLevel());
    Saved();
    // Recorded twice, the group must still be listed once. Saved() then writes the running level
    // over the file, so the record has to outlast that too, and after it a new load.
    for (int i = 0; i < 2; ++i) Level::RecordChargeIslslad("Level_Home", FogGroupID::B2);
    EXPECT_EQ(Saved()->m_ChargeIslandFogIDList, std::vector{FogGroupID::B2});
    LoadAgain();
    EXPECT_EQ(Game::CurrentLevel()->m_ChargeIslandFogIDList, std::vector{FogGroupID::B2});
}

// The home once had 25 rows; more were laid below them.
TEST_F(LevelTest, AnOldHomeMovesUpWithAllThatIsOnIt) {
    SaveData_Level level;
    // The outer list runs over 40 columns and the inner one over their 25 rows, so the length of
    // an inner list tells how high the board was when it was saved.
    level.m_boardData.emplace().m_fogMapData.emplace().m_fogGroupIDMap.assign(40, std::vector(25, FogGroupID::NONE));
    level.m_boardData->m_cellsData.push_back({20, 5, SaveData_DeathComponent{3, 9, 15}});
    ASSERT_TRUE(UntilInLevelSavedAs(level));
    const Board& board = *Board::Instance();
    // Rows are counted from below, so new ones underneath push the old ones up. On a board 30 rows
    // high 5 would be added, and the dead cell saved at row 5 would be found at row 10.
    int added = board.m_heightInCells - 25;
    EXPECT_EQ(board.GetCellWithBoard(20, 5 + added)->DeadLevelNumber(), 3);
    auto fog = Saved()->m_boardData->m_fogMapData;
    ASSERT_TRUE(fog) << "it stays in the next save";
    // The fog map has to grow with the board. Were it saved with 25 rows again, the next load
    // would take the home for an old one and move everything once more.
    EXPECT_EQ(fog->m_fogGroupIDMap.at(0).size(), size_t(board.m_heightInCells));
}
