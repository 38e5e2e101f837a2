// Where a dropped thing comes to rest, and what becomes of those that were there.
#include "game/objects/loot/LootBundle.h"
#include "game/objects/loot/LootOrb.h"
#include "tests/game/objects/IslandTest.h"

// Drops things on taken cells and checks where everything ends up: pushed aside, beside the
// target, back home or in a loot orb. Most tests put things on the bare island, move one with the
// finger or by a direct call, wait until all are idle and compare cells counted from the centre.
// FillBoard(0) takes away the last free cell and so forces the cases with an orb or a way back; it
// has to come after the things that need cells of their own.
class DropTest : public IslandTest {
protected:
    DropTest() {
        Kind("Test_Pebble");
        Kind("Test_Shell");
        Kind("Test_Barrel", {{"W", "2"}, {"H", "2"}});
        // Kind appends its own "Can Drag" after this one, and the first cell of a caption counts,
        // so the rock stays fast.
        Kind("Test_Rock", {{"Can Drag", ""}});
    }
    // The list is empty unless exactly one such orb is there, so comparing it also checks the
    // number of orbs.
    std::vector<std::string> InOrb(const std::string& orb = "Loot_Orb_1_Root") {
        std::vector<std::string> names;
        if (Count(orb) != 1) return names;
        const LootBundle& bundle = First(orb).CustomLootBundle();
        for (int i = 0; i < bundle.Count(); ++i) names.push_back(bundle.GetPrefabAtIndex(i));
        return names;
    }
};

TEST_F(DropTest, PushesAwayWhatCanBePushed) {
    DrawnObject& barrel = Put("Test_Barrel", 0, 0);
    DrawnObject &pebble = Put("Test_Pebble", 4, 0), &shell = Put("Test_Shell", 3, -1);
    Drag(barrel, 4, 0);
    EXPECT_TRUE(UntilRest());
    // CellOf gives the lower left cell. From (3, -1) the barrel covers x 3 to 4 and y -1 to 0, and
    // so the cells of both the pebble and the shell.
    EXPECT_EQ(CellOf(barrel), (TvIndex{3, -1}));  // its middle under the finger
    for (DrawnObject* each : {&pebble, &shell}) {
        TvIndex cell = CellOf(*each);
        // The range is the barrel's four cells and the ring around them, so nothing may be pushed
        // further than it needs.
        EXPECT_TRUE(cell.x >= 2 && cell.x <= 5 && cell.y >= -2 && cell.y <= 1) << cell.x << " " << cell.y;
        EXPECT_EQ(each->Position2D(), each->m_metaCell.Center);
    }
    EXPECT_NE(CellOf(pebble), CellOf(shell));
}

TEST_F(DropTest, BesideWhatStandsFast) {
    Put("Test_Rock", 4, 0);
    DrawnObject& pebble = Put("Test_Pebble", 0, 0);
    Drag(pebble, 4, 0);
    EXPECT_TRUE(UntilRest());
    TvIndex cell = CellOf(pebble);
    // A sum of 1 allows the four cells that share a side with the rock, but no diagonal one.
    EXPECT_EQ(std::abs(cell.x - 4) + std::abs(cell.y), 1) << cell.x << " " << cell.y;

    // One that lay beside it already goes home.
    Drag(pebble, 4, 0);
    EXPECT_TRUE(UntilRest());
    EXPECT_EQ(CellOf(pebble), cell);
}

// Nor does the thing merge on its way back with those that it passed.
TEST_F(DropTest, AHouseStaysWhereItIs) {
    Kind("Test_House", {{"W", "2"}, {"H", "2"}, {"IsFixable", "x"}});
    Kind("Test_Seed", {}, {{"Default Output", "Test_Shell"}});
    DrawnObject &house = Put("Test_House", 4, 0), &seed = Put("Test_Seed", 0, 0);
    Put("Test_Seed", 2, 0);
    Put("Test_Seed", 3, 0);
    for (bool isFull : {false, true}) {
        if (isFull) FillBoard(0);
        // Read anew in each round, since the first drop may leave the seed on another cell than
        // the one it came from.
        const TvIndex from = CellOf(seed);
        Drag(seed, 4, 0);
        EXPECT_TRUE(UntilRest());
        EXPECT_EQ(CellOf(house), (TvIndex{4, 0}));
        // The finger crosses the seeds at 2 and 3, and three of a kind with a recipe could merge
        // there.
        EXPECT_EQ(Count("Test_Seed"), 3);
        if (isFull) {
            // Only the full board leaves no other place than the old one.
            EXPECT_EQ(CellOf(seed), from);
        }
    }
    EXPECT_EQ(Count("Loot_Orb_1_Root"), 0);
}

TEST_F(DropTest, OnAFullBoardThePushedOneWaitsInAnOrbAsItWas) {
    DrawnObject& pebble = Put("Test_Pebble", 4, 0);
    FillBoard(0);
    // Made without a cell, because the full board has none for it; the pebble must give way.
    DrawnObject& shell = *DrawnObject::Create("Test_Shell");
    shell.SetRootPosition(pebble.Position2D());
    shell.UpdateDragOrClickTargetCell(Place(4, 0), {.expectCurrentTargetMetaCellToBeNull = true});
    EXPECT_TRUE(UntilRest());
    EXPECT_EQ(CellOf(shell), (TvIndex{4, 0}));
    EXPECT_EQ(InOrb(), (std::vector<std::string>{"Test_Pebble"}));
    // Besides the name, the bundle holds the pebble itself as an instance.
    EXPECT_EQ(First("Loot_Orb_1_Root").CustomLootBundle().InstanceLoot.size(), 1u);
}

TEST_F(DropTest, TwoOnOneCellPartAgainOrOneGoesIntoAnOrb) {
    DrawnObject& below = Put("Test_Pebble", 4, 0);
    FillBoard(0);
    DrawnObject& above = *DrawnObject::Create("Test_Pebble");
    above.SetRootPosition(below.Position2D());
    // Puts a second pebble on a cell that is taken, which InvalidPlacementDrop then has to sort
    // out. Either of the two may be the one that stays.
    above.OverlapOccupyMetaCell(Place(4, 0));
    above.InvalidPlacementDrop();
    EXPECT_TRUE(UntilRest());
    EXPECT_EQ(Count("Test_Pebble"), 1);
    EXPECT_EQ(InOrb(), (std::vector<std::string>{"Test_Pebble"}));
}

TEST_F(DropTest, TwoChangePlaces) {
    DrawnObject &barrel = Put("Test_Barrel", 0, 0), &pebble = Put("Test_Pebble", 3, 0);
    EXPECT_TRUE(barrel.TrySwapObjectWith_OrMatchOverlap(&pebble));
    EXPECT_TRUE(UntilRest());
    EXPECT_EQ(CellOf(barrel), (TvIndex{3, 0}));
    EXPECT_EQ(CellOf(pebble), (TvIndex{0, 0}));
    // The rock can't be moved, so the exchange is refused.
    EXPECT_FALSE(barrel.TrySwapObjectWith_OrMatchOverlap(&Put("Test_Rock", 0, 5)));
}

TEST_F(DropTest, ALargerReplacementFindsRoomOrWaits) {
    DrawnObject& pebble = Put("Test_Pebble", 0, 0);
    Put("Test_Rock", 1, 0);
    const MatchObjectDefinition& large = *MatchObjectDefinition::Find("Test_Barrel");
    // Two cells wide, the barrel would reach from (0, 0) onto the rock at (1, 0) and has to look
    // for room elsewhere.
    DrawnObject* barrel = pebble.DestroyAndReplaceWith(large);
    ASSERT_TRUE(barrel);
    EXPECT_TRUE(UntilRest());
    EXPECT_EQ(Count("Test_Pebble"), 0);
    EXPECT_EQ(barrel->m_metaCell.GetOccupants(), std::vector{barrel});

    DrawnObject& second = Put("Test_Pebble", 8, 0);
    FillBoard(0);
    // With no room left the result is still not null, but the barrel is inside an orb.
    DrawnObject* orb = second.DestroyAndReplaceWith(large);
    ASSERT_TRUE(orb);
    EXPECT_TRUE(UntilRest());
    EXPECT_EQ(InOrb(), (std::vector<std::string>{"Test_Barrel"}));
}

TEST_F(DropTest, WhatStillFliesHereCanBeCaughtAndPushedAway) {
    Vec3 from(Place(-4, 0).Center), to(Place(2, 0).Center);
    auto comesFlying = [&]() -> DrawnObject& {
        return *DrawnObject::CreateInFreeCell("Test_Pebble", {.searchCenter = &to, .flyStartPos = from});
    };
    DrawnObject& caught = comesFlying();
    Frames(25);
    // Makes sure that the pebble is caught in flight and not after landing.
    EXPECT_NE(caught.Position2D(), to.Flat());
    Drag(caught, 0, 3);
    Frames(60);
    EXPECT_EQ(CellOf(caught), (TvIndex{0, 3}));
    EXPECT_EQ(caught.Position2D(), caught.m_metaCell.Center);

    DrawnObject &shell = Put("Test_Shell", 0, -2), &pushed = comesFlying();
    Drag(shell, 2, 0);
    // A fixed number of frames after the drop; by then both must lie at the centre of their cells.
    Frames(60);
    EXPECT_EQ(CellOf(shell), (TvIndex{2, 0}));
    EXPECT_NE(CellOf(pushed), (TvIndex{2, 0}));
    EXPECT_EQ(pushed.Position2D(), pushed.m_metaCell.Center);
}

TEST_F(DropTest, WhatNeedsNoCellAppearsWhereItWasMade) {
    Kind("Test_Heart", {{"Off-Grid", "x"}});
    Vec3 dew(Place(-3, 1).Center);
    EXPECT_EQ(DrawnObject::CreateInFreeCell("Test_Heart", {.searchCenter = &dew})->Position2D(), dew.Flat());
}

TEST_F(DropTest, WhatFloatsPushesNothing) {
    DrawnObject &pebble = Put("Test_Pebble", 3, 0), &orb = *LootOrb::Create("Test_Shell");
    orb.SetRootPosition(Place(0, 0).Center);
    Frames(2);
    Drag(orb, 3, 0);
    EXPECT_TRUE(UntilRest());
    EXPECT_EQ(CellOf(pebble), (TvIndex{3, 0}));
    EXPECT_EQ(pebble.Position2D(), pebble.m_metaCell.Center);
    // The orb never takes a cell, so the pebble keeps its own.
    EXPECT_FALSE(orb.m_metaCell);
    const Cell* below = Board::Instance()->GetCell(orb.X(), orb.Y());
    ASSERT_TRUE(below);
    EXPECT_NE(below->m_occupant, &orb);
    // The orb began above the centre; lying further right shows that the drag did move it.
    EXPECT_GT(below->m_xIndex, center->m_xIndex);
}

TEST_F(DropTest, AReplacementOnDeadLandStaysThere) {
    DrawnObject& pebble = Put("Test_Pebble", 0, 0);
    // Made dead only after the pebble lies there; its replacement must not be sent to living land.
    center->MakeDead(1);
    DrawnObject* shell = pebble.DestroyAndReplaceWith(*MatchObjectDefinition::Find("Test_Shell"));
    ASSERT_TRUE(shell);
    EXPECT_TRUE(UntilRest());
    EXPECT_EQ(CellOf(*shell), (TvIndex{0, 0}));
}
