// What fingers do to things on the board.
#include "game/board/MasterObjectMover.h"
#include "tests/game/objects/IslandTest.h"

class MoverTest : public IslandTest {
protected:
    MoverTest() {
        Kind("Test_Pebble");
        Kind("Test_Rock", {{"Can Drag", ""}});
    }
};

TEST_F(MoverTest, AThingIsDraggedToAnotherCellAndTheViewStays) {
    DrawnObject& pebble = Put("Test_Pebble", 0, 0);
    Vec2 view = CameraManager::Instance()->Position2D(), from = At(0, 0), to = At(2, -1);
    Press(from);
    EXPECT_FALSE(MasterObjectMover::Instance()->IsDraggingObject());
    Move(from, to);
    EXPECT_TRUE(MasterObjectMover::Instance()->IsDraggingObject());
    Lift(to);
    Frames(40);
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
    Frames(40);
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
    Frames(40);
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
