// Grid and world, footprints, free places, and who may stand where.
#include "tests/game/board/FieldTest.h"

using Layer = Enums::BoardPointType;

// Checks the board's geometry, its searches for free places and its bookkeeping of occupants, on
// boards drawn with Make or MakeSquare. Put places objects and so takes cells from the free ones,
// which the searches and the fullness checks then see. Cells and places are compared as grid
// indices through At, and Middle turns an index into the world point that the searches start from.
// A search that finds nothing returns an empty MetaCell, which counts as false.
class BoardTest : public FieldTest {};

// ---- grid and world ----

TEST_F(BoardTest, EveryCellLiesUnderItsMiddle) {
    Board& board = MakeSquare(60);
    // A step in x goes right and up, a step in y left and up, so cells are diamonds 2.5 wide and
    // 1.4 high. The middle of (3, 2) is grid point (3.5, 2.5): x is (3.5 - 2.5) * 1.25 = 1.25 and
    // y is (3.5 + 2.5) * 0.7 = 4.2.
    EXPECT_EQ(board.MapGridToWorld(1, 0), Vec2(1.25f, 0.7f));
    EXPECT_EQ(board.MapGridToWorld(0, 1), Vec2(-1.25f, 0.7f));
    EXPECT_EQ(Middle(3, 2), Vec2(1.25f, 4.2f));
    for (Cell* cell : board.AllCells) {
        ASSERT_EQ(board.GetCell(cell->Center()), cell) << cell->ToString();
        // As they are drawn, its upper and lower tips belong to it by a hair.
        for (float y : {-0.69f, 0.69f}) ASSERT_EQ(board.GetCell(cell->Center() + Vec2(0, y)), cell) << cell->ToString();
    }
    // Cut towards 0, column -0.5 would become column 0 and give a real cell; rounded down it is
    // -1, off the board.
    EXPECT_EQ(board.GetCell(board.MapGridToWorld(-0.5f, 3)), nullptr) << "rounded down, not towards 0";
    EXPECT_FALSE(board.InBoundsByCellSpace({-0.5f, 3}, false));
}

TEST_F(BoardTest, AFootprintSnapsToWhereItsMiddleIsNearest) {
    Board& board = MakeSquare(8);
    struct Case {
        float at;
        int size, corner;
    };
    // The expected corner is the middle less half the size, rounded, then kept on the board. For
    // 3.7 and size 2 that is 2.7, so 3; for 3.7 and size 3 it is 2.2, so 2. At 7.9 a size of 3
    // would give 6, but 5 is the last corner where three cells fit into 8.
    for (Case each :
         {Case{3.7f, 2, 3}, {3.3f, 2, 2}, {3.7f, 3, 2}, {3.7f, 1, 3}, {-1.4f, 2, 0}, {7.9f, 2, 6}, {7.9f, 3, 5}}) {
        MetaCell place = board.GetMetaCell_CenteredOnWorld(board.MapGridToWorld(each.at, 4.5f).x,
                                                           board.MapGridToWorld(each.at, 4.5f).y, each.size, 1);
        EXPECT_EQ(place.m_xCellIndexLowerLeft, each.corner) << each.size << " wide at " << each.at;
    }
}

TEST_F(BoardTest, AFootprintNeedsAllOfItsCells) {
    Board& board = Make({"... ", "...."});
    EXPECT_TRUE(board.GetMetaCell(1, 0, 2, 2));
    // This place covers columns 2 and 3 in both rows, and (3, 1) is the space in the drawing.
    EXPECT_FALSE(board.GetMetaCell(2, 0, 2, 2)) << "one is missing";
    EXPECT_FALSE(board.GetMetaCell(3, 0, 2, 1)) << "beyond the edge";
    EXPECT_FALSE(board.GetMetaCell(-1, 0, 1, 1));
}

// ---- free places ----

TEST_F(BoardTest, RingsAreWalkedClockwiseFromTheUpperLeft) {
    Board& board = MakeSquare(11);
    std::vector<TvIndex> ring;
    for (Cell* cell : board.GetCellRing(*board.GetCellWithBoard(5, 5), 1)) ring.push_back(At(cell));
    EXPECT_EQ(ring, (std::vector<TvIndex>{{4, 6}, {5, 6}, {6, 6}, {6, 5}, {6, 4}, {5, 4}, {4, 4}, {4, 5}}));
    // A whole ring of radius r has 8 * r cells. Around the corner (0, 0) just three of the eight
    // exist, and the others are left out instead of being returned as null.
    EXPECT_EQ(board.GetCellRing(*board.GetCellWithBoard(5, 5), 2).size(), 16u);
    EXPECT_EQ(board.GetCellRing(*board.GetCellWithBoard(0, 0), 1).size(), 3u);
}

TEST_F(BoardTest, TheFreePlaceNearestToAnObject) {
    MakeSquare(11);
    const Board& board = *Board::Instance();
    EXPECT_EQ(At(board.GetEmptyMetaCellNearWithVec2(Middle(5, 5), 1, 1, {})), TvIndex(5, 5))
        << "where it is, when that is free";
    Put("Rock", 5, 5);
    // The walk of the ring begins at (4, 6), yet (5, 6) is chosen, which shares an edge with the
    // taken cell.
    EXPECT_EQ(At(board.GetEmptyMetaCellNearWithVec2(Middle(5, 5), 1, 1, {})), TvIndex(5, 6));
    // With two left of the first ring, the later one of the walk.
    for (TvIndex at : {TvIndex{4, 6}, {6, 6}, {6, 4}, {5, 4}, {4, 4}, {4, 5}}) Put("Rock", at.x, at.y);
    EXPECT_EQ(At(board.GetEmptyMetaCellNearWithVec2(Middle(5, 5), 1, 1, {})), TvIndex(6, 5));
    Put("Rock", 5, 6);
    Put("Rock", 6, 5);
    // The first ring is full now, so the search has to go on outwards. The larger of the two index
    // differences is the number of the ring.
    MetaCell beyond = board.GetEmptyMetaCellNearWithVec2(Middle(5, 5), 1, 1, {});
    EXPECT_EQ(std::max(std::abs(At(beyond).x - 5), std::abs(At(beyond).y - 5)), 2) << "the second ring";
    // With the radius limited to 1 the search ends before the second ring. Finding nothing is an
    // ordinary answer and logs no error, as the next line checks.
    EXPECT_FALSE(board.GetEmptyMetaCellNearWithVec2(Middle(5, 5), 1, 1, {.searchCellRadius = 1}));
    EXPECT_EQ(Log::ErrorCount(), 0);
}

TEST_F(BoardTest, LargeObjectsAvoidDeadAndMissingLand) {
    // Rows count from below, so the broken row is y = 2. It has no two living neighbours, and
    // neither has y = 0, which leaves rows 3 and 4 for a living square of two by two.
    const Board& board = Make({"......",  //
                               "......",  //
                               "1.1.1.",  //
                               "......",  //
                               " 1.1 1"});
    MetaCell place = board.GetEmptyMetaCellNearWithVec2(Middle(2, 1), 1, 1, {.width = 2, .height = 2});
    EXPECT_EQ(place.m_yCellIndexLowerLeft, 3);
    EXPECT_TRUE(place.Alive());
    // With dead cells allowed the wanted place itself will do: (2, 1) to (3, 2) all exist, and
    // just (2, 2) is dead.
    EXPECT_EQ(
        At(board.GetEmptyMetaCellNearWithVec2(Middle(2, 1), 1, 1, {.width = 2, .height = 2, .allowDeadCells = true})),
        TvIndex(2, 1));
    // Three rows out of five always include y = 2, where any three columns in a row hold a dead
    // cell.
    EXPECT_FALSE(board.GetEmptyMetaCellNearWithVec2(Middle(2, 1), 1, 1, {.width = 3, .height = 3}));
}

TEST_F(BoardTest, ARandomFreeCellOfTheFirstRingThatHasOne) {
    // The middle lives, the eight cells around it are dead, and the 16 of the outer ring live.
    Board& board = Make({".....", ".111.", ".1.1.", ".111.", "....."});
    EXPECT_EQ(At(board.GetEmptyCellNear(Middle(2, 2))), TvIndex(2, 2));
    Put("Rock", 2, 2);
    std::set<Cell*> met;
    // The choice is random, so the test draws often enough to meet all 16 cells: the chance that
    // 400 draws miss one of them is about 1 in 10 billion.
    for (int i = 0; i < 400; ++i) {
        Cell* cell = board.GetEmptyCellNear(Middle(2, 2));
        ASSERT_TRUE(cell && cell->EmptyAndAlive());
        met.insert(cell);
    }
    EXPECT_EQ(met.size(), 16u);
    // Here the last argument lets dead cells count, and the radius of 1 keeps the search among the
    // dead ring.
    for (int i = 0; i < 9; ++i)
        EXPECT_TRUE(board.GetEmptyCellNear(Middle(2, 2), 1, CellProximitySearchTypeID::PreferCloser, true)->Dead());
    // Set off from the middle on purpose: the point must come back unchanged, not moved to the
    // middle of its cell.
    Vec2 taken = Middle(2, 2) + Vec2(0.1f, 0.2f);
    EXPECT_EQ(board.GetEmptyWorldPointNear(taken, 1), taken) << "no free cell: where it was";
}

TEST_F(BoardTest, ABoardIsFullWhenTheSizeHasNoPlace) {
    Board& board = Make({"..1", ".1.", "1.."});
    MatchObjectDefinition &small = Kind("Small"), &large = Kind("Large", 2, 2), &wide = Kind("Wide", 2, 1);
    EXPECT_FALSE(board.BoardTooFullFor(small));
    // Any square of two by two on a board of three by three covers the middle cell, and that one
    // is dead.
    EXPECT_TRUE(board.BoardTooFullFor(large)) << "six free cells, but no square";
    EXPECT_FALSE(board.BoardTooFullFor(wide));
    EXPECT_FALSE(board.BoardTooFullFor(wide, true));
    // Compares the check with the free count, so the test holds whatever that count is here.
    EXPECT_TRUE(board.BoardTooFullForBeingToMakeNewObjects() == (board.BoardFreeCount() < 6));
    // The two wide objects leave (0, 1) and (2, 1), with the dead middle between them: room for
    // two small ones, but for no wide one.
    Put("Wide", 0, 2);
    Put("Wide", 1, 0);
    EXPECT_TRUE(board.BoardTooFullFor(wide));
    EXPECT_FALSE(board.BoardTooFullFor(small));
    EXPECT_TRUE(board.BoardTooFullForBeingToHarvest());
    Put("Small", 0, 1);
    Put("Small", 2, 1);
    EXPECT_TRUE(board.BoardTooFullFor(small));
    EXPECT_FALSE(board.BoardTooFullForCreat());
}

TEST_F(BoardTest, DeadCellsNearestFirst) {
    Board& board = Make({"1...1", ".....", "..1.."});
    // Asking for nine yields the three that exist, so the number is an upper limit. From (0, 2),
    // the cell (2, 0) is nearer than (4, 2) both in the grid and in the world.
    std::vector<Cell*> nearest = board.GetDeadCellsClosestTo(Middle(0, 2), 9);
    EXPECT_EQ(nearest, (std::vector<Cell*>{board.GetCellWithBoard(0, 2), board.GetCellWithBoard(2, 0),
                                           board.GetCellWithBoard(4, 2)}));
    EXPECT_EQ(board.GetDeadCellsClosestTo(Middle(0, 2), 1).size(), 1u);
}

// ---- who stands where ----

TEST_F(BoardTest, CellsOfAnObjectLeaveTheFreeOnesAndComeBack) {
    Board& board = MakeSquare(4);
    Kind("House", 2, 2);
    DrawnObject& house = Put("House", 1, 1);
    EXPECT_EQ(board.BoardFreeCount(), 12);
    EXPECT_EQ(board.EmptyCells.size(), 12u);
    EXPECT_EQ(board.UsingCells.size(), 4u);
    EXPECT_EQ(MetaCell(0, 0, 4, 4).GetOccupants(), std::vector{&house}) << "once, however many cells";
    EXPECT_TRUE(MetaCell(1, 1, 2, 2).IsFullyOccupiedBy(house, true));
    // The rock is put down within this check and stays on the board. That is why 15 cells and not
    // 16 are free once the house has left, and one is still in use.
    EXPECT_FALSE(MetaCell(0, 0, 2, 2).CanBeOccupiedBy(Put("Rock", 3, 3)));
    house.m_metaCell.Vacate(house);
    EXPECT_EQ(board.BoardFreeCount(), 15);
    EXPECT_EQ(board.UsingCells.size(), 1u);
    EXPECT_EQ(Log::ErrorCount(), 0);
}

TEST_F(BoardTest, AnObjectOfAnotherSizeIsntSetWhichIsToldToTheCaller) {
    Board& board = MakeSquare(4);
    Kind("Wide", 2, 1);
    // Built by hand because Put always makes the place as large as the object, and here the sizes
    // must differ.
    DrawnObject& wide = SceneObject::Create("Wide").Add<DrawnObject>();
    wide.SetDefinition(&Kind("Wide"));
    EXPECT_FALSE(MetaCell(0, 0, 1, 1).SetOccupant(wide));
    // A refused object takes no cell, not even a part of its place.
    EXPECT_EQ(board.BoardFreeCount(), 16);
    // Flipping swaps width and height, so an object of 2 by 1 now needs a place of 1 by 2 and no
    // longer fits its former one.
    wide.m_IsFlip = true;
    EXPECT_FALSE(MetaCell(0, 0, 2, 1).SetOccupant(wide));
    EXPECT_TRUE(MetaCell(0, 0, 1, 2).SetOccupant(wide));
}

TEST_F(BoardTest, TwoOfAKindCanShareACellToMerge) {
    Board& board = MakeSquare(4);
    Put("Rock", 1, 1);
    Cell& cell = *board.GetCellWithBoard(1, 1);
    DrawnObject &rock = Put("Rock", 2, 2), &tree = Put("Tree", 3, 3);
    EXPECT_FALSE(cell.CanBeOccupiedBy(rock));
    // The cell is taken, so ordinary occupation fails; sharing is allowed because the rock there
    // is of the same kind.
    EXPECT_TRUE(cell.CanBeOverlapOccupiedBy(rock));
    EXPECT_FALSE(cell.CanBeOverlapOccupiedBy(tree));
    DrawnObject& wildcard = Put("Durostone_4", 0, 0);
    EXPECT_TRUE(cell.CanBeOverlapOccupiedBy(wildcard));
    // The exception works one way: Durostone_4 may join a rock, but a rock may not join
    // Durostone_4.
    EXPECT_FALSE(board.GetCellWithBoard(0, 0)->CanBeOverlapOccupiedBy(rock));
    cell.MakeDead(1);
    EXPECT_FALSE(cell.CanBeOverlapOccupiedBy(rock));
}

// ---- merge partners ----

TEST_F(BoardTest, PartnersAreThoseThatHangTogether) {
    MakeSquare(6);
    DrawnObject& held = Put("Rock", 2, 2);
    // The one at (1, 1) touches the held rock at a corner but shares an edge with the one at (1,
    // 2). The rock at (5, 2) is cut off by the tree at (4, 2), and the one at (5, 5) has no
    // neighbour.
    DrawnObject &left = Put("Rock", 1, 2), &below = Put("Rock", 1, 1), &up = Put("Rock", 2, 3),
                &right = Put("Rock", 3, 2);
    Put("Rock", 5, 5);
    Put("Tree", 4, 2);
    Put("Rock", 5, 2);
    std::vector<Ref<DrawnObject>> partners;
    // The held object goes in as the last argument too, and it isn't among the partners found.
    held.m_metaCell.FindAvailableMatchesFor_Recursive(*held.Definition, partners, held);
    std::set<DrawnObject*> found;
    for (const auto& each : partners) found.insert(each.Get());
    EXPECT_EQ(found, (std::set<DrawnObject*>{&left, &below, &up, &right}));
    EXPECT_EQ(partners.size(), 4u) << "each once";

    // Emptying the list doesn't undo the claims, which are kept outside it, so a second search
    // comes back with nothing.
    partners.clear();
    held.m_metaCell.FindAvailableMatchesFor_Recursive(*held.Definition, partners, held);
    EXPECT_TRUE(partners.empty()) << "they are claimed";
}
