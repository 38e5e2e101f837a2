// New board objects find the free place nearest to where they are; on a full board they go into a loot orb.
#include "game/core/Globals.h"
#include "game/objects/loot/LootBundle.h"
#include "tests/game/board/FieldTest.h"

// Puts flowers on boards with and without room and checks where they end up. The fixture registers
// a template and a kind for the flower and for the orb, since objects are made from these by name;
// NewFlower sets just a position and no cell. The returned object tells the outcome: the flower
// itself if it found a cell, otherwise the orb that holds it.
class PlacementTest : public FieldTest {
protected:
    PlacementTest() {
        Templates::AddText(R"(<templates>
            <node name="Flower"><DrawnObject/><SpriteRenderer/></node>
            <node name="Loot_Orb_1_Root"><DrawnObject/><LootOrb/><SpriteRenderer/></node></templates>)",
                           "test");
        Kind("Flower");
        Kind("Loot_Orb_1_Root").RequiresCellPlacement = false;
    }
    static DrawnObject& NewFlower(int x, int y) {
        DrawnObject& object = *DrawnObject::Create("Flower");
        object.SetRootPosition(Middle(x, y));
        return object;
    }
};

TEST_F(PlacementTest, JumpsToTheNearestFreeCell) {
    MakeSquare(5);
    Put("Rock", 2, 2);
    DrawnObject& flower = NewFlower(2, 2);
    EXPECT_EQ(Globals::JumpDropToFreeMetaCell_OrShoveIntoOrb(flower, true), &flower);
    // Four free cells lie one step from the rock at (2, 2); the tie goes to (2, 3).
    EXPECT_EQ(At(flower.m_metaCell), TvIndex(2, 3));
    EXPECT_EQ(flower.Position2D(), Middle(2, 3));
}

TEST_F(PlacementTest, AnObjectWithoutRoomIsKeptInAnOrb) {
    Make({".."});
    Put("Rock", 0, 0);
    Put("Rock", 1, 0);
    DrawnObject& flower = NewFlower(0, 0);
    DrawnObject* orb = Globals::SwoopDropToFreeMetaCell_OrShoveIntoOrb(flower, true);
    ASSERT_TRUE(orb && orb != &flower);
    EXPECT_TRUE(flower.m_destroyedProperly);
    ASSERT_TRUE(orb->HasCustomLoot());
    EXPECT_EQ(orb->CustomLootBundle().Count(), 1);
}

TEST_F(PlacementTest, PositionsAreNumbers) {
    EXPECT_EQ(Globals::InfinityAndNaNCheck(Vec3{NAN, 1, INFINITY}), Vec3(0, 1, 0));
}
