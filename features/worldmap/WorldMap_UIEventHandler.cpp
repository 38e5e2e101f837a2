/*
 * Drives the buttons and counters around the world map and the film that earns energy for the
 * home. UpdateUI sets the whole display from the current records; later changes refresh just the
 * part they concern. The camp button goes through the map's LevelClicked, so it behaves like a tap
 * on the home node. The loot count is static and outlives the map: levels raise it through Count,
 * and the button reads it when it starts. The commands for developers are joined here as well.
 */
#include "features/worldmap/WorldMap_UIEventHandler.h"

#include "engine/ui/Label.h"
#include "features/account/settings/Modal_Settings.h"
#include "features/levels/Component_ToWinPanel.h"
#include "features/worldmap/WinPrompts.h"
#include "features/worldmap/WorldMapLocation.h"
#include "features/worldmap/WorldMapManager.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/core/KessaryAppConfig.h"
#include "game/core/Moments.h"
#include "game/core/time/TimerService.h"
#include "game/devtools/Commands.h"
#include "game/devtools/DEBUG.h"
#include "game/economy/Currencies.h"
#include "game/save/records/LevelRecords.h"
#include "game/save/storage/SaveLoad.h"
#include "game/sdk/TvPlayer.h"
#include "game/sdk/VideoUtil.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/GenericDialogs.h"
#include "game/ui/motion/Tween.h"

DESCRIBE(WorldMap_UIEventHandler, LevelInfoPanelScript, Label_StarCount, CampUIButtonArrow, rewardedVideoButton,
         RateButtonObj, Event_StarCountPressed, CampButtonClicked, SettingsButtonClicked,
         WatchRewardedVideoButtonClicked, RateButtonClicked)
DESCRIBE(Component_Ui_ModalEarnChalice, amount)

DESCRIBE(Component_Ui_LevelLootWorldButton, m_labelCount, Event_Pressed)

void WorldMap_UIEventHandler::UpdateUI() {
    Label_StarCount->SetText(std::to_string(LevelDataManager::TotalStarsEarned()));
    RateButtonObj->SetActive(WinPrompts::StoreRating::isDue);
    UpdateRewardedVideoButton();
}

void WorldMap_UIEventHandler::Event_StarCountPressed() { StarTally::ShowTotal(); }

void WorldMap_UIEventHandler::SettingsButtonClicked() { Modal_Settings::Open(); }

void WorldMap_UIEventHandler::CampButtonClicked() {
    // The arrow goes with the first press, even if the camp turns out to be locked.
    ToggleCampLevelButtonArrow(false);
    WorldMapManager& map = *WorldMapManager::Instance();
    WorldMapLocation* home = map.GetLocationForLevelID(Globals::k_homeLevelID);
    // Since this counts as a tap on the node, a second press within the double-click time enters
    // the home directly.
    if (home && home->Unlocked()) return map.LevelClicked(home->m_levelID);
    PopupManager::Show(
        ModalGeneric1ButtonDefinition::Simple1Button(ScriptLocalization::Get("Script/Dialog_CampButtonFail_Title"),
                                                     ScriptLocalization::Get("Script/Dialog_CampButtonFail_Body")),
        PopupAdditionMode::STACK);
}

void WorldMap_UIEventHandler::RateButtonClicked() {
    // Keeps the question from being stacked on another dialog.
    if (Game::NumModalsShowingOnWorldMap > 0) return;
    auto question = ModalDialogDefinition::Create("ModalRateApp");
    question->SetCallbacks({this,
                            [this] {
                                // The answer is recorded before UpdateUI, which reads isDue again
                                // to decide whether the button stays.
                                WinPrompts::StoreRating::Declined();
                                UpdateUI();
                            }},
                           {});
    PopupManager::Show(question, PopupAdditionMode::STACK);
}

// ---- for developers ----

static void UnlockAllLevelsButtonClicked() {
    // The switch also works away from the map; the nodes are refreshed only if the map is there to
    // show them.
    DEBUG::UnlockAllLevels = !DEBUG::UnlockAllLevels;
    if (Game::InWorld()) WorldMapManager::Instance()->DEBUG_SHOW_ALL_LOCATIONS();
}
static void SkipToLastLevelButtonClicked() {
    if (Game::InWorld()) WorldMapManager::Instance()->JumpToHighestUnlockedLevel();
}
static const bool joined[]{
    Commands::Join("UnlockAllLevels", "opens all places of the world map, or shuts them again",
                   UnlockAllLevelsButtonClicked),
    Commands::Join("SkipToLastLevel", "on the world map", SkipToLastLevelButtonClicked),
    Commands::Join("DeleteSaves", "asks first", SaveLoad::DELETE_ALL_SAVES),
};

// ---- energy for a film ----

// What is won on the map goes to the home island. Its save tells how much was there when the player left.
static bool IsHomeShortOfEnergy() {
    auto home = Level::LoadSaveFileWithID(Globals::k_homeLevelID);
    // Without a saved home there is nothing to compare with, and no film is offered.
    if (!home) return false;
    // The limit grows by one with each level after the first. With a StartEnergy of 30 and a
    // m_CurLevel of 3 it is 32: 31 is short, 32 isn't.
    return home->m_LevelEnergy <
           LevelDataManager::LevelData[Globals::k_homeLevelID]->StartEnergy + home->m_CurLevel - 1;
}

void WorldMap_UIEventHandler::UpdateRewardedVideoButton() {
    TvPlayer& player = *Game::Instance()->player;
    // Comes before the count is read, so that the limit is tested against the count after any
    // reset.
    player.ResetRvChaliceCount();
    bool mayWatch = player.rvChaliceWatchCount < KessaryAppConfig::RV_CHALICE_DAILY_THRESHOLD;
    // The home is asked last because that loads its save file; the cheaper conditions can spare
    // it.
    rewardedVideoButton->SetActive(KessaryAppConfig::REWARDED_VIDEO_ENABLED && mayWatch && IsHomeShortOfEnergy());
}

void WorldMap_UIEventHandler::WatchRewardedVideoButtonClicked() {
    auto offer = ModalDialogDefinition::Create("ModalEarnChaliceWithVideo");
    PopupManager::Show(offer->SetCallbacks({this, [this] { WatchRewardedVideoConfirmed(); }}, {}),
                       PopupAdditionMode::STACK);
}

// What was watched counts, also when the map is gone by then.
void WorldMap_UIEventHandler::WatchRewardedVideoConfirmed() {
    // The film can outlast the map, so the callback holds a Ref and tests it before use. The rest
    // of the reward doesn't depend on this object.
    VideoUtil::PlayVideo(VideoType::NORMAL_ENERGY, [map = Ref(this)](bool watched) {
        // A film that wasn't watched gives nothing and doesn't use up one of the day's views.
        if (!watched) return;
        PopupManager::Show("ModalGotChaliceWithVideo", PopupAdditionMode::REPLACE);
        // Counted before the button is updated below, so that the view which reaches the daily
        // limit also hides it.
        Game::Instance()->player->IncrementRvChaliceCount();
        Currencies::Credit(CurrencyID::Energy, KessaryAppConfig::RV_CHALICE_REWARD);
        if (map) map->UpdateRewardedVideoButton();
    });
}

void Component_Ui_ModalEarnChalice::Fill() {
    // The cast makes the label show a whole number.
    amount->SetText(fmt::format("+{}", int(KessaryAppConfig::RV_CHALICE_REWARD)));
}

// ---- what the last level gave ----

static const bool clears = Moments::BoardBegins.Join(
    "level loot", [](Board&, Level&) { Component_Ui_LevelLootWorldButton::CurrentLevelRewardCount = 0; });

void Component_Ui_LevelLootWorldButton::ShowCount() {
    m_labelCount->SetText(std::to_string(CurrentLevelRewardCount));
    // Both the initial -1 and the 0 set when a level begins hide the button.
    Object().SetActive(CurrentLevelRewardCount > 0);
}

void Component_Ui_LevelLootWorldButton::Count() {
    // Lifts the initial -1 to 0 first, so the first reward gives 1 and not 0.
    CurrentLevelRewardCount = std::max(CurrentLevelRewardCount, 0) + 1;
    auto* map = WorldMap_UIEventHandler::Instance().Get();
    // Inactive objects are included, because at a count of 0 the button has switched itself off
    // and would not be found.
    auto* button =
        map ? map->Object().GetInChildren<Component_Ui_LevelLootWorldButton>(SceneObject::WithInactive) : nullptr;
    // Without a map the raised count is enough: the button shows it in Started once the map is
    // there.
    if (!button) return;
    // Must come before the punch, as it switches the button on when the first reward arrives.
    button->ShowCount();
    Tween::PunchScale(button->Object(), "PunchRewardChestIconCount");
}

void Component_Ui_LevelLootWorldButton::Event_Pressed() {
    // Only tells the count; pressing the button doesn't reset it.
    PopupManager::Show(ModalGeneric1ButtonDefinition::Simple1Button(
                           ScriptLocalization::Get("WorldMap/Rewards"),
                           ScriptLocalization::Format("Script/Dialog_LevelLootInfo_Body", CurrentLevelRewardCount)),
                       PopupAdditionMode::STACK);
}
