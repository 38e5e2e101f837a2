/*
 * Tells whether a popup is open, from a counter on the world map and from the level's own query
 * everywhere else.
 */
#include "game/ui/Component_Ui_IsModal.h"

#include "game/board/Level.h"
#include "game/core/Game.h"

DESCRIBE(Component_Ui_IsModal)

bool Component_Ui_IsModal::AreAnyPopupsShowing() {
    return Game::InWorld() ? Game::NumModalsShowingOnWorldMap > 0 : Game::IsModalShowingInLevel();
}
