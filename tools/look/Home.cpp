// A panel of the game, "NormalUI/NAME", opens as it does there: on the home island of a player who has just begun.
#include <unistd.h>

#include <cstdlib>

#include "engine/host/Clock.h"
#include "engine/host/Frame.h"
#include "engine/io/Files.h"
#include "engine/io/MainThread.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Button.h"
#include "engine/ui/Toggle.h"
#include "features/collection/DrawnSkinPreviewPanel.h"
#include "features/shops/packs/GiftPackUtil.h"
#include "game/core/Spectator.h"
#include "game/core/StartGame.h"
#include "game/devtools/CheatManager.h"
#include "game/ui/panels/UIUtil.h"

void AddSamplePanel();

static void Play(
    int frames, const std::function<bool()>& isOver = [] { return false; }) {
    for (; frames > 0 && !isOver(); --frames) {
        while (Worker::IsAnyRunning()) usleep(1000);
        Clock::Drive(1.0 / 60);
        Frame::Run(1.0f / 60);
    }
}

void EnterHome() {
    static const Files::Path data = std::filesystem::temp_directory_path() / fmt::format("look_{}", getpid());
    Files::SetDataFolder(data);
    std::atexit([] {
        std::error_code ignored;
        std::filesystem::remove_all(data, ignored);
    });
    CheatManager::JumpGuide = true;
    Resources::Clear();
    StartGame({{}, 1});
    AddSamplePanel();
    Play(600, [] { return Scene::Find("Guest"); });
    Scene::Find("Box")->Get<Toggle>()->Set(true);
    Scene::Find("Guest")->Get<Button>()->Click();
    Play(1800, [] { return Spectator::Level() == "Level_Home"; });
    Play(90);
}

// What some show depends on who opens them.
void OpenPanel(const std::string& name) {
    static const std::map<std::string, void (*)()> openers{
        {"DrawnSkinPreviewPanel", [] { DrawnSkinPreviewPanel::Open("Hr_1_2"); }},
        {"ShopGiftCtrl", [] { GiftPackUtil::Offer("Big Energy Pack"); }},
    };
    if (auto opener = openers.find(name); opener != openers.end())
        opener->second();
    else
        UIUtil::OpenView(UIUtil::GetNormalUIPanel(name));
    Play(60);
}
