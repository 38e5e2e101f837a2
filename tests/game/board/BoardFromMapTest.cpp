// Boards that are built from a map: with walls, from a save, with missing land.
#include "game/save/records/BoardRecords.h"
#include "tests/game/board/MapTest.h"

using Layer = Enums::BoardPointType;

// Loads small maps given as text layers and checks the cells that result. Where wall points are
// needed, they are put into Row() before Load, which returns the finished board. The layers are
// digit strings read row by row from the top. One test goes the whole way round: it takes a
// board's save data, edits it, resets the scene and loads again with that save in place.
class BoardFromMapTest : public MapTest {};

TEST_F(BoardFromMapTest, WallsOfAHouseStandUpright) {
    Row().m_SubislandType = SubislandType::SmallTown;
    Row().m_LeftWallPointList = {{{0, 0}, {1, 0}}};
    Row().m_RightWallPointList = {{{0, 0}, {0, 1}}};
    Board& board = Load(2, 2, {{"Ground", "1111"}, {"LeftWall", "2222"}, {"RightWall", "3333"}});
    // A step along the left wall in y, or along the right wall in x, goes straight up by 0.625:
    // 0.46875 + 0.625 = 1.09375. The two walls mirror each other in x.
    EXPECT_EQ(board.CenterOf(0, 0, Layer::LeftWall), Vec2(0.3125f, 0.46875f));
    EXPECT_EQ(board.CenterOf(0, 1, Layer::LeftWall), Vec2(0.3125f, 1.09375f));
    EXPECT_EQ(board.CenterOf(0, 0, Layer::RightWall), Vec2(-0.3125f, 0.46875f));
    EXPECT_EQ(board.CenterOf(1, 0, Layer::RightWall), Vec2(-0.3125f, 1.09375f));
    // Four cells each for ground, left wall and right wall make 12, and the four carpets bring it
    // to 16.
    EXPECT_EQ(board.AllCells.size(), 16u) << "each ground cell has a carpet's";
    EXPECT_EQ(board.EmptyLivingCells_Capter.size(), 4u);
    for (Layer layer : {Layer::LeftWall, Layer::RightWall}) {
        Cell* cell = board.GetCellWithBoard(0, 0, layer);
        EXPECT_EQ(board.GetCell(cell->Center(), false, true), cell);
    }
    EXPECT_EQ(board.GetCell({100, 100}, false, true), board.GetCellWithBoard(0, 0)) << "beside all walls";

    MatchObjectDefinition& picture = Kind("Picture");
    picture.Categories = {CategoryID::WallDrawn};
    EXPECT_FALSE(board.BoardTooFullFor(picture));
    EXPECT_FALSE(board.IsCheckLeftWallEmpty());
}

TEST_F(BoardFromMapTest, TheRimIsWalkedAround) {
    // The rim of 4 by 3 cells has 2 * (4 + 3) - 4 = 10, as corners count once.
    Board& board = Load(4, 3, {{"Ground", "111111111111"}});
    std::vector<TvIndex> ring;
    for (Cell* cell : board.OutterRingCells) ring.push_back(At(cell));
    ASSERT_EQ(ring.size(), 10u);
    ring.resize(5);
    // The walk starts at the upper left, runs along the top row and then turns down the right
    // side.
    EXPECT_EQ(ring, (std::vector<TvIndex>{{0, 2}, {1, 2}, {2, 2}, {3, 2}, {3, 1}}));
}

TEST_F(BoardFromMapTest, SquaresThatWereSavedComeFromTheSaveAlone) {
    Board& fresh = Load(3, 1, {{"Ground", "111"}, {"Death", "770"}});
    EXPECT_EQ(fresh.DeadCells.size(), 2u);
    int unhealed, healed, fogged;
    fresh.SetLandHealthStats(unhealed, healed, fogged);
    EXPECT_EQ(std::tuple(unhealed, healed, fogged), std::tuple(2, 1, 0));

    // The first was healed; the map has grown by the third since.
    auto saved = std::make_shared<SaveData_Level>();
    // The save data has to be taken before Scene::Reset, while the first board still stands.
    saved->m_boardData = fresh.GetSaveDataObject();
    // No death data in a saved cell means that it lives, though the map below still has a 7 there.
    saved->m_boardData->m_cellsData[0].m_deathSaveData.reset();
    saved->m_boardData->m_cellsData.pop_back();
    Scene::Reset();
    // Set before Load, because the board is built from the save as well as from the map.
    SaveData_Level::CurrentLoadedData = saved;
    Board& again = Load(3, 1, {{"Ground", "111"}, {"Death", "777"}});
    EXPECT_FALSE(again.GetCellWithBoard(0, 0)->Dead());
    EXPECT_TRUE(again.GetCellWithBoard(1, 0)->Dead());
    // This cell has no entry in the save, so the map's 7 decides.
    EXPECT_TRUE(again.GetCellWithBoard(2, 0)->Dead());
}

TEST_F(BoardFromMapTest, SquaresWithoutGroundAreNoCells) {
    // Zeros stand at (1, 1) and (2, 0), and the two 4s lie at just these places, so both have no
    // ground.
    Board& board = Load(3, 2, {{"Ground", "101110"}, {"Entities", "040004"}});
    EXPECT_EQ(board.m_totalCellCount, 4);
    EXPECT_EQ(board.AllCells.size(), 4u);
    EXPECT_EQ(board.GetCellWithBoard(1, 1), nullptr);
    EXPECT_GT(Log::ErrorCount(), 0) << "things without ground below are told";
}
