// What fingers do to things on the board.
#include "engine/host/Screen.h"
#include "engine/input/Input.h"
#include "game/board/Board.h"
#include "game/board/CameraManager.h"
#include "game/board/MasterObjectMover.h"
#include "game/objects/core/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "tests/game/core/AddTable.h"
#include "tests/game/core/GameTest.h"

class MoverTest : public GameTest {
protected:
    MoverTest() {
        AddTable("_Data_Test", {{{"Prefab", "Test_Pebble"}, {"Can Drag", "x"}, {"Can Select", "x"}},
                                {{"Prefab", "Test_Rock"}, {"Can Select", "x"}}});
        Templates::AddText(R"(<templates>
            <node name="Test_Pebble"><DrawnObject/><SpriteRenderer picture="board|Grass1"/><BoxCollider size="1,1"/></node>
            <node name="Test_Rock" from="Test_Pebble"/>
        </templates>)",
                           "test");
        EXPECT_TRUE(UntilInLevel());
        MatchObjectDefinition::LoadObjectDefinitionConfig({"_Data_Test"});
        center = Board::Instance()->GetCell(CameraManager::Instance()->Position2D());
    }
    ~MoverTest() override { Input::Reset(); }

    DrawnObject& Put(const char* kind, int dx, int dy) {
        MetaCell place(center->m_xIndex + dx, center->m_yIndex + dy, 1, 1);
        DrawnObject* made = MatchObjectDefinition::Find(kind)->CreateInMetaCell(place);
        Frames(40);
        return *made;
    }
    static void Frames(int count) {
        Until([] { return false; }, count);
    }
    // The screen's place above the middle of a cell, so far from the one in the middle.
    Vec2 At(int dx, int dy) {
        Vec2 place =
            Board::Instance()->CenterOf(center->m_xIndex + dx, center->m_yIndex + dy, Enums::BoardPointType::Ground);
        return CameraManager::Instance()->TheCamera().WorldToScreen(Vec3(place));
    }
    static void Press(Vec2 place) {
        Input::PutTouch(0, place, true);
        Frames(3);
    }
    static void Move(Vec2 from, Vec2 to) {
        for (int i = 1; i <= 10; ++i) {
            Input::PutTouch(0, Lerp(from, to, float(i) / 10), true);
            Frames(1);
        }
    }
    static void Lift(Vec2 place) {
        Input::PutTouch(0, place, false);
        Frames(40);
    }
    TvIndex CellOf(const DrawnObject& object) {
        return {object.m_metaCell.m_xCellIndexLowerLeft - center->m_xIndex,
                object.m_metaCell.m_yCellIndexLowerLeft - center->m_yIndex};
    }

    Ref<Cell> center;
};

TEST_F(MoverTest, AThingIsDraggedToAnotherCellAndTheViewStays) {
    DrawnObject& pebble = Put("Test_Pebble", 0, 0);
    Vec2 view = CameraManager::Instance()->Position2D(), from = At(0, 0), to = At(2, -1);
    Press(from);
    EXPECT_FALSE(MasterObjectMover::Instance()->IsDraggingObject());
    Move(from, to);
    EXPECT_TRUE(MasterObjectMover::Instance()->IsDraggingObject());
    Lift(to);
    EXPECT_EQ(CellOf(pebble), (TvIndex{2, -1}));
    EXPECT_EQ(pebble.State(), MatchStateID::Idle);
    EXPECT_EQ(CameraManager::Instance()->Position2D(), view);
    EXPECT_EQ(pebble.Position2D(), pebble.m_metaCell.Center);
}

TEST_F(MoverTest, WhatStandsFastLetsTheViewBePanned) {
    DrawnObject& rock = Put("Test_Rock", 0, 0);
    Vec2 view = CameraManager::Instance()->Position2D(), from = At(0, 0);
    Press(from);
    Move(from, from + Vec2{200, 0});
    Lift(from + Vec2{200, 0});
    EXPECT_EQ(CellOf(rock), (TvIndex{0, 0}));
    EXPECT_LT(CameraManager::Instance()->X(), view.x - 1);
}

TEST_F(MoverTest, ASecondFingerHoldsTheDragAndNothingIsLost) {
    DrawnObject& pebble = Put("Test_Pebble", 0, 0);
    Vec2 from = At(0, 0), to = At(0, 2);
    Press(from);
    Move(from, to);
    Input::PutTouch(1, to + Vec2{100, 0}, true);
    Frames(5);
    Input::PutTouch(1, to + Vec2{100, 0}, false);
    Frames(3);
    EXPECT_TRUE(MasterObjectMover::Instance()->IsDraggingObject());
    Lift(to);
    EXPECT_EQ(CellOf(pebble), (TvIndex{0, 2}));
}

TEST_F(MoverTest, DroppedIntoTheSeaItFliesBack) {
    DrawnObject& pebble = Put("Test_Pebble", 0, 0);
    CameraManager::Instance()->CenterAt(pebble.X(), pebble.Y());
    Frames(2);
    Vec2 from = At(0, 0);
    Press(from);
    Move(from, from + Vec2{40, 0});
    // The board ends under the finger.
    CameraManager::Instance()->Object().SetPosition({200, 200, -20});
    Frames(2);
    Lift(from + Vec2{40, 0});
    Frames(200);
    EXPECT_EQ(CellOf(pebble), (TvIndex{0, 0}));
    EXPECT_EQ(pebble.State(), MatchStateID::Idle);
    EXPECT_EQ(pebble.Position2D(), pebble.m_metaCell.Center);
}
