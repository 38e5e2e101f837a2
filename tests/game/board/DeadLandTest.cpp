// Land that dies, is healed, and lives again with what stands on it.
#include "engine/render/Material.h"
#include "engine/ui/UIPanel.h"
#include "game/objects/parts/Component_ProgressMeter.h"
#include "game/save/records/BoardRecords.h"
#include "tests/game/board/FieldTest.h"

// Follows land from healthy to dead and back, using the three dead levels that FieldTest sets up
// with 10, 20 and 30 hit points. A hit or an instant heal is given in one call, but its visible
// effect needs frames, so the tests let time run with Pass before they look. The progress meters
// that appear meanwhile are built from the templates added here and need an in-world UI panel
// below the board.
class DeadLandTest : public FieldTest {
protected:
    DeadLandTest() {
        Templates::AddText(
            R"(<templates><node name="Ui_InWorld_ProgressMeter_HealLand"><Widget width="300" height="40"/><Slider/><Label/></node>
                              <node name="Ui_InWorld_ProgressMeter_DeadeningTile"><Widget width="300" height="40"/><Slider/></node></templates>)",
            "test meters");
        SceneObject& ui = SceneObject::Create("UI", &Board::Instance()->Object());
        ui.Add<UIPanel>().inWorld = true;
    }
    static void Pass(float seconds) {
        // Steps of 0.05 seconds run until the time is used up, so a remainder costs a whole step.
        for (; seconds > 0; seconds -= 0.05f) Frame::Run(0.05f);
    }
    static Cell& At(int x, int y) { return *Board::Instance()->GetCellWithBoard(x, y); }
    // Null while the cell shows no meter, which the tests use as the sign that it is gone.
    static Component_ProgressMeter* Meter(const Cell& cell) { return cell.Get<Component_ProgressMeter>(); }
};

TEST_F(DeadLandTest, HealsSlowlyAndFallsInLevel) {
    Board& board = Make({"3."});
    Cell& cell = At(0, 0);
    cell.DeathComponent()->HitByLifeParticle(5, 1);  // of 30 hit points
    Pass(0.2f);
    // 30 - 5 leaves 25 hit points. Level 3 has 30 and level 2 has 20, so 2 is the highest below
    // 25. The later hit of 13 leaves 12, and just level 1 with its 10 is below that.
    EXPECT_EQ(cell.DeadLevelNumber(), 2) << "the highest with fewer hit points than are left";
    EXPECT_TRUE(Meter(cell));
    Pass(1.8f);
    EXPECT_FALSE(Meter(cell)) << "gone soon after the last hit";
    cell.DeathComponent()->HitByLifeParticle(13, 1);
    Pass(2);
    EXPECT_EQ(cell.DeadLevelNumber(), 1);
    EXPECT_EQ(cell.GetSaveDataObject().m_deathSaveData->m_HP_Target, 12);
    // The last 12 points are spent, so the saved state is alive at once, while the cell itself
    // still needs frames to come alive. Leaving the game in between therefore loses no healing.
    cell.DeathComponent()->HitByLifeParticle(12, 1);
    EXPECT_FALSE(cell.NeedsMoreHealing());
    EXPECT_FALSE(cell.GetSaveDataObject().m_deathSaveData) << "it is saved alive at once";
    Pass(2);
    EXPECT_FALSE(cell.Dead());
    EXPECT_TRUE(board.DeadCells.empty());
    EXPECT_EQ(board.BoardFreeCount(), 2);
}

TEST_F(DeadLandTest, LooksAliveForAMomentAfterAHit) {
    Material::Define({.name = "Material/Mat_Gray"});
    Material::Define({.name = "Material/Test_Color2HSV"});
    Make({"3"});
    // Asks the renderer anew each time, as the material is swapped there.
    auto material = [] { return At(0, 0).Get<SpriteRenderer>()->material; };
    auto dead = material();
    At(0, 0).DeathComponent()->HitByLifeParticle(5, 1);
    Pass(0.05f);
    EXPECT_NE(material(), dead);
    Pass(0.3f);
    EXPECT_EQ(material(), dead);
}

TEST_F(DeadLandTest, WhatStandsOnSeveralCellsWaitsForTheLast) {
    Make({"..", ".."});
    Kind("House", 2, 2);
    DrawnObject& house = Put("House", 0, 0);
    At(0, 0).MakeDead(3);
    At(1, 0).MakeDead(2);
    EXPECT_TRUE(house.Dead());
    // Levels 3, 2, 0 and 0 add up to 5, and the division by four cells drops the fraction. A
    // single dead cell is enough to keep the house dead, whatever the average.
    EXPECT_EQ(house.m_metaCell.GetAverageDeathLevel(), 1) << "5 / 4";
    At(0, 0).TryInstantHeal();
    Pass(0.1f);
    EXPECT_FALSE(At(0, 0).Dead());
    EXPECT_TRUE(house.Dead());
    At(1, 0).TryInstantHeal();
    Pass(0.1f);
    EXPECT_FALSE(house.Dead());
}

TEST_F(DeadLandTest, DiesByDegrees) {
    Make({"..", "1."});
    At(0, 1).AddDeadeningProgress(0.5f, 3);
    // Progress adds up over calls: 0.5 + 0.4 = 0.9 isn't enough yet, and the 0.2 that follows
    // takes it past 1. The cell then dies within the call, without waiting for a frame.
    At(0, 1).AddDeadeningProgress(0.4f, 3);
    Pass(0.1f);
    EXPECT_FALSE(At(0, 1).Dead());
    EXPECT_TRUE(Meter(At(0, 1)));
    At(0, 1).AddDeadeningProgress(0.2f, 3);
    EXPECT_TRUE(At(0, 1).Dead());
    At(0, 0).AddDeadeningProgress(2, 3);
    At(0, 0).MakeDead(3);
    EXPECT_EQ(At(0, 0).DeadLevelNumber(), 1) << "it was dead already";
    // Both attempts on the cell that was dead already have left it in the list once.
    EXPECT_EQ(Board::Instance()->DeadCells.size(), 2u);
    At(0, 0).TryInstantHeal();
    Pass(0.1f);
    EXPECT_EQ(Board::Instance()->DeadCells.size(), 1u);
}

TEST_F(DeadLandTest, WhatIsClearedAwayHealsTheLandAroundIt) {
    Make({"1.1..",  //
          "11111",  //
          "..1.1"});
    // The definition is shared by name, so the Put below gets this undraggable kind.
    Kind("Rock").Draggable = false;
    Put("Rock", 3, 1);  // passes nothing on
    // Healing starts at (0, 1) and spreads from dead cell to dead cell. It reaches (3, 1) below
    // the rock and heals it, but goes no further there, so (4, 1) and (4, 0) stay dead.
    MetaCell(0, 1, 1, 1).CheckCellDead();
    Pass(0.1f);
    // Draws the board as Make reads it, with the top row first. A cell that was missing would stay
    // a space and so fail the comparison.
    std::vector<std::string> now(3, "     ");
    for (Cell* cell : Board::Instance()->AllCells)
        now[size_t(2 - cell->m_yIndex)][size_t(cell->m_xIndex)] = cell->Dead() ? '1' : '.';
    EXPECT_EQ(now, (std::vector<std::string>{".....",  //
                                             "....1",  //
                                             "....1"}));
}
