#include "game/core/Spectator.h"

#include "engine/host/Log.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/economy/Currencies.h"
#include "game/ui/PopupManager.h"
#include "game/ui/UIUtil.h"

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

std::string Spectator::Panel() { return UIUtil::CurrentName(); }
std::vector<std::string> Spectator::Dialogs() {
    std::string shown = PopupManager::ShownName();
    return shown.empty() ? std::vector<std::string>{} : std::vector{shown};
}

std::map<std::string, int64_t> Spectator::Currencies() {
    std::map<std::string, int64_t> amounts;
    for (const auto& [name, value] : NamesOf(CurrencyID{}).Members())
        if (int amount = ::Currencies::GetCurrencyAmount(CurrencyID(value))) amounts[name] = amount;
    if (const ::Level* level = Game::CurrentLevel()) amounts["Energy"] = level->m_CurLevelEnergy;
    return amounts;
}
