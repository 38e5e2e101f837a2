#include "game/board/Level.h"

#include "game/core/Game.h"

Level* Level::Load(const std::string& levelID) {
    UNBUILT("the board");
    Game::Instance()->DeleteCurrentLevel = false;
    if (!LevelDataManager::LevelData[levelID]) return nullptr;
    Game::Instance()->SetLevel(std::make_shared<Level>(levelID));
    return Game::CurrentLevel();
}
