// Some islands stay a few minutes longer than their time. Who has been there hears of it at home, and can sail back for
// what he has left; who stands there sees the minutes and the last seconds pass.
#include "features/activities/live/ActivityTimeUpPop.h"
#include "features/travel/TravelUtils.h"
#include "game/board/Level.h"
#include "game/core/ExtensionUtils.h"
#include "game/core/Game.h"
#include "game/core/Moments.h"
#include "game/core/time/SyncTime.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/TipsManager.h"
#include "game/ui/hud/Hud.h"

static void TellAtHome(Level& level) {
    static constexpr const char* told = "LastACTimeUpShowTime_";
    // Its end has sent him home.
    auto wasThere = [](const Land& land, const TravelManager::Island& island) {
        const char* end = Land::Of(land.past).toldEnd;
        return end && TravelUtils::IsMarked(end, island);
    };
    for (const Land& land : Lands) {
        const TravelManager::Island& island = TravelManager::On(land.past);
        if (!land.stay || !level.IsHomeLevel() || island.level.empty() ||
            TravelManager::SettledAt(land.type) <= TvDate::Now() || !TravelUtils::IsMarked(land.entered, island) ||
            TravelUtils::IsMarked(told, island) || wasThere(land, island))
            continue;
        TravelUtils::Mark(told, island);
        auto closes = std::make_shared<ActivityTimeUpDefinition>(LevelDataManager::Item(island.level),
                                                                 island.Left().TotalSeconds(), land.past);
        closes->SetExternalTapClose(false);
        PopupManager::Show(closes, PopupAdditionMode::ENQUEUE);
    }
}

static void TellThere() {
    const Hud* hud = Hud::Instance();
    if (!hud || !Land::Of(hud->curLandType).isPast) return;
    constexpr int last = 10, minute = 60;
    const int left = int(TravelManager::On(hud->curLandType).Left().TotalSeconds());
    if (left > 0 && (left <= last || left % minute == 0))
        TipsManager::ShowTip(
            ScriptLocalization::Format("Events/Island_Time", ExtensionUtils::ParseTimerByUnit(left, false)));
}

static const bool joined[]{Moments::LevelEntered.Join(LevelTurn::EndedIslands, "islands that close", TellAtHome),
                           Moments::EachSecond.Join(SecondTurn::Events, "islands that close", [] {
                               if (Level* level = Game::CurrentLevel()) TellAtHome(*level);
                               TellThere();
                           })};
