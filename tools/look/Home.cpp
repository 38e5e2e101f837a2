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
#include "features/buildings/HousePanels.h"
#include "features/collection/DrawnSkinPreviewPanel.h"
#include "features/collection/SkinChangePanel.h"
#include "features/collection/SkinManager.h"
#include "features/levels/LevelUpPanel.h"
#include "features/missions/MissionCompletePanel.h"
#include "features/missions/MissionUIPanel.h"
#include "features/missions/Missions.h"
#include "features/missions/NewMissionPanel.h"
#include "features/shops/packs/GiftPackUtil.h"
#include "game/core/Spectator.h"
#include "game/core/StartGame.h"
#include "game/devtools/CheatManager.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/text/Localization.h"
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

void EnterHome(const std::string& language) {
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
    if (!language.empty()) Localization::SetCode(language, false);
    Scene::Find("Box")->Get<Toggle>()->Set(true);
    Scene::Find("Guest")->Get<Button>()->Click();
    Play(1800, [] { return Spectator::Level() == "Level_Home"; });
    Play(90);
}

// What some show depends on who opens them.
void OpenPanel(const std::string& name) {
    static const std::map<std::string, void (*)()> openers{
        {"DrawnSkinPreviewPanel",
         [] {
             const std::string gardener = "Hr_1_2";
             for (int look : {11, 12, 13}) SkinManager::Instance()->AddDrawnSkin(gardener, look);
             DrawnSkinPreviewPanel::Open(gardener);
         }},
        {"BuildlevelExpPanel", [] { BuildlevelExpPanel::Open(*MatchObjectDefinition::Find("Post_End")); }},
        {"MergeBuildTipPanel",
         [] { MergeBuildTipPanel::Open(*DrawnObject::ObjectsOf(CategoryID::CompoundFour).front()); }},
        {"SkinChangePanel",
         [] {
             const std::string boat = "Decorate/Boat";
             for (int look : {51, 52}) SkinManager::Instance()->AddDrawnSkin(boat, look);
             SkinChangePanel::Open(boat, true);
         }},
        {"LevelUpPanel", [] { LevelUpPanel::Celebrate(2, 1); }},
        {"MissionUIPanel", [] { MissionUIPanel::Open(Missions::Here()->Active().front()); }},
        {"NewMissionPanel", [] { NewMissionPanel::Present(Missions::Here()->Active()); }},
        {"MissionCompletePanel", [] { MissionCompletePanel::Celebrate(Missions::Here()->Active().front()); }},
        {"ShopGiftCtrl", [] { GiftPackUtil::Offer("Big Energy Pack"); }},
    };
    if (auto opener = openers.find(name); opener != openers.end())
        opener->second();
    else
        UIUtil::OpenView(UIUtil::GetNormalUIPanel(name));
    Play(60);
}

void ClosePanel(const std::string& name) {
    while (UIUtil::IsUIShowing()) {
        const std::string open = UIUtil::CurrentName();
        UIUtil::CloseCurrentView();
        Play(60);
        if (open == UIUtil::CurrentName()) UIUtil::SceneExitCleanup();
    }
    if (NormalUIPanel* panel = UIUtil::GetNormalUIPanel(name)) panel->Object().Destroy();
    UIUtil::ClearUIByName(name);
    Play(2);
}
