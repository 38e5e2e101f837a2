/*
 * Lets the player out of a level through a HUD button and the popup behind it. The button shows
 * while CanLeave allows it; a tap leads to the challenge's own question or to the popup with the
 * ways to the map, home or a fresh start. The popup softens the music when it fills, and closing
 * it to stay in the level brings the music back.
 */
#include "features/levels/LevelOptions.h"

#include "features/levels/ChallengeScreens.h"
#include "game/assets/Component_PlayingAudio.h"
#include "game/assets/MusicManager.h"
#include "game/board/Level.h"
#include "game/core/AndroidBackPathItem.h"
#include "game/core/Game.h"
#include "game/lands/TravelManager.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/GenericDialogs.h"
#include "game/ui/hud/HudButton.h"
#include "game/ui/motion/BouncingArrow.h"
#include "game/ui/widgets/Rows.h"

DESCRIBE(Component_Ui_ModalLevelOptions, Event_WorldButtonPressed, Event_CampButtonPressed,
         Event_ResetLevelButtonPressed)

// From an island the player sails by the travel map; and a level that is being lost doesn't wait for him.
static bool CanLeave() {
    const Level* level = Game::CurrentLevel();
    return level && level->Data().IsALevel() && !level->IsSmallTown() &&
           level->m_state != Enums::LevelStateID::Defeat && TravelManager::LandOf(level->ID) == LandType::None;
}

static const bool joined[]{
    HudButton::Shows("levelOptions", CanLeave),
    HudButton::Taps("levelOptions", LevelOptions::LevelOptionsButtonClicked),
};

void LevelOptions::LevelOptionsButtonClicked() {
    // Relies on CanLeave, which shows the button only when there is a level.
    if (Game::CurrentLevel()->Data().GetChallengeV2Data())
        ChallengeScreens::ShowChallengeExit();
    else
        Show();
}
void LevelOptions::Show() {
    BouncingArrow::Disable(HelpArrowTypeID::ExitLevel);
    PopupManager::Show("ModalLevelOptions", PopupAdditionMode::STACK);
}

void Component_Ui_ModalLevelOptions::Fill() {
    MusicManager::AudioPlayer().FadeToSoft(1);
    // Without a recent home there is nowhere to return to, so that way isn't offered.
    Parts(Object()).Shown("Buttons/Home", !Game::Instance()->m_mostRecentHomeID.empty());
}

void Component_Ui_ModalLevelOptions::OnClickClose() {
    // Undoes the softening done in Fill.
    MusicManager::AudioPlayer().FadeIn(1, false);
    ModalDialog::OnClickClose();
}

// The music stays soft while the scene changes.
void Component_Ui_ModalLevelOptions::Event_WorldButtonPressed() {
    // If the popup refuses to close, nothing is noted and no scene is requested.
    if (!Close()) return;
    // Noted before the request, while the current level is still the one being left.
    AndroidBackPathItem::AddLevel(Game::CurrentLevel()->ID);
    Game::Instance()->Request_LoadWorldMap();
}
void Component_Ui_ModalLevelOptions::Event_CampButtonPressed() {
    if (!Close()) return;
    AndroidBackPathItem::AddLevel(Game::CurrentLevel()->ID);
    Game::Instance()->Request_LoadHome(false);
}

void Component_Ui_ModalLevelOptions::Event_ResetLevelButtonPressed() {
    // The level is looked up when the player agrees, not when the question is put.
    auto reset = [] { Game::CurrentLevel()->SetState(Enums::LevelStateID::Resetting); };
    // OnClickClose and not Close, since the player stays in the level and needs the music back.
    OnClickClose();
    PopupManager::Show(
        ModalGeneric2ButtonDefinition::Simple2Button(ScriptLocalization::Get("Script/Dialog_ResetLevel_Title"),
                                                     ScriptLocalization::Get("Script/Dialog_ResetLevel_Body"),
                                                     ScriptLocalization::Get("Script/Button_Reset"), true, reset),
        PopupAdditionMode::STACK);
}
