// What the HUD does for the islands that come and go. Whoever stands on one whose time is over is told once, and sails
// home.
#include "features/travel/TravelUtils.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/Moments.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/CommonPops.h"

static std::string watched;  // the island whose end concerns the player here

static void BackMainLand() { Game::Instance()->LoadLevel(ConstUtils::Level_Home); }

static void CheckActivityEnd() {
    const LandType land = TravelManager::LandOf(watched);
    const char* mark = Land::Of(land).toldEnd;
    if (!mark || TravelUtils::IsMarked(mark, TravelManager::On(land))) return;
    TravelUtils::Mark(mark, TravelManager::On(land));
    auto tip = std::make_shared<CommomTipDefinition>(ScriptLocalization::Get("Dialogs/Shop_Tip"),
                                                     ScriptLocalization::Get("Dialogs/EventExpiration"));
    tip->SetCallbacks(BackMainLand, BackMainLand);
    tip->SetExternalTapClose(false);
    PopupManager::Show(tip, PopupAdditionMode::ENQUEUE);
}

static const bool joined[]{
    // On the ocean island the player scores for the one of the week, too.
    Moments::LevelEntered.Join(LevelTurn::IslandEvents, "ends of islands",
                               [](Level& level) {
                                   watched = level.IsOceanLevel()
                                                 ? TravelManager::On(LandType::ActivityLand_Server).level
                                                 : level.ID;
                               }),
    Moments::EachSecond.Join(SecondTurn::Events, "ends of islands", CheckActivityEnd),
};
