// A panel of the game, "NormalUI/NAME", opens as it does there: on the home island of someone who has played a month.
#include <unistd.h>

#include <cstdlib>

#include "engine/io/Files.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/text/Date.h"
#include "engine/ui/Button.h"
#include "features/buildings/HousePanels.h"
#include "features/collection/DrawnSkinPreviewPanel.h"
#include "features/collection/SkinChangePanel.h"
#include "features/collection/SkinManager.h"
#include "features/levels/LevelUpPanel.h"
#include "features/missions/MissionCompletePanel.h"
#include "features/missions/MissionUIPanel.h"
#include "features/missions/Missions.h"
#include "features/missions/NewMissionPanel.h"
#include "features/passes/BattlePass.h"
#include "features/shops/packs/GiftPackUtil.h"
#include "features/tasks/DailyTaskManager.h"
#include "features/tasks/WeeklyTaskManager.h"
#include "game/core/Spectator.h"
#include "game/core/StartGame.h"
#include "game/devtools/CheatManager.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/text/Localization.h"
#include "game/ui/panels/UIUtil.h"
#include "tests/drive/Player.h"

// Defined in SamplePanel.cpp and declared here by hand, as it has no header.
void AddSamplePanel();

// Starts the game on a copy of PLAYED_GAME, so that those saves stay as they are. The process
// number in the folder's name keeps runs in several languages apart. data is static, so that the
// handler at exit, which captures nothing, can reach it.
void EnterHome(const std::string& language) {
    static const Files::Path data = std::filesystem::temp_directory_path() / fmt::format("look_{}", getpid());
    std::filesystem::copy(PLAYED_GAME, data);
    Files::SetDataFolder(data);
    std::atexit([] {
        std::error_code ignored;
        std::filesystem::remove_all(data, ignored);
    });
    CheatManager::JumpGuide = true;
    Resources::Clear();
    // A fixed time, so that what depends on the date shows the same in each run.
    Date::SetNow(Date(2026, 3, 31, 10));
    StartGame({{}, 1});
    // main adds it earlier, so that the template can be found by name; this adds it anew after
    // Resources::Clear and StartGame.
    AddSamplePanel();
    Player::WaitFor([] { return Scene::Find("Guest"); }, 10);
    if (!language.empty()) Localization::SetCode(language, false);
    Scene::Find("Guest")->Get<Button>()->Click();
    Player::WaitFor([] { return Spectator::Level() == "Level_Home"; }, 30);
    // What opens by itself.
    for (int quiet = 0; quiet < 5; ++quiet) {
        Player::Wait(1);
        // Closing one thing may let the next open, so the count begins again. The loop ends after
        // five quiet waits, or four after the last closing, as ++quiet follows the 0 at once.
        if (Player::CloseWhatIsOpen()) quiet = 0;
    }
}

// What some show depends on who opens them.
void OpenPanel(const std::string& name) {
    // Panels for which the name alone isn't enough. Some openers take the first complete building
    // or the first active mission, so the played game must have one of each.
    static const std::map<std::string, void (*)()> openers{
        {"DrawnSkinPreviewPanel",
         [] {
             const std::string gardener = "Hr_1_2";
             for (int look : {11, 12, 13}) SkinManager::Instance()->AddDrawnSkin(gardener, look);
             DrawnSkinPreviewPanel::Open(gardener);
         }},
        {"BattlePassUI_Activity", [] { BattlePass::On(LandType::ActivityLand_Server)->running.OpenPanel(); }},
        {"BuildingLevelUpPanel",
         [] { BuildingLevelUpPanel::Open(*DrawnObject::ObjectsOf(CategoryID::CompleteBuild).at(0)); }},
        {"BuildlevelExpPanel", [] { BuildlevelExpPanel::Open(*MatchObjectDefinition::Find("Post_End")); }},
        {"MergeBuildTipPanel",
         [] { MergeBuildTipPanel::Open(*DrawnObject::CreateInFreeCell("Post_End_CompoundFour")); }},
        {"SkinChangePanel",
         [] {
             const std::string boat = "Decorate/Boat";
             for (int look : {51, 52}) SkinManager::Instance()->AddDrawnSkin(boat, look);
             SkinChangePanel::Open(boat, true);
         }},
        {"LevelUpPanel", [] { LevelUpPanel::Celebrate(2, 1); }},
        {"MissionUIPanel",
         [] {
             // Opens the first that isn't a water drop; without one, nothing opens.
             for (const MissionRef& each : Missions::Here()->Active())
                 if (!each->missionData->isWaterDrop) return MissionUIPanel::Open(each);
         }},
        {"NewMissionPanel", [] { NewMissionPanel::Present(Missions::Here()->Active()); }},
        {"MissionCompletePanel", [] { MissionCompletePanel::Celebrate(Missions::Here()->Active().front()); }},
        {"TaskUIPanel",
         [] {  // all that ever come
             DailyTaskManager::tasks.Begin();
             WeeklyTaskManager::tasks.Begin();
             UIUtil::OpenView(UIUtil::GetNormalUIPanel("TaskUIPanel"));
         }},
        {"ShopGiftCtrl", [] { GiftPackUtil::Offer("Big Energy Pack"); }},
    };
    if (auto opener = openers.find(name); opener != openers.end())
        opener->second();
    else
        UIUtil::OpenView(UIUtil::GetNormalUIPanel(name));
    Player::Wait(1);
}

void ClosePanel(const std::string& name) {
    // Another view may lie under a closed one, so this goes on until none is left. Where the same
    // name is still current after the wait, closing is taken to have failed, and SceneExitCleanup
    // clears up so that the loop can end.
    while (UIUtil::IsUIShowing()) {
        const std::string open = UIUtil::CurrentName();
        UIUtil::CloseCurrentView();
        Player::Wait(1);
        if (open == UIUtil::CurrentName()) UIUtil::SceneExitCleanup();
    }
    // A new level brings recipes, of which dialogs tell.
    for (int tries = 0; tries < 5 && Player::CloseWhatIsOpen(); ++tries) Player::Wait(0.2);
    // Closing leaves the panel's object, so it is destroyed here and its name cleared, to keep it
    // from the next opening.
    if (NormalUIPanel* panel = UIUtil::GetNormalUIPanel(name)) panel->Object().Destroy();
    UIUtil::ClearUIByName(name);
    Player::Wait(0.05);
}
