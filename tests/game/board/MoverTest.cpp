// What fingers do to things on the board.
#include "game/board/MasterObjectMover.h"

#include "engine/host/Screen.h"
#include "engine/ui/UIEvents.h"
#include "game/board/InputManager.h"
#include "game/ui/dialogs/GenericDialogs.h"
#include "game/ui/panels/UIUtil.h"
#include "tests/game/objects/IslandTest.h"

using enum PopupAdditionMode;

class MoverTest : public IslandTest {
protected:
    MoverTest() {
        Kind("Test_Pebble");
        // The empty cell under "Can Drag" makes the rock a thing that can't be picked up, while
        // the pebble has no such column and can.
        Kind("Test_Rock", {{"Can Drag", ""}});
    }
};

TEST_F(MoverTest, AThingIsDraggedToAnotherCellAndTheViewStays) {
    DrawnObject& pebble = Put("Test_Pebble", 0, 0);
    Vec2 view = CameraManager::Instance()->Position2D(), from = At(0, 0), to = At(2, -1);
    Press(from);
    // A press alone picks nothing up; the drag begins only when the finger moves.
    EXPECT_FALSE(MasterObjectMover::Instance()->IsDraggingObject());
    Move(from, to);
    EXPECT_TRUE(MasterObjectMover::Instance()->IsDraggingObject());
    Lift(to);
    // A dropped thing glides to its cell, so the frames let it come to rest before its state and
    // exact position are checked.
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
    // The same gesture that would carry a pebble must move the view here: pulled 200 pixels to the
    // right, the land follows the finger, and the camera's x gets smaller.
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
    // The second finger comes down and leaves again while the first stays. In between the drag may
    // rest, but it must still be there afterwards, and the first finger's lift must drop the
    // pebble where it points.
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
    // With the pebble in the middle of the view, the short move of 40 pixels surely starts on it
    // and stays on the screen.
    CameraManager::Instance()->CenterAt(pebble.X(), pebble.Y());
    Frames(2);
    Vec2 from = At(0, 0);
    Press(from);
    Move(from, from + Vec2{40, 0});
    // The board ends under the finger.
    CameraManager::Instance()->Object().SetPosition({200, 200, -20});
    // The camera is now far from the board, so the finger points at no cell. The frames let the
    // held thing follow it there before it is let go.
    Frames(2);
    Lift(from + Vec2{40, 0});
    // The way home is long, hence far more frames than after a common drop.
    Frames(200);
    EXPECT_EQ(CellOf(pebble), (TvIndex{0, 0}));
    EXPECT_EQ(pebble.State(), MatchStateID::Idle);
    EXPECT_EQ(pebble.Position2D(), pebble.m_metaCell.Center);
}

TEST_F(MoverTest, APinchPicksNothingUp) {
    DrawnObject &one = Put("Test_Pebble", 0, 0), &other = Put("Test_Pebble", 4, 0);
    Vec2 first = At(0, 0), second = At(4, 0);
    Press(first);
    Input::PutTouch(1, second, true);
    for (int i = 1; i <= 10; ++i) {
        // Both fingers start on a pebble and part by 10 pixels a frame, up to 100 each. Either
        // could be taken for a drag if it were looked at alone.
        Input::PutTouch(0, first - Vec2{float(10 * i), 0}, true);
        Input::PutTouch(1, second + Vec2{float(10 * i), 0}, true);
        Frames(1);
    }
    Lift(first - Vec2{100, 0});
    // The finger that is left goes on over the board.
    for (int i = 1; i <= 10; ++i) {
        Input::PutTouch(1, second + Vec2{100, float(10 * i)}, true);
        Frames(1);
        // Checked in every frame: the finger that is left began on a pebble and moves on, yet it
        // still belongs to the pinch.
        EXPECT_FALSE(MasterObjectMover::Instance()->IsDraggingObject());
    }
    Input::PutTouch(1, second + Vec2{100, 100}, false);
    Frames(40);
    EXPECT_EQ(CellOf(one), (TvIndex{0, 0}));
    EXPECT_EQ(CellOf(other), (TvIndex{4, 0}));

    // Once all fingers are up, a new press must drag again, so the pinch may leave nothing behind
    // that blocks it.
    Drag(one, 0, 2);
    Frames(40);
    EXPECT_EQ(CellOf(one), (TvIndex{0, 2}));
}

TEST_F(MoverTest, APressOnTheHudStaysThere) {
    DrawnObject& pebble = Put("Test_Pebble", 0, 0);
    const Button* button = Scene::Find("UIRoot")->GetInChildren<Button>();
    Vec2 from = UIEvents::MainCamera()->WorldToScreen(button->Object().Position()), thing = At(0, 0), to = At(0, 3);
    Press(from);
    // Without this the test would prove nothing, for the press has to have landed on the button.
    ASSERT_TRUE(InputManager::Ui_HasPriority());
    // The finger crosses the pebble and goes on over free cells. Where the press began decides,
    // not what lies under the finger later.
    Move(from, thing);
    Move(thing, to);
    Lift(to);
    Frames(40);
    EXPECT_EQ(CellOf(pebble), (TvIndex{0, 0}));
}

TEST_F(MoverTest, UnderADialogTheViewRestsAndWhatWasHeldLies) {
    DrawnObject& pebble = Put("Test_Pebble", 0, 0);
    // Close to the right edge of the screen, where the view might follow a thing that is held
    // there.
    Vec2 edge{float(Screen::Width()) * 0.96f, float(Screen::Height()) / 2}, from = At(0, 0);
    Press(from);
    Move(from, edge);
    PopupManager::Show(ModalGeneric1ButtonDefinition::Simple1Button("", ""), STACK);
    Frames(3);
    ASSERT_TRUE(Game::IsModalShowingInLevel());
    EXPECT_FALSE(MasterObjectMover::Instance()->IsDraggingObject());
    // Noted only once the dialog is up, as the view was free to move until then. Neither the
    // waiting finger nor the wheel may change it from here on.
    Vec2 view = CameraManager::Instance()->Position2D();
    float zoom = CameraManager::Instance()->Zoom();
    Frames(60);
    Input::PutWheel(2);
    Lift(edge);
    Frames(10);
    EXPECT_EQ(CameraManager::Instance()->Position2D(), view);
    EXPECT_EQ(CameraManager::Instance()->Zoom(), zoom);
    // What was held must have been given a cell again, not be left hanging in the air.
    EXPECT_TRUE(pebble.m_metaCell);
}

TEST_F(MoverTest, APanelWaitsUntilTheHandIsEmpty) {
    Templates::AddText(R"(<node name="NormalUI/Waiting"><NormalUIPanel/></node>)", "test");
    NormalUIPanel& panel = *UIUtil::GetNormalUIPanel("Waiting");
    // Asks for the panel while something is held, and makes sure that it doesn't appear yet.
    auto open = [&] {
        UIUtil::OpenView(&panel);
        EXPECT_FALSE(UIUtil::IsShow(panel));
    };
    DrawnObject& pebble = Put("Test_Pebble", 0, 0);
    Vec2 from = At(0, 0), to = At(0, 2);
    Press(from);
    Move(from, to);
    open();
    // Nobody asks for the panel again: emptying the hand must itself bring up the one that waits.
    Lift(to);
    Frames(2);
    EXPECT_TRUE(UIUtil::IsShow(panel));
    panel.OnHide(true);
    Frames(40);

    // The shovel goes in the player's hand.
    Press(from);
    // The finger is down on the pebble when the shovel is made, so the shovel has to take the hand
    // without the pebble losing its cell, which the last line checks.
    MasterObjectMover::Instance()->CreateShovelObjectFromGUI();
    Frames(2);
    open();
    Lift(from);
    Frames(60);
    EXPECT_TRUE(UIUtil::IsShow(panel));
    panel.OnHide(true);
    EXPECT_TRUE(pebble.m_metaCell);
}

TEST_F(MoverTest, RedCellsGoWithWhatIsHeldOverThem) {
    DrawnObject& pebble = Put("Test_Pebble", 0, 0);
    Put("Test_Rock", 2, 0);
    // The cell under the rock, where the pebble can't be dropped.
    const Cell& taken = *Place(2, 0).Anchor();
    Vec2 from = At(0, 0);
    Press(from);
    Move(from, At(2, 0));
    Frames(3);
    EXPECT_TRUE(taken.HighlightedRed());
    // The pebble is destroyed in mid-drag, with no drop that could tidy up. The red must go in the
    // same moment, without waiting for a frame.
    pebble.DestroyDrawnObject();
    EXPECT_FALSE(taken.HighlightedRed());
    Lift(At(2, 0));
}

TEST_F(MoverTest, WhatIsHiddenCanBeDropped) {
    DrawnObject& pebble = Put("Test_Pebble", 0, 0);
    Vec2 from = At(0, 0), to = At(0, 2);
    Press(from);
    Move(from, to);
    // Hidden things may be left out of what runs each frame, yet the lift must still end the drag,
    // or the hand would stay full.
    pebble.Object().SetActive(false);
    Lift(to);
    EXPECT_FALSE(MasterObjectMover::Instance()->IsDraggingObject());
    pebble.Object().SetActive(true);
}
