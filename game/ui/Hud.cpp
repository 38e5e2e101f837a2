/*
 * Answers which kind of land the player is on, with nearly all the questions resting on
 * curLandType alone. They are therefore only as current as that field, and isLandLoaded is not
 * consulted here. Quitting is passed on to the game.
 */
#include "game/ui/Hud.h"

#include "engine/host/Log.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/travel/schedule/LandType.h"

DESCRIBE(Hud)

using enum LandType;

bool Hud::isMainLand() const { return curLandType == MainLand; }
bool Hud::IsOceanLand() const { return curLandType == OceanLand; }
bool Hud::IsServerLand() const { return curLandType == ActivityLand_Server; }
// Only the present chain land counts; ActivityLand_Chain_last gives false here but true in
// IsActivityLand. The server and magic lands behave alike.
bool Hud::IsChainLand() const { return curLandType == ActivityLand_Chain; }
bool Hud::IsMagicLand() const { return curLandType == ActivityLand_Magic; }
// Unlike its neighbours, this one takes in the past period's land too.
bool Hud::IsGPLevel() const { return curLandType == ActivityLand_GP || curLandType == ActivityLand_GP_Last; }
// The two GP lands are not listed, so they give false and have to be asked for with IsGPLevel. A
// new land type falls to the default until it is added here.
bool Hud::IsActivityLand() const {
    switch (curLandType) {
        case SpecialActvityLand:
        case SpecialActvityLand_Last:
        case ActivityLand_Server:
        case ActivityLand_Server_Last:
        case ActivityLand_Chain:
        case ActivityLand_Chain_last:
        case ActivityLand_Magic:
        case ActivityLand_Magic_last:
            return true;
        default:
            return false;
    }
}
bool Hud::IsHaskLand() const { return curLandType == HaskLand; }
// As this is false, IsHaskOutdoor in the header equals IsHaskLand.
bool Hud::IsHaskHouse() const { return false; }
// Any land but the main one gives an empty name, so callers must check before loading by it.
std::string Hud::TryGetLevelNamByLand(LandType land) { return land == MainLand ? "Level_Home" : ""; }

void Hud::OnLevelChanged() { UNBUILT("which land the player is on"); }
void Hud::OnMapLoaded() { UNBUILT("the HUD of a level"); }
void Hud::InitLevelEvents() { UNBUILT("the HUD of a level"); }

void Hud::ShowOfflinePop() { UNBUILT("the notice that the server can't be reached"); }
void Hud::CloseOfflinePop() {}
void Hud::ForceQuitTip() { UNBUILT("the notice that the account is used elsewhere"); }
void Hud::QuitGame() { Game::Instance()->QuitGame(); }
