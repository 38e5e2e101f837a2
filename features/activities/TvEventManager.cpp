#include "features/activities/TvEventManager.h"

#include "game/board/Level.h"
#include "game/core/Moments.h"

static const bool asksForEvents = Moments::LevelEntered.Join(LevelTurn::LiveEvents, "live events", [](Level& level) {
    if (level.IsHomeLevel()) TvEventManager::FetchNewEventIfDue();
});
