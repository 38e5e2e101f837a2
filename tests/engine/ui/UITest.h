// A screen of 1440 units a side for the tests of the UI, a pixel for each unit.
#pragma once

#include <gtest/gtest.h>

#include "engine/host/Frame.h"
#include "engine/host/Screen.h"
#include "engine/input/Input.h"
#include "engine/render/Camera.h"
#include "engine/resources/Templates.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/UIEvents.h"
#include "engine/ui/UILayout.h"
#include "engine/ui/UIPanel.h"
#include "engine/ui/UIRoot.h"

// Gives each test a fresh scene with a panel root and a camera below it, and plays the part of the
// finger on the screen. SetUp fills `root`, below which Make hangs nodes and then runs a frame, so
// that a test finds them laid out. Tap and Drag run a frame after they change the touch, so that
// pressing, moving and lifting are each seen by the UI. TearDown asks for template problems before
// it clears the templates.
class UITest : public testing::Test {
protected:
    void SetUp() override {
        Screen::Resize(1440, 1440);
        Input::Reset();
        UIEvents::Reset();
        SceneObject& object = SceneObject::Create("UIRoot");
        object.SetLocalScale(UIRoot::unit);
        object.Add<UIPanel>();
        root = object.Add<UIRoot>();
        SceneObject::Create("Camera", &object).Add<Camera>();
    }
    void TearDown() override {
        EXPECT_EQ(Templates::Problems(), std::vector<std::string>{});
        Scene::Reset();
        Templates::Clear();
        Tweens::Reset();
    }

    // What the nodes describe, below the root, laid out.
    SceneObject& Make(const std::string& inside) {
        Templates::AddText("<node name='made'>" + inside + "</node>", fmt::format("made {}", ++made));
        SceneObject& object = *Templates::Make("made", &root->Object());
        Frame::Run(0.02f);
        return object;
    }
    // From the middle of the screen, as widgets count.
    static Vec2 At(float x, float y) { return {720 + x, 720 + y}; }
    static void Tap(Vec2 place) {
        Input::PutTouch(0, place, true);
        Frame::Run(0.02f);
        Input::PutTouch(0, place, false);
        Frame::Run(0.02f);
    }
    static void Drag(Vec2 from, Vec2 by, int steps = 10) {
        Input::PutTouch(0, from, true);
        for (int i = 1; i <= steps; ++i) {
            Frame::Run(0.02f);
            // With a `by` of 100 and 10 steps the touch moves 10 units a frame, and the last step
            // lands on `from + by`.
            Input::PutTouch(0, from + by * (float(i) / float(steps)), true);
        }
        Frame::Run(0.02f);
        Input::PutTouch(0, from + by, false);
        Frame::Run(0.02f);
    }
    static void RunFrames(int count) {
        for (int i = 0; i < count; ++i) Frame::Run(0.02f);
    }

    Ref<UIRoot> root;
    int made = 0;
};
