/*
 * Clears the scroll lock and locks the camera only if a guide runs at that moment; loading a level
 * does so even without a button, which a score puzzle hides.
 */
#include "game/ui/hud/Component_Ui_Button_ScrollLock.h"

#include "game/board/CameraManager.h"
#include "game/core/Game.h"
#include "game/core/Questions.h"

DESCRIBE(Component_Ui_Button_ScrollLock)

void Component_Ui_Button_ScrollLock::SetScrollLockState() {
    Game::Instance()->SetScrollLockActive(false);
    CameraManager::Instance()->isLocked = Questions::IsGuiding();
}

void Component_Ui_Button_ScrollLock::Init_LevelLoaded() {
    SetScrollLockState();
    if (auto button = Instance(); button && Game::InAnEventArea_Type2_ScorePuzzle()) button->Object().SetActive(false);
}
