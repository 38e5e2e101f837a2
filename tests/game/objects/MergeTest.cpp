// Alike things that are dropped onto each other become better ones.
#include "features/levels/LevelExpManager.h"
#include "game/core/Game.h"
#include "game/economy/Currencies.h"
#include "game/objects/DrawnObjectManager.h"
#include "game/objects/loot/LootBundle.h"
#include "game/objects/merge/ChainMatchInfo.h"
#include "game/save/records/ObjectRecord.h"
#include "tests/game/objects/IslandTest.h"

// Plays merges as a player would make them, with a press, a move and a lift, and then counts what
// lies on the board once all is at rest. The fixture declares a seed that merges into a plant, and
// PutRow lays out the usual scene: a row to drop onto and one thing more to drag there. Tests add
// kinds of their own, drag, wait with UntilRest and compare counts and cells. Some of them switch
// static rules in Game, which outlive a test and have to be put back.
class MergeTest : public IslandTest {
protected:
    MergeTest() {
        Kind("Test_Seed", {}, {{"Default Output", "Test_Plant"}});
        Kind("Test_Plant");
    }
    // The overlap rule is static and one test turns it off. Put back here, it is restored even
    // when an assertion leaves that test early.
    ~MergeTest() override { Game::CampMergeRequiresOverlapToInitiate = true; }

    // So many in a row from the middle, and one more below.
    DrawnObject& PutRow(const std::string& kind, int count) {
        // The row fills (0, 0) to (count - 1, 0), so a call makes count + 1 things: a count of 4
        // gives five. The one returned lies at (0, -2), with a free cell between it and the row,
        // so it touches none of them until it is dragged.
        for (int i = 0; i < count; ++i) Put(kind, i, 0);
        return Put(kind, 0, -2);
    }
};

TEST_F(MergeTest, FivesGiveTwoAndNothingIsWasted) {
    // Inputs are split into threes and fives so that little is left over. Seven go as 3 + 3 with
    // one left, since 5 would leave two for the same two rolls. Eleven go as 5 + 3 + 3 with none
    // left, where 5 + 5 would leave one for the same four rolls.
    struct {
        int inputs, rolls, leftovers;
    } cases[] = {{3, 1, 0}, {4, 1, 1}, {5, 2, 0}, {6, 2, 0}, {7, 2, 1}, {8, 3, 0}, {9, 3, 0}, {10, 4, 0}, {11, 4, 0}};
    for (auto [inputs, rolls, leftovers] : cases) {
        ObjectMerging::Tally tally = ObjectMerging::TallyMergeOutputs(inputs);
        EXPECT_EQ(tally.rolls, rolls) << inputs;
        EXPECT_EQ(tally.leftovers, leftovers) << inputs;
        // One roll is counted in neither triples nor fives: for 3 inputs both are zero and there
        // is still one roll.
        EXPECT_EQ(1 + tally.triples + tally.fives, rolls) << inputs;
    }
}

TEST_F(MergeTest, DroppedOntoItsKindItMergesWithAllThatHangTogether) {
    DrawnObject& seed = PutRow("Test_Seed", 4);
    // The sixth seed touches none of the others, so it must be neither a partner nor an input.
    Put("Test_Seed", 3, 4);  // apart
    Vec2 from = At(0, -2), to = At(0, 0);
    Press(from);
    Move(from, to);
    // The seed is still held here. Partners are found and highlighted during the drag, but all six
    // seeds are still there until the lift.
    Frames(20);
    // It shows before it happens.
    EXPECT_EQ(seed.MatchPartners().size(), 4u);
    EXPECT_TRUE(seed.MatchPartners().back()->Highlighted());
    EXPECT_EQ(Count("Test_Seed"), 6);
    Lift(to);
    EXPECT_TRUE(UntilRest());
    // Five of the six merge, which is two rolls by the tally, so two plants come and the seed
    // apart remains.
    EXPECT_EQ(Count("Test_Seed"), 1);
    EXPECT_EQ(Count("Test_Plant"), 2);
    // A result takes the cell that was dropped onto, not the one the drag began from.
    EXPECT_EQ(CellOf(First("Test_Plant")), (TvIndex{0, 0}));
    EXPECT_FALSE(DrawnObjectManager::Instance()->IsMatching());
}

TEST_F(MergeTest, SavedInTheMiddleEachHasAPlaceOfItsOwn) {
    DrawnObject& last = PutRow("Test_Seed", 2);
    Vec2 from = MiddleOf(last), to = At(0, 0);
    // Takes the records a save would write at this moment and compares where they put the three
    // seeds. They must lie apart yet near the target, or loading such a save would stack them or
    // scatter them.
    auto expectThreePlaces = [&](const char* when) {
        std::vector<Vec2> places;
        for (const auto& saved : DrawnObject::GetSaveDataForAllDrawnObjects())
            if (saved->m_prefabName == "Test_Seed") places.push_back(saved->m_position->Flat());
        // Guards the indexing below. It leaves only the lambda, not the test.
        ASSERT_EQ(places.size(), 3u) << when;
        for (int i = 0; i < 3; ++i) {
            // With three places, each compared to the next one round, every pair is covered: 0-1,
            // 1-2 and 2-0.
            EXPECT_NE(places[i], places[(i + 1) % 3]) << when;
            EXPECT_LT((places[i] - Place(0, 0).Center).Length(), 2) << when;
        }
    };
    Press(from);
    Move(from, to);
    Frames(20);
    expectThreePlaces("held");
    Lift(to);
    Frames(2);
    // The second look is worth something only while the merge still runs, so the state is checked
    // first.
    ASSERT_EQ(last.State(), MatchStateID::Matching);
    expectThreePlaces("dropped");
    EXPECT_TRUE(UntilRest());
    EXPECT_EQ(Count("Test_Plant"), 1);
}

TEST_F(MergeTest, AResultMergesOnWherePlayersWantThat) {
    Kind("Test_Fruit");
    Kind("Test_Flower", {}, {{"Default Output", "Test_Fruit"}});
    Kind("Test_Bud", {}, {{"Default Output", "Test_Flower"}});
    for (bool wanted : {false, true}) {
        Game::CampAllowChainReactions = wanted;
        // Two flowers wait next to (0, 0), where three buds will merge into a third. With chain
        // reactions that makes three in a row, which go on to one fruit; without them three
        // flowers stay.
        Put("Test_Flower", 1, 0);
        Put("Test_Flower", 2, 0);
        DrawnObject& last = PutRow("Test_Bud", 1);
        Put("Test_Bud", -1, 0);
        Drag(last, 0, 0);
        EXPECT_TRUE(UntilRest());
        // A chain begins after the first merge has ended, so a second more is given before
        // counting.
        Frames(60);
        EXPECT_EQ(Count("Test_Flower"), wanted ? 0 : 3);
        EXPECT_EQ(Count("Test_Fruit"), wanted ? 1 : 0);
        EXPECT_EQ(ChainMatchInfo::ChainMatchInfos.Count(), 0);
        // Both rounds share one board, and flowers left from the first would be counted in the
        // second.
        for (DrawnObject* each : DrawnObject::GetAllDrawnObjects()) each->DestroyDrawnObject();
        Frames(2);
    }
    // The destructor restores only the overlap rule, so this one is put back here.
    Game::CampAllowChainReactions = false;
}

TEST_F(MergeTest, BesideItsKindItOnlyLies) {
    DrawnObject& seed = PutRow("Test_Seed", 2);
    // The cell (0, -1) is free and touches the seed at (0, 0). While overlap is required, touching
    // isn't enough and the seed just lies down there.
    Drag(seed, 0, -1);
    EXPECT_TRUE(UntilRest());
    EXPECT_EQ(Count("Test_Seed"), 3);
    EXPECT_EQ(CellOf(seed), (TvIndex{0, -1}));

    Game::CampMergeRequiresOverlapToInitiate = false;
    // With the rule off, the free cell (2, 0) beside (1, 0) is enough, and the plant appears where
    // the seed was dropped.
    Drag(seed, 2, 0);
    EXPECT_TRUE(UntilRest());
    EXPECT_EQ(Count("Test_Seed"), 0);
    EXPECT_EQ(CellOf(First("Test_Plant")), (TvIndex{2, 0}));
}

TEST_F(MergeTest, TwoDontMergeAndTheFourthIsLeftOver) {
    DrawnObject& seed = PutRow("Test_Seed", 1);
    Drag(seed, 0, 0);
    EXPECT_TRUE(UntilRest());
    EXPECT_EQ(Count("Test_Seed"), 2);
    // Two are too few, and the dropped one can't stay on the other's cell, so one of them has to
    // give way.
    EXPECT_NE(CellOf(*DrawnObject::ObjectsOf(seed.Definition)[0]), CellOf(*DrawnObject::ObjectsOf(seed.Definition)[1]));
    Put("Test_Seed", 5, 0);
    Put("Test_Seed", 5, 1);
    Put("Test_Seed", 5, 2);
    // Four meet here: the dragged seed and the column of three. Three are used for one plant and
    // one is left over, which makes two seeds with the one that stayed behind.
    Drag(seed, 5, 0);
    EXPECT_TRUE(UntilRest());
    EXPECT_EQ(Count("Test_Plant"), 1);
    EXPECT_EQ(Count("Test_Seed"), 2);
}

TEST_F(MergeTest, TheWildcardIsTheThirdOfAnyTwo) {
    Put("Test_Seed", 0, 0);
    Put("Test_Seed", 1, 0);
    DrawnObject& wildcard = Put("Durostone_4", 2, -2);
    // Two seeds alone don't merge. The wildcard counts as the missing third and is used up with
    // them.
    Drag(wildcard, 0, 0);
    EXPECT_TRUE(UntilRest());
    EXPECT_EQ(Count("Test_Seed"), 0);
    EXPECT_EQ(Count("Test_Plant"), 1);
    EXPECT_EQ(Count("Durostone_4"), 0);
}

TEST_F(MergeTest, MoreMayComeAlong) {
    Kind("Test_Gem");
    Kind("Test_Ore", {},
         {{"Default Output", "Test_Plant"},
          {"Also Drop Default Even if Chance Drops", "x"},
          {"Chance of a Chance Drop", "1"},
          {"Chance Item 1", "Test_Gem"},
          {"Drop Count 1", "2"}});
    // Three ores make one roll. A chance of 1 makes the extra drop certain, its count gives two
    // gems, and the plant comes as well because the default output is kept.
    Drag(PutRow("Test_Ore", 2), 0, 0);
    EXPECT_TRUE(UntilRest());
    EXPECT_EQ(Count("Test_Plant"), 1);
    EXPECT_EQ(Count("Test_Gem"), 2);
}

TEST_F(MergeTest, WhatVanishesOnTheWayNoLongerCounts) {
    DrawnObject& seed = PutRow("Test_Seed", 4);
    Drag(seed, 0, 0);
    // The merge must have begun and not ended. A seed destroyed before the drop would just be a
    // smaller merge from the start.
    ASSERT_TRUE(Until([&] { return seed.State() == MatchStateID::Matching; }));
    // Four of five remain, so the result is worked out anew: one plant and one seed left over, not
    // the two plants that five would give.
    First("Test_Seed").DestroyDrawnObject();
    EXPECT_TRUE(UntilRest());
    EXPECT_EQ(Count("Test_Plant"), 1);
    EXPECT_EQ(Count("Test_Seed"), 1);

    // With two left nobody merges, and each has a place of its own.
    for (DrawnObject* each : DrawnObject::GetAllDrawnObjects()) each->DestroyDrawnObject();
    DrawnObject& last = PutRow("Test_Seed", 2);
    Drag(last, 0, 0);
    ASSERT_TRUE(Until([&] { return last.State() == MatchStateID::Matching; }));
    First("Test_Seed").DestroyDrawnObject();
    EXPECT_TRUE(UntilRest());
    EXPECT_EQ(Count("Test_Plant"), 0);
    ASSERT_EQ(Count("Test_Seed"), 2);
    // The called-off merge had brought them together, so each has to be given a cell again.
    EXPECT_NE(CellOf(First("Test_Seed")), CellOf(last));
    EXPECT_FALSE(DrawnObjectManager::Instance()->IsMatching());
}

TEST_F(MergeTest, NothingIsGivenUpForAnUnknownResult) {
    // Test_Nothing is not declared as a kind. The three riddles must survive, since there is
    // nothing to give for them.
    Kind("Test_Riddle", {}, {{"Default Output", "Test_Nothing"}});
    Drag(PutRow("Test_Riddle", 2), 0, 0);
    EXPECT_TRUE(UntilRest());
    EXPECT_EQ(Count("Test_Riddle"), 3);
    errors = 1;
}

TEST_F(MergeTest, ResultsWithoutRoomWaitInOneOrb) {
    Kind("Test_Big", {{"W", "3"}, {"H", "3"}});
    Kind("Test_Ore", {},
         {{"Default Output", "Test_Plant"},
          {"Also Drop Default Even if Chance Drops", "x"},
          {"Chance of a Chance Drop", "1"},
          {"Chance Item 1", "Test_Big"},
          {"Drop Count 1", "2"}});
    DrawnObject& ore = PutRow("Test_Ore", 2);
    // Filled after the ores are laid, so that they have their cells. The merge can free three
    // cells at most, which is room for the plant but not for a thing of 3 by 3.
    FillBoard(0);
    Drag(ore, 0, 0);
    EXPECT_TRUE(UntilRest());
    EXPECT_EQ(Count("Test_Plant"), 1);
    ASSERT_EQ(Count("Loot_Orb_1_Root"), 1);
    EXPECT_EQ(First("Loot_Orb_1_Root").CustomLootBundle().PrefabLoot,
              (std::vector<std::string>{"Test_Big", "Test_Big"}));
}

TEST_F(MergeTest, AResultThatWaitsInAnOrbIsPaidAllTheSame) {
    Kind("Test_Big", {{"W", "3"}, {"H", "3"}});
    Kind("Test_Ore", {}, {{"Default Output", "Test_Big"}});
    AddTable("_Data_Drawn Object Exp", {{{"ID", "1"},
                                         {"DrawnPrefabName", "Test_Big"},
                                         {"MergeExp", ""},
                                         {"MergeCoin", "7"},
                                         {"CollectExp", ""},
                                         {"BuildExpList", ""},
                                         {"BuildCoinList", ""},
                                         {"ExcavateExpLitst", ""},
                                         {"MergeActivityExp", ""},
                                         {"BuildActivityExp", ""},
                                         {"ExcavateActivityExpList", ""},
                                         {"GiftActivityOpenExp", ""},
                                         {"GiftActivityMergeExp", ""}}});
    // The table is read into memory here, so it has to be added first.
    LevelExpManager::LoadExpData();
    int coins = Currencies::Emblems();
    DrawnObject& ore = PutRow("Test_Ore", 2);
    FillBoard(0);
    Drag(ore, 0, 0);
    EXPECT_TRUE(UntilRest());
    EXPECT_EQ(Count("Loot_Orb_1_Root"), 1);
    // The seven coins are due for the merge itself, even though its result lies in an orb. They
    // may arrive after the board is at rest, hence the wait.
    EXPECT_TRUE(Until([&] { return Currencies::Emblems() == coins + 7; })) << Currencies::Emblems() - coins;
}

TEST_F(MergeTest, WhatFloatedOverTheSameCellsBeforeDoesNotMerge) {
    Kind("Test_Moth", {{"Off-Grid", "x"}}, {{"Default Output", "Test_Plant"}});
    for (int i = 0; i < 3; ++i) DrawnObject::Create("Test_Moth")->MainInitialization();
    const std::vector<DrawnObject*> moths = DrawnObject::ObjectsOf(MatchObjectDefinition::Find("Test_Moth"));
    for (int i = 0; i < 3; ++i) {
        // All three are set apart again in each round, two cells from each other, and then one
        // goes to the row. In the last round each cell of the row has been visited, but just one
        // moth is there, so a merge could come only from remembered places.
        for (int other = 0; other < 3; ++other) moths[other]->SetRootPosition(Place(2 * other - 2, 4).Center);
        moths[i]->SetRootPosition(Place(i, 0).Center);
        EXPECT_FALSE(moths[i]->TryFindAndTriggerAnyMerges());
    }
}

TEST_F(MergeTest, WhatFloatsOutOfAChestMergesToo) {
    Kind("Test_Moth", {{"Off-Grid", "x"}}, {{"Default Output", "Test_Plant"}});
    for (int i = 0; i < 3; ++i) {
        // All three are made at one point and moved into a row after their initialization. The
        // merge must go by where they are now, not by where they came out.
        DrawnObject* moth = DrawnObject::CreateAtPointBySameName("Test_Moth", Place(0, 0).Center);
        moth->MainInitialization();
        moth->SetRootPosition(Place(i, 0).Center);
    }
    Frames(2);
    EXPECT_TRUE(First("Test_Moth").TryFindAndTriggerAnyMerges());
    EXPECT_TRUE(UntilRest());
    EXPECT_EQ(Count("Test_Plant"), 1);
}
