// A level's screen without a level, for tests of windows.
#pragma once

#include <gtest/gtest.h>

#include "engine/host/Clock.h"
#include "engine/host/Frame.h"
#include "engine/host/Log.h"
#include "engine/input/Input.h"
#include "engine/resources/Resources.h"
#include "engine/resources/Templates.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/core/Game.h"
#include "game/ui/dialogs/PopupManager.h"
#include "game/ui/panels/UIUtil.h"

// Gives tests the screen of a level and lets them move time, press keys and click buttons without
// a running game. The constructor builds "LevelScreen" from the built-in templates and plays a few
// frames; the destructor takes down the global state again, since tests in one process share it.
// Derived fixtures can use the screen as soon as their own constructors run.
class LevelScreenTest : public testing::Test {
protected:
    LevelScreenTest() {
        Game::GameState = Enums::GameStateID::WorldMap;  // the scene without a level
        Resources::AddFolder(Resources::BuiltInFolder());
        Log::Clear();
        screen = Templates::Make("LevelScreen");
        Play(0.1f);
    }
    ~LevelScreenTest() override {
        // Dialogs and views are let go while their objects are still in the scene, so this comes
        // before Scene::Reset.
        PopupManager::SceneExitCleanup();
        UIUtil::SceneExitCleanup();
        Scene::Reset();
        Game::GameState = Enums::GameStateID::GameLoad;
        Game::NumModalsShowingOnWorldMap = 0;
        Input::Reset();
        Managers::Forget();
        Templates::Clear();
        Resources::Clear();
    }

    static void Play(float seconds) {
        // Runs whole frames of 1/60 second and rounds up: 0.02 seconds are 1.2 frames, so two are
        // run.
        for (int frame = 0; frame < seconds * 60; ++frame) Frame::Run(1.0f / 60);
    }
    static void PressBack() {
        Input::PutKey("Escape", true);
        Play(0.02f);
        Input::PutKey("Escape", false);
        Play(0.02f);
    }
    // The dialogs on the screen, by the names of their templates.
    static std::string Shown() {
        // Names are separated by a space, and the result is empty when no dialog is open. The
        // backdrop lies among the dialogs but isn't one.
        std::string names;
        for (SceneObject* each : Scene::Find("LevelScreen/Modal")->Children())
            if (each->IsActive() && each->Name() != "ScreenBackdrop")
                names += (names.empty() ? "" : " ") + each->Name();
        return names;
    }
    static void Click(const std::string& path) { Scene::Find("LevelScreen/" + path)->Get<Button>()->Click(); }

    Ref<SceneObject> screen;
};
