// Fingers on the screen, and the camera they move.
#include <gtest/gtest.h>

#include "engine/host/Clock.h"
#include "engine/host/Screen.h"
#include "engine/input/Collider.h"
#include "engine/scene/Scene.h"
#include "engine/ui/UIEvents.h"
#include "game/board/CameraManager.h"
#include "game/board/InputManager.h"

// Drives the camera through simulated touches and mouse input, frame by frame. A test sets the
// state of the fingers, then runs Frame, in which the input is read, the input manager handles it
// and the camera moves. Most tests note the world point under a screen point and demand that it is
// still there after the gesture. The listener here collects what a touched object is told, in
// order, as a string.
class TouchedThing : public Component, public IGameObjectInputListener {
    DESCRIBED(TouchedThing, Component)
public:
    std::string told;
    void On_GameObject_Tapped() override { told += "tap "; }
    void On_GameObject_DoubleTapped() override { told += "double "; }
    void On_GameObject_Released() override { told += "release "; }
};
DESCRIBE(TouchedThing)

namespace {

class CameraTest : public testing::Test {
protected:
    CameraTest() {
        Screen::Resize(1200, 800);
        SceneObject& eye = SceneObject::Create("Camera");
        eye.Add<Camera>().size = 4;
        camera = eye.Add<CameraManager>();
        // The box is 40 wide around the origin, so the camera's own position may go from -20 to 20
        // on both axes.
        camera->bounds = Box::Around({}, {40, 40, 0});
        camera->zoomMin = 2;
        camera->zoomMax = 8;
        camera->residualDragTime = 0.5f;
        Frame();
    }
    // Input, events, managers and the clock are shared by the tests, so a finger left down here
    // would otherwise still be down in the next one.
    ~CameraTest() override {
        Scene::Reset();
        Input::Reset();
        UIEvents::Reset();
        InputManager::Reset();
        Clock::Reset();
    }

    // The game's steps on the world map, where there is no object mover.
    void Frame() {
        Clock::Advance(1 / 60.0f);
        Input::Read();
        InputManager::LateUpdate_WorldMap();
        camera->LateUpdate_Custom();
        InputManager::FinalUpdate();
    }
    void Frames(int count) {
        while (count-- > 0) Frame();
    }
    // Sets the state alone; nothing reacts to it before the next Frame.
    void Touch(int finger, Vec2 place, bool down = true) { Input::PutTouch(finger, place, down); }
    Vec2 Under(Vec2 screen) { return camera->ScreenToWorld(screen).Flat(); }
    static void ExpectNear(Vec2 one, Vec2 other, float tolerance = 0.001f) {
        EXPECT_NEAR(one.x, other.x, tolerance);
        EXPECT_NEAR(one.y, other.y, tolerance);
    }

    Ref<CameraManager> camera;
};

TEST_F(CameraTest, WhatLiesUnderTheFingerStaysThereAndTheCameraGlidesOn) {
    float inch = Screen::DotsPerInch();
    Touch(0, {600, 400});
    Frame();
    Touch(0, {600 + inch * 0.1f, 400});
    Frame();
    EXPECT_EQ(camera->X(), 0) << "a finger that trembles moves nothing";
    Touch(0, {600 + inch, 400});
    Frame();
    // Noted after the finger has gone a whole inch, when the drag has begun. The place is cut to
    // whole pixels here and in the loop, so that like is compared with like.
    Vec2 held = Under({float(int(600 + inch)), 400});
    for (int i = 1; i <= 5; ++i) {
        Touch(0, {600 + inch + float(20 * i), 400});
        Frame();
        ExpectNear(Under({float(int(600 + inch + float(20 * i))), 400}), held);
    }
    // The finger went right, so the camera goes left and the glide makes X smaller. It lasts for
    // residualDragTime, 0.5 seconds or 30 frames: after 5 frames it is under way, after 60 more it
    // is over.
    float released = camera->X();
    Touch(0, {600 + inch + 100, 400}, false);
    Frame();
    Frames(5);
    EXPECT_LT(camera->X(), released - 0.2f);
    Frames(60);
    float rest = camera->X();
    Frames(10);
    EXPECT_EQ(camera->X(), rest);
}

TEST_F(CameraTest, APinchHoldsItsMiddleAndEndsAtTheLimit) {
    Touch(0, {700, 400});
    Touch(1, {900, 400});
    Frames(2);
    EXPECT_EQ(camera->Zoom(), 4) << "the first frame with two fingers only measures";
    Vec2 middle = Under({800, 400});
    // Both fingers move outwards by the same amount, so their middle stays at 800 while the gap
    // grows from 200 to 360.
    for (int i = 1; i <= 40; ++i) {
        Touch(0, {float(700 - 2 * i), 400});
        Touch(1, {float(900 + 2 * i), 400});
        Frame();
        ExpectNear(Under({800, 400}), middle);
    }
    EXPECT_LT(camera->Zoom(), 3.9f);
    // The finger that remains is at 980, far from the old middle, and the camera must not jump to
    // it.
    Touch(0, {620, 400}, false);
    Frames(3);
    ExpectNear(Under({800, 400}), middle);
    Touch(0, {620, 400});
    Frames(2);
    // The gap grows from 360 to 960, far more than the zoom can follow before it reaches its lower
    // limit of 2.
    for (int i = 1; i <= 10; ++i) {
        Touch(0, {float(620 - 40 * i), 400});
        Touch(1, {float(980 + 20 * i), 400});
        Frame();
    }
    EXPECT_EQ(camera->Zoom(), camera->zoomMin);
}

TEST_F(CameraTest, TheMouseDoesTheSame) {
    Input::PutMouse({300, 200});
    Vec2 held = Under({300, 200});
    Input::PutWheel(2);
    Frame();
    EXPECT_LT(camera->Zoom(), 4);
    ExpectNear(Under({300, 200}), held);
    Input::PutButton(0, true);
    Frame();
    for (int i = 1; i <= 10; ++i) {
        Input::PutMouse({float(300 + 30 * i), 200});
        Frame();
        // Noted in mid-drag, with the mouse at 450, so the distance that it takes to start a drag
        // plays no part.
        if (i == 5) held = Under({450, 200});
    }
    ExpectNear(Under({600, 200}), held);
}

TEST_F(CameraTest, StaysWithinItsBounds) {
    bool arrived = false;
    // The target is cut to the bounds, x from 100 to 20, and the arrival is still reported.
    camera->SwoopTo(100, 5, {nullptr, [&] { arrived = true; }});
    Frames(200);
    EXPECT_TRUE(arrived);
    ExpectNear(camera->Position2D(), {20, 5});
    camera->CenterAt(23, 0);
    Frame();
    // CenterAt may overshoot, and a frame then takes back 0.33 of the excess: 3 beyond becomes
    // 2.01. After 30 more frames about 3 * 0.67^30 = 0.00002 is left, well within the tolerance.
    ExpectNear(camera->Position2D(), {23 - 3 * 0.33f, 0});
    Frames(30);
    ExpectNear(camera->Position2D(), {20, 0});
}

TEST_F(CameraTest, AGlideAskedForOnArrivalIsDroppedButNobodyWaits) {
    std::string told;
    camera->SwoopTo(3, 0, {nullptr, [&] {
                               told += "first ";
                               camera->SwoopTo(0, 5, {nullptr, [&] { told += "second "; }});
                           }});
    Frames(200);
    // The second callback runs although its glide never takes place: the camera stays at (3, 0).
    // Whoever waits for that callback can thus go on.
    EXPECT_EQ(told, "first second ");
    ExpectNear(camera->Position2D(), {3, 0});
}

TEST_F(CameraTest, AnInsetPutsThePlaceInTheMiddleOfWhatIsLeft) {
    camera->SwoopTo(3, 2, 0, -400, 0, 0);  // the right third is covered
    Frames(200);
    // Of the 1200 pixels 400 are covered, which leaves 0 to 800, with the middle at 400.
    ExpectNear(Under({400, 400}), {3, 2}, 0.02f);
}

TEST_F(CameraTest, QuickAndStillIsATap) {
    SceneObject& thing = SceneObject::Create("Thing");
    thing.Add<BoxCollider>().size = {2, 2};
    TouchedThing& touched = thing.Add<TouchedThing>();
    // Holds a finger on the middle of the screen, where the thing lies, and lifts it at the given
    // place. What was told is handed out and emptied, so each press is judged by itself.
    auto press = [&](int frames, Vec2 to = {600, 400}) {
        Touch(0, {600, 400});
        Frames(frames);
        Touch(0, to, false);
        Frames(2);
        return std::exchange(touched.told, "");
    };
    EXPECT_EQ(press(5), "release tap ");
    // Follows the first tap at once, so it counts as a double tap, and no second plain tap is
    // told. The pause of 60 frames further down keeps the next press from being paired in this
    // way.
    EXPECT_EQ(press(5), "release double ");
    Frames(60);
    EXPECT_EQ(press(40), "release ") << "too long";
    EXPECT_EQ(press(5, {600 + Screen::DotsPerInch() * 0.2f, 400}), "release ") << "too far";
}

}  // namespace
