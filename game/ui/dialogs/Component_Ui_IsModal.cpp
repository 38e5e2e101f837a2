#include "game/ui/dialogs/Component_Ui_IsModal.h"

#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/ui/dialogs/BackKey.h"

DESCRIBE(Component_Ui_IsModal)

bool Component_Ui_IsModal::AreAnyPopupsShowing() {
    return Game::InWorld() ? Game::NumModalsShowingOnWorldMap > 0 : Game::IsModalShowingInLevel();
}

void Component_Ui_IsModal::Enabled() {
    BackKey::Enter(Object());
    countedOnMap = Game::InWorld();
    Level* level = Game::CurrentLevel();
    // The guides' windows leave the level running.
    if (countedOnMap)
        ++Game::NumModalsShowingOnWorldMap;
    else if (level && Object().Name().find("GuidePanel") == std::string::npos)
        level->ActivePausers.push_back(this);
}

// The map may have given way to a level meanwhile, or the other way round: what was entered is taken back.
void Component_Ui_IsModal::Disabled() {
    BackKey::Leave(Object());
    if (countedOnMap) Game::NumModalsShowingOnWorldMap = std::max(Game::NumModalsShowingOnWorldMap - 1, 0);
    Level* level = Game::CurrentLevel();
    if (!level) return;
    std::erase(level->ActivePausers, this);
    if (!Game::InWorld()) disableCallAction();
}
