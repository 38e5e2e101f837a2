#include "game/board/Level.h"

#include "game/core/Game.h"
#include "game/save/records/LevelRecords.h"
#include "game/save/storage/TvSaveLoad.h"

Level::Level(const std::string& levelID) : ID(levelID), data(LevelDataManager::LevelData[levelID]) {}

Level* Level::Load(const std::string& levelID) {
    UNBUILT("the board");
    Game::Instance()->DeleteCurrentLevel = false;
    if (!Exists(levelID)) return nullptr;
    Game::Instance()->SetLevel(std::make_shared<Level>(levelID));
    return Game::CurrentLevel();
}

void Level::LoadComplete_StartPlaying() {
    loadComplete = true;
    m_state = Enums::LevelStateID::Playing;
}
void Level::Update() { UNBUILT("playing a level"); }
void Level::SetState(Enums::LevelStateID state) { m_state = state; }
bool Level::ShouldSimulateLevel() const { return ActivePausers.empty(); }
