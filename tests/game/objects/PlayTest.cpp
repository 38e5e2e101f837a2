// Whatever a player does, in whatever haste: at rest each thing has a place of its own.
#include "engine/host/Random.h"
#include "game/core/Game.h"
#include "tests/game/objects/IslandTest.h"

// Plays at random and in haste, then waits for rest and checks that things and cells agree. The
// parameter seeds the random numbers, so a failing game can be played again by its number. The
// constructor declares kinds that lead into each other and sets up a board, Act does one tap or
// drag, and ExpectOrder compares each thing with the cells it claims. Order is checked only at
// rest, since things may be between places while they move or merge.
class PlayTest : public IslandTest, public testing::WithParamInterface<int> {
protected:
    PlayTest() {
        // There are two generators, and both need the seed for a game to repeat.
        Globals::SeedRandom(GetParam());
        Random::Seed(uint64_t(GetParam()));
        Kind("Test_Wood");
        Kind("Test_Plant", {}, {{"Default Output", "Test_Wood"}});
        // The kinds form a ring: seeds may give barrels, barrels merge into a bush, and a tapped
        // bush makes seeds again. Barrels take 2 by 2 cells, so large and small things compete for
        // room.
        Kind("Test_Seed", {},
             {{"Default Output", "Test_Plant"},
              {"Also Drop Default Even if Chance Drops", "x"},
              {"Chance of a Chance Drop", "0.5"},
              {"Chance Item 1", "Test_Barrel"}});
        Kind("Test_Barrel", {{"W", "2"}, {"H", "2"}}, {{"Default Output", "Test_Bush"}});
        Kind("Test_Bush",
             {{"On Tap: Num Taps", "9"}, {"On Tap: Create", "Test_Seed"}, {"On Tap: Creation Count", "1,3"}});
        Kind("Test_Rock", {{"Can Drag", ""}});
        for (const char* name : {"Test_Barrel", "Test_Bush", "Test_Bush", "Test_Rock", "Test_Seed", "Test_Seed"})
            DrawnObject::CreateInFreeCell(name);
        // Odd seeds play on a crowded board, where things have to look for room, and even ones on
        // an open one.
        if (GetParam() % 2) FillBoard(Globals::RandomInt(2, 15));
        Frames(60);
    }
    static Vec2 Anywhere() { return {Globals::Random(100, 1180), Globals::Random(80, 560)}; }
    static void Act() {
        Vec2 from = Anywhere();
        std::vector<DrawnObject*> all = DrawnObject::GetAllDrawnObjects();
        // Needs at least one thing on the board, which the caller checks before each act. One
        // press in ten may hit bare land.
        if (Globals::Chance(0.9f)) from = MiddleOf(*Globals::RandomElement(all));
        Press(from);
        if (Globals::CoinFlip()) {
            Vec2 to =
                Globals::CoinFlip() ? Anywhere() : MiddleOf(*Globals::RandomElement(DrawnObject::GetAllDrawnObjects()));
            Move(from, to);
            from = to;
            // From no frame to twelve, so some drags are let go before the thing has caught up.
            Frames(Globals::RandomInt(0, 12));
        }
        Lift(from);
        // Often too short for a merge to end, so the next act falls into the middle of it.
        Frames(Globals::RandomInt(0, 20));
    }
    static void ExpectOrder() {
        std::map<const Cell*, const DrawnObject*> taken;
        for (DrawnObject* each : DrawnObject::GetAllDrawnObjects()) {
            EXPECT_EQ(each->State(), MatchStateID::Idle) << each->PrefabName << " " << ToText(each->State());
            if (!each->RequiresCellPlacement()) continue;
            ASSERT_TRUE(each->m_metaCell) << each->PrefabName;
            EXPECT_EQ(each->Position2D(), each->m_metaCell.Center) << each->PrefabName;
            for (int x = 0; x < each->WidthInTiles(); ++x)
                for (int y = 0; y < each->HeightInTiles(); ++y) {
                    const Cell* cell = each->m_metaCell.CellAt(x, y);
                    EXPECT_EQ(cell->m_occupant, each) << each->PrefabName;
                    // A cell that is already in the map belongs to another thing. A barrel enters
                    // four cells, a seed one.
                    EXPECT_TRUE(taken.emplace(cell, each).second) << each->PrefabName << " shares a cell";
                }
        }
        size_t occupied = 0;
        for (Cell* cell : Board::Instance()->AllCells) occupied += bool(cell->m_occupant);
        // The loop above starts from the things. This count starts from the cells and finds those
        // still held by something that has gone or moved on.
        EXPECT_EQ(occupied, taken.size());
    }
};

TEST_P(PlayTest, EachThingHasAPlaceOfItsOwn) {
    // Up to 300 acts in 20 rounds. It stops at the first failure, as later rounds would only
    // repeat it.
    for (int round = 0; round < 20 && !HasFailure(); ++round) {
        auto isLeft = [] { return DrawnObject::GetAllDrawnObjects().empty(); };  // by a button to the world map
        for (int i = 0; i < 15 && !isLeft(); ++i) Act();
        Frames(150);
        if (isLeft() || Game::IsSimulationPaused()) return;  // or a window has opened
        ExpectOrder();
    }
}
// The range leaves out its end: seeds 1 to 8.
INSTANTIATE_TEST_SUITE_P(, PlayTest, testing::Range(1, 9));
