#include "game/core/Game.h"

#include "engine/render/Camera.h"

DESCRIBE(Game, UIVFX_Camera)

Game::Game() = default;
Game::~Game() = default;

Level* Game::CurrentLevel() {
    Game* game = instance;
    return game ? game->currentLevel.get() : nullptr;
}

// Until there are levels, the player is nowhere and nothing pauses.
bool Game::InAHomeArea() { return false; }
bool Game::InAwayLevel() { return false; }
bool Game::InHomeCampArea() { return false; }
bool Game::InAnEventArea() { return false; }
bool Game::InAnEventArea_Type1_ResourceCollection() { return false; }
bool Game::InAnEventArea_Type2_ScorePuzzle() { return false; }
bool Game::InAChallengeArea() { return false; }
bool Game::ShouldSaveInLevel() { return false; }
bool Game::IsModalShowingInLevel() { return false; }
bool Game::IsSimulationPaused() { return false; }
bool Game::IsLoaded() { return false; }
bool Game::WorldMapV2() { return false; }
