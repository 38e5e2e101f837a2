/*
 * Answers the buttons of the world map: stars, settings, camp and the loot of the last level. The
 * stars and the loot open a dialog with their numbers, and the camp leads into the home level once
 * that is unlocked. The loot count is static, so it outlasts any one button, and it returns to 0
 * when a board begins.
 */
#include "game/worldmap/WorldMap_UIEventHandler.h"

#include "engine/ui/Label.h"
#include "game/account/settings/Modal_Settings.h"
#include "game/board/LevelData.h"
#include "game/core/Globals.h"
#include "game/core/Moments.h"
#include "game/core/time/TimerService.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/GenericDialogs.h"
#include "game/worldmap/WorldMapLocation.h"
#include "game/worldmap/WorldMapManager.h"

DESCRIBE(WorldMap_UIEventHandler, LevelInfoPanelScript, Label_StarCount, CampUIButtonArrow, Event_StarCountPressed,
         CampButtonClicked, SettingsButtonClicked)

UNBUILT_NAMES("the button that gives energy for a video", "the button for a rating", "the live event's button",
              "Worldv2_PremiumShortcut");

DESCRIBE(Component_Ui_LevelLootWorldButton, m_labelCount, Event_Pressed)

void WorldMap_UIEventHandler::UpdateUI() {
    // The text is a snapshot, so it needs another call after the stars change.
    Label_StarCount->SetText(std::to_string(LevelDataManager::TotalStarsEarned()));
}

void WorldMap_UIEventHandler::Event_StarCountPressed() {
    PopupManager::Show(
        ModalGeneric1ButtonDefinition::Simple1Button(
            ScriptLocalization::Get("Script/Dialog_LevelStarsEarned_Title"),
            ScriptLocalization::Format("Script/Dialog_LevelStarsEarned_Body", LevelDataManager::TotalStarsEarned(),
                                       LevelDataManager::TotalStarsPossible())),
        PopupAdditionMode::STACK);
}

void WorldMap_UIEventHandler::SettingsButtonClicked() { Modal_Settings::Open(); }

void WorldMap_UIEventHandler::CampButtonClicked() {
    // The arrow is switched off first, whether the home level opens or the dialog appears.
    ToggleCampLevelButtonArrow(false);
    WorldMapManager& map = *WorldMapManager::Instance();
    WorldMapLocation* home = map.GetLocationForLevelID(Globals::k_homeLevelID);
    // A map without a location for the home level is treated like a locked one: both end in the
    // dialog below.
    if (home && home->Unlocked()) return map.LevelClicked(home->m_levelID);
    PopupManager::Show(
        ModalGeneric1ButtonDefinition::Simple1Button(ScriptLocalization::Get("Script/Dialog_CampButtonFail_Title"),
                                                     ScriptLocalization::Get("Script/Dialog_CampButtonFail_Body")),
        PopupAdditionMode::STACK);
}

// ---- what the last level gave ----

static const bool clears = Moments::BoardBegins.Join(
    "level loot", [](Board&, Level&) { Component_Ui_LevelLootWorldButton::CurrentLevelRewardCount = 0; });

// The label and the visibility follow the count only when this is called; the reset at the start
// of a board changes the number alone.
void Component_Ui_LevelLootWorldButton::ShowCount() {
    UNBUILT("victory chests, which are counted here");
    m_labelCount->SetText(std::to_string(CurrentLevelRewardCount));
    // With nothing won the whole button disappears instead of showing 0.
    Object().SetActive(CurrentLevelRewardCount > 0);
}

void Component_Ui_LevelLootWorldButton::Event_Pressed() {
    // The dialog reads the count at the moment of the tap, not the number last written to the
    // label.
    PopupManager::Show(ModalGeneric1ButtonDefinition::Simple1Button(
                           ScriptLocalization::Get("WorldMap/Rewards"),
                           ScriptLocalization::Format("Script/Dialog_LevelLootInfo_Body", CurrentLevelRewardCount)),
                       PopupAdditionMode::STACK);
}
