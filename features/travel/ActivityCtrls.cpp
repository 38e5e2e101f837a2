// What the HUD does for the islands that come and go. Whoever stands on one whose time is over is told once, and sails
// home. Who has been there and stands on the ocean is told, too, and stays.
#include "features/travel/TravelUtils.h"
#include "game/board/Level.h"
#include "game/board/LevelData.h"
#include "game/core/Game.h"
#include "game/core/Moments.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/CommonPops.h"

static LandType land = LandType::None;
static TravelManager::Island watched;  // the stay whose end concerns the player here

static void BackMainLand() { Game::Instance()->LoadLevel(ConstUtils::Level_Home); }

static void CheckActivityEnd() {
    const Land& row = Land::Of(land);
    const char* mark = row.isPast ? row.toldEnd : Land::Of(row.past).toldEnd;
    const Level* level = Game::CurrentLevel();
    if (!level || !mark || watched.level.empty() || TravelUtils::IsMarked(mark, watched)) return;
    // One of the last period stays a little longer.
    const TravelManager::Island& now = TravelManager::On(land);
    if (row.isPast ? now.level == watched.level && now.Left().ticks > 0
                   : TravelManager::GoesOn(land, watched.level, watched.Stay()))
        return;
    const bool isOcean = level->IsOceanLevel();
    if (isOcean && !TravelUtils::IsMarked(Land::Of(land).entered, watched)) return;
    TravelUtils::Mark(mark, watched);
    const LevelData* island = LevelDataManager::LevelData[watched.level];
    auto tip = std::make_shared<CommomTipDefinition>(
        ScriptLocalization::Get("Dialogs/Shop_Tip"),
        isOcean ? ScriptLocalization::Format("Travel/OverElsewhere", island ? island->LevelBanner() : "")
                : ScriptLocalization::Get("Dialogs/EventExpiration"));
    if (!isOcean) tip->SetCallbacks(BackMainLand, BackMainLand);
    tip->SetExternalTapClose(false);
    PopupManager::Show(tip, PopupAdditionMode::ENQUEUE);
}

static const bool joined[]{
    // On the ocean island the player scores for the one of the week, too.
    Moments::LevelEntered.Join(LevelTurn::IslandEvents, "ends of islands",
                               [](Level& level) {
                                   land = level.IsOceanLevel() ? LandType::ActivityLand_Server
                                                               : TravelManager::LandOf(level.ID);
                                   watched = TravelManager::On(land);
                               }),
    Moments::EachSecond.Join(SecondTurn::Events, "ends of islands", CheckActivityEnd),
};
