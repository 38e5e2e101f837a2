#include "game/core/Spectator.h"

#include "engine/host/Log.h"
#include "game/board/Level.h"
#include "game/core/Game.h"

std::string Spectator::Level() {
    bool isPlayed = Game::GameState == Enums::GameStateID::InLevel && Game::CurrentLevel();
    return isPlayed ? Game::CurrentLevel()->ID : "";
}

std::vector<Spectator::Thing> Spectator::Things() {
    UNBUILT("what stands on the board, for spectators");
    return {};
}

bool Spectator::IsBoardAtRest() { return true; }

std::optional<Vec3> Spectator::CellPlace(int, int) { return {}; }

std::string Spectator::Panel() {
    UNBUILT("panels and dialogs, for spectators");
    return "";
}

std::vector<std::string> Spectator::Dialogs() { return {}; }

std::map<std::string, int64_t> Spectator::Currencies() {
    UNBUILT("currencies, for spectators");
    return {};
}
