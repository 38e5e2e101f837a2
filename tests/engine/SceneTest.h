// Plays a scene in steps of a tenth of a second, without input or drawing.
#pragma once

#include <gtest/gtest.h>

#include "engine/host/Clock.h"
#include "engine/resources/Templates.h"
#include "engine/scene/Scene.h"

class SceneTest : public testing::Test {
protected:
    void TearDown() override {
        Scene::Reset();
        Templates::Clear();
        Clock::Reset();
    }
    static void Frames(int count) {
        for (int i = 0; i < count; ++i) {
            Clock::Advance(0.1f);
            Scene::RunStarted();
            Scene::EachFrame();
        }
    }
};
