// The hand that furnishes a room: where a piece would stand, and that each piece is in one place.
#include "engine/host/Clock.h"
#include "features/decoration/EditorParts.h"
#include "features/decoration/HaskObjectDefinitionManager.h"
#include "features/decoration/HaskSceneManager.h"
#include "features/decoration/MarketInputManager.h"
#include "features/decoration/Wallpapers.h"
#include "game/board/CameraManager.h"
#include "game/board/Cell.h"
#include "game/core/Deeds.h"
#include "tests/game/board/MapTest.h"

using Layer = Enums::BoardPointType;

// Six by six cells of ground below two walls of four rows.
class FurnishingTest : public MapTest {
protected:
    // Builds a board of 10 by 10 cells from three strings, one for each layer. Ground has x and y
    // below 6, the left wall lies above it at y 6 to 9, the right wall beside it at x 6 to 9, and
    // the corner where both are 6 or more belongs to none.
    FurnishingTest() {
        Row().m_SubislandType = SubislandType::SmallTown;
        Row().m_LeftWallPointList = {{{0, 6}, {5, 6}}};
        Row().m_RightWallPointList = {{{6, 0}, {6, 5}}};
        std::string ground, left, right;
        // Rows are written from the top down, so the first character stands for x 0, y 9 and the
        // last for x 9, y 0.
        for (int y = 9; y >= 0; --y)
            for (int x = 0; x < 10; ++x) {
                ground += x < 6 && y < 6 ? '1' : '0';
                left += x < 6 && y >= 6 ? '2' : '0';
                right += x >= 6 && y < 6 ? '3' : '0';
            }
        SceneObject::Create("Camera").Add<Camera>().Object().Add<CameraManager>();
        Load(10, 10, {{"Ground", ground}, {"LeftWall", left}, {"RightWall", right}});
        // Sizes are in tiles, width before height. Table is the one floor piece that is not
        // square, so a turn on the ground shows in its cells alone.
        for (auto [name, width, height, category] :
             {std::tuple("Table", 3, 2, CategoryID::NONE), std::tuple("Chair", 1, 1, CategoryID::NONE),
              std::tuple("Rug", 2, 2, CategoryID::CarpetDrawn), std::tuple("Clock", 2, 1, CategoryID::WallDrawn),
              std::tuple("House", 5, 5, CategoryID::HomeSpecialBuild)}) {
            MatchObjectDefinition& kind = Kind(name, width, height);
            kind.Selectable = true;
            if (category != CategoryID::NONE) kind.Categories = {category};
            Templates::AddText(fmt::format(R"(<node name="{}"><Portable/><SpriteRenderer/></node>)", name), "test");
        }
        // The bag is static and outlives the fixture, so it is emptied before and after each test.
        HaskObjectDefinitionManager::bag.content.clear();
        Log::Clear();
    }
    ~FurnishingTest() override {
        // The hand is a single instance too, and a piece still held would meet the next test.
        Hand().LeaveScene();
        HaskObjectDefinitionManager::bag.content.clear();
    }

    static MarketInputManager& Hand() { return *MarketInputManager::Instance(); }
    static DrawnBag& Bag() { return HaskObjectDefinitionManager::bag; }
    // Puts a piece on the board without the hand. The flip must come before the cells, because
    // width and height are read after it: a Clock of 2x1 takes 1x2 on the left wall.
    static Portable& Stand(const std::string& kind, int x, int y, Layer layer = Layer::Ground) {
        auto& piece = dynamic_cast<Portable&>(*DrawnObject::Create(kind));
        piece.MainInitialization();
        piece.SetFlip(layer == Layer::LeftWall);
        piece.OccupyMetaCell(MetaCell(x, y, piece.WidthInTiles(), piece.HeightInTiles(), layer));
        piece.SetRootPosition(piece.m_metaCell.Center);
        return piece;
    }
    static std::string Text(const MetaCell& cells) {
        return fmt::format("{} {},{} {}x{}", ToText(cells.boardPointType), cells.m_xCellIndexLowerLeft,
                           cells.m_yCellIndexLowerLeft, cells.m_widthInCells, cells.m_heightInCells);
    }
    // The word "taken" shows that the piece cannot be set down here, be it for another piece or
    // because its cells run off the layer.
    static std::string Held() { return Text(Hand().Cells()) + (Hand().IsCanSetPos() ? "" : " taken"); }
    // A piece is the occupant of each cell it covers, so the search drops repeats. The order is
    // that of the board's cells, not that of placing.
    static std::vector<Portable*> Standing(const std::string& kind) {
        std::vector<Portable*> pieces;
        for (const Cell* each : Board::Instance()->AllCells)
            if (auto* piece = dynamic_cast<Portable*>(each->m_occupant.Get()); piece && piece->PrefabName == kind)
                if (!std::ranges::count(pieces, piece)) pieces.push_back(piece);
        return pieces;
    }
    // Adds one for each cell that names this piece as occupant: a 3x2 table gives 6, and cells
    // that were not released after a move would show as a surplus.
    static int CellsOf(const DrawnObject& piece) {
        int count = 0;
        for (const Cell* each : Board::Instance()->AllCells) count += each->m_occupant == &piece;
        return count;
    }
};

TEST_F(FurnishingTest, TurnsChangeItsCells) {
    // In the second row the table covers y 4 and 5. Turned to 2x3 it would reach y 6, which is
    // wall and not ground, so it reads as taken until the next turn. Clocks keep their shape,
    // since the wall decides it.
    const struct {
        const char* kind;
        int x, y;
        Layer layer;
        const char *before, *turned, *again;
    } cases[]{
        {"Table", 1, 1, Layer::Ground, "Ground 1,1 3x2", "Ground 1,1 2x3", "Ground 1,1 3x2"},
        {"Table", 3, 4, Layer::Ground, "Ground 3,4 3x2", "Ground 3,4 2x3 taken", "Ground 3,4 3x2"},
        {"Rug", 0, 0, Layer::Carpet, "Carpet 0,0 2x2", "Carpet 0,0 2x2", "Carpet 0,0 2x2"},
        {"Clock", 7, 2, Layer::RightWall, "RightWall 7,2 2x1", "RightWall 7,2 2x1", "RightWall 7,2 2x1"},
        {"Clock", 2, 7, Layer::LeftWall, "LeftWall 2,7 1x2", "LeftWall 2,7 1x2", "LeftWall 2,7 1x2"},
    };
    for (const auto& each : cases) {
        Portable& piece = Stand(each.kind, each.x, each.y, each.layer);
        ASSERT_TRUE(Hand().Take(piece)) << each.before;
        EXPECT_EQ(Held(), each.before);
        Hand().Flip();
        EXPECT_EQ(Held(), each.turned);
        Hand().Flip();
        EXPECT_EQ(Held(), each.again);
        Hand().PutBack();
        EXPECT_EQ(Text(piece.m_metaCell), each.before);
        // Frees the cells, for the next row of the table may use the same ones.
        piece.DestroyDrawnObject();
    }
}

TEST_F(FurnishingTest, WhatHangsTurnsWithTheWall) {
    Portable& clock = Stand("Clock", 6, 0, Layer::RightWall);
    ASSERT_TRUE(Hand().Take(clock));
    const Board& board = *Board::Instance();
    for (Layer wall : {Layer::LeftWall, Layer::RightWall})
        for (int along = 0; along < 6; ++along)
            for (int up = 6; up < 9; ++up) {
                const bool isLeft = wall == Layer::LeftWall;
                // The long side points away from the ground on both walls. That is 1x2 on the left
                // and 2x1 on the right, so the height is 3 less the width.
                const int x = isLeft ? along : up, y = isLeft ? up : along, width = isLeft ? 1 : 2;
                Hand().MoveTo(board.CenterOf(x, y, wall, width, 3 - width));
                EXPECT_EQ(Held(), fmt::format("{} {},{} {}x{}", ToText(wall), x, y, width, 3 - width));
                EXPECT_EQ(Hand().Held()->m_IsFlip, isLeft);
            }
    Hand().MoveTo(board.CenterOf(0, 0, Layer::Ground));
    // This is where the loop ended: 8 up and 5 along on the right wall.
    EXPECT_EQ(Held(), "RightWall 8,5 2x1") << "beside the walls it keeps its place on them";
}

TEST_F(FurnishingTest, UntilItIsConfirmedAPieceKeepsItsCells) {
    Portable &table = Stand("Table", 0, 0), &chair = Stand("Chair", 5, 5);
    ASSERT_TRUE(Hand().Take(table));
    Hand().MoveTo(Board::Instance()->CenterOf(1, 0, Layer::Ground, 3, 2));
    EXPECT_EQ(Held(), "Ground 1,0 3x2") << "its own cells are free to it";
    // The table would cover x 3 to 5 and y 4 to 5, and the chair stands on 5,5.
    Hand().MoveTo(Board::Instance()->CenterOf(3, 4, Layer::Ground, 3, 2));
    EXPECT_EQ(Held(), "Ground 3,4 3x2 taken");
    EXPECT_FALSE(Hand().Confirm());
    // Taking another piece first confirms the one in hand. As that fails here, the chair is
    // refused and the table stays held.
    EXPECT_FALSE(Hand().Take(chair)) << "the hand is full";
    EXPECT_EQ(Text(table.m_metaCell), "Ground 0,0 3x2");
    // A save in the middle of a move must hold the confirmed place, not the one under the hand.
    EXPECT_EQ(table.GetSaveDataObject()->m_position->Flat(), table.m_metaCell.Center);
    Hand().PutBack();
    EXPECT_EQ(Hand().Held(), nullptr);
    EXPECT_TRUE(table.Root()->IsActive());

    ASSERT_TRUE(Hand().Take(table));
    Hand().Flip();
    ASSERT_TRUE(Hand().Take(chair)) << "which confirms";
    EXPECT_EQ(Text(table.m_metaCell), "Ground 0,0 2x3");
    // The turned table shares four cells with its old place. Had the other two not been released,
    // 8 would be counted.
    EXPECT_EQ(CellsOf(table), 6);
}

TEST_F(FurnishingTest, EachIsInOnePlace) {
    Bag().SetDrawnToBag("Chair");
    Bag().SetDrawnToBag("Chair");
    const MatchObjectDefinition& chair = Kind("Chair");
    // First how many chairs are in the bag, then how many stand on the board. The sum stays 2
    // until one is sold.
    auto all = [&] { return std::pair(Bag().CountOf("Chair"), Standing("Chair").size()); };
    ASSERT_TRUE(Hand().TakeFromBag(chair, {}));
    // A chair in the hand still counts as in the bag. Just confirming takes it out, so putting it
    // back has nothing to return.
    EXPECT_EQ(all(), std::pair(2, 0ul));
    Hand().PutBack();
    EXPECT_EQ(all(), std::pair(2, 0ul));
    ASSERT_TRUE(Hand().TakeFromBag(chair, {}));
    ASSERT_TRUE(Hand().Confirm());
    EXPECT_EQ(all(), std::pair(1, 1ul));
    ASSERT_TRUE(Hand().PutOnBoard(chair));
    EXPECT_EQ(all(), std::pair(0, 2ul));
    EXPECT_FALSE(Hand().TakeFromBag(chair, {})) << "there is none";
    EXPECT_EQ(Hand().PutDrawnCount(), 2);

    ASSERT_TRUE(Hand().Take(*Standing("Chair")[0]));
    Hand().Store();
    EXPECT_EQ(all(), std::pair(1, 1ul));
    EXPECT_EQ(Hand().PutDrawnCount(), 1);
    ASSERT_TRUE(Hand().Take(*Standing("Chair")[0]));
    // Unlike Store, selling adds nothing to the bag, which keeps the one chair stored before.
    Hand().Sell();
    EXPECT_EQ(all(), std::pair(1, 0ul));

    Portable& house = Stand("House", 0, 0);
    ASSERT_TRUE(Hand().Take(house));
    // Both ways of removing it are tried on a single Take, and the house must keep its 5 x 5 cells
    // through both.
    Hand().Store();
    Hand().Sell();
    EXPECT_EQ(CellsOf(house), 25) << "houses stay";
    EXPECT_EQ(Bag().CountOf("House"), 0);
}

TEST_F(FurnishingTest, MissionsCountAPieceOnceWhileTheBagIsOpen) {
    static int placed = 0;
    // The listener stays joined after the test, so it is joined once and uses a static counter
    // instead of a local that would be gone. The reset below covers a repeated run.
    static const bool counts = Moments::Done.Join("test", [](const Deed& deed) {
        if (deed.id == DeedID::PlaceOutdoors) placed += deed.count;
    });
    ASSERT_TRUE(counts);
    placed = 0;
    const MatchObjectDefinition& chair = Kind("Chair");
    for (int i = 0; i < 3; ++i) Bag().SetDrawnToBag("Chair");
    // A failed assertion in here leaves just the lambda, and the test goes on.
    auto store = [&] {
        ASSERT_TRUE(Hand().Take(*Standing("Chair")[0]));
        Hand().Store();
    };
    Hand().IsDragMarket = true;
    for (int i = 0; i < 3; ++i) {
        ASSERT_TRUE(Hand().PutOnBoard(chair));
        // Reporting while the bag is open must not let the same chair count again. Three rounds of
        // placing and storing give 1, not 3.
        Hand().AddPutDrawnMission();  // the game saves
        store();
    }
    EXPECT_EQ(placed, 1);
    ASSERT_TRUE(Hand().PutOnBoard(chair));
    ASSERT_TRUE(Hand().PutOnBoard(chair));
    Hand().IsDragMarket = false;
    Hand().AddPutDrawnMission();
    // Two chairs now stand at once, one more than was reported before, so the sum rises by one.
    // Closing the bag also sets the count of placed pieces back to zero.
    EXPECT_EQ(placed, 2);
    EXPECT_EQ(Hand().PutDrawnCount(), 0);
}

TEST_F(FurnishingTest, WhatIsHeldTakesNoTaps) {
    MatchObjectDefinition& tree = Kind("Chair");
    // With this set, the first tap that gets through marks EverTapped. The flag thus serves as a
    // probe: the same call must leave it alone in the hand and set it on the board.
    tree.ShowTapArrowBeforeFirstTap = true;
    Portable& piece = Stand("Chair", 0, 0);
    ASSERT_TRUE(Hand().Take(piece));
    Hand().Held()->Tapped();
    Hand().Held()->DoubleTapped();
    EXPECT_FALSE(tree.EverTapped) << "a tree would give its harvest each time";
    Hand().PutBack();
    piece.Tapped();
    EXPECT_TRUE(tree.EverTapped);
}

TEST_F(FurnishingTest, CellsTellWhoIsInFront) {
    // The table covers x 1 to 3 and y 2 to 3. One chair is just below it and the other one row
    // above, so Z has to grow in the order chair, table, behind. The smaller Z is in front.
    Portable &table = Stand("Table", 1, 2), &chair = Stand("Chair", 3, 1), &behind = Stand("Chair", 0, 4);
    HaskSceneManager::Instance()->UpdateDrawnDepth();
    EXPECT_LT(chair.Z(), table.Z());
    EXPECT_LT(table.Z(), behind.Z());
    EXPECT_EQ(HaskSceneManager::LevelOf(HaskObjectDefinitionManager::firstHouse), "Level_HaskHouse1");
    // The name is cut at its first dot. A cut at the last one would give "Level_Hut.old".
    EXPECT_EQ(HaskSceneManager::LevelOf("Hut.old.prefab"), "Level_Hut");
}

TEST_F(FurnishingTest, ALongPressIsToldOnce) {
    auto& click = SceneObject::Create("Piece").Add<MarketObjectClick>();
    int told = 0;
    click.onLongClick.Add(nullptr, [&] { ++told; });
    Clock::Advance(0.3f);
    // Three presses of different length, each ended by a release. The long one must be told a
    // single time although it is held on, and the short ones not at all.
    for (int held : {2, 5, 1}) {
        for (int frame = 0; frame < held; ++frame) click.On_GameObject_Held();
        click.On_GameObject_Released();
    }
    EXPECT_EQ(told, 1);
    Clock::Reset();
}

TEST_F(FurnishingTest, ArrowsStandBesideTheEdges) {
    const Board& board = *Board::Instance();
    // Half a cell down from the centre of 1,1 is the lower corner of the piece, from which
    // PlacesAround measures.
    const Vec2 corner = board.CenterOf(1, 1, Layer::Ground) - Vec2{0, 0.3125f};
    const std::array<Vec2, 4> places = MoveArrows::PlacesAround(3, 2);
    // A 3x2 piece at 1,1 covers x 1 to 3 and y 1 to 2. These are the cells next to the middle of
    // its sides: above, right, below and left.
    const Vec2 cells[]{board.CenterOf(2, 3, Layer::Ground), board.CenterOf(4, 1, Layer::Ground, 1, 2),
                       board.CenterOf(2, 0, Layer::Ground), board.CenterOf(0, 1, Layer::Ground, 1, 2)};
    for (size_t i = 0; i < 4; ++i) EXPECT_LT((corner + places[i] - cells[i]).Length(), 0.3f) << i;
}

TEST_F(FurnishingTest, PapersRepeatAlongAWall) {
    // Both ends count, so x 3 to 8 makes six cells. The pattern starts anew after its last piece
    // and may break off: 4 pieces give 1 2 3 4 1 2.
    Structs::WallBound wall{.firstCellIndex = {3, 9}, .endPaperCellIndex = {8, 9}};
    EXPECT_EQ(Wallpapers::PiecesOn(wall, Layer::LeftWall, 2), (std::vector{1, 2, 1, 2, 1, 2}));
    EXPECT_EQ(Wallpapers::PiecesOn(wall, Layer::LeftWall, 4), (std::vector{1, 2, 3, 4, 1, 2}));
    // A right wall runs along y, and from 9 to 9 that is one cell.
    EXPECT_EQ(Wallpapers::PiecesOn(wall, Layer::RightWall, 2), (std::vector{1}));
    // An end that lies before the start gives no pieces, not a negative count.
    wall.endPaperCellIndex = {2, 9};
    EXPECT_TRUE(Wallpapers::PiecesOn(wall, Layer::LeftWall, 2).empty());
}
