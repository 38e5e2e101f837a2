/*
 * Ties live events to the game: a new one is asked for on entering the home level or the map, and
 * whether a level is live is answered for them.
 */
#include "features/activities/TvEventManager.h"

#include "game/board/Level.h"
#include "game/core/Moments.h"
#include "game/core/Questions.h"

static const bool joined[]{
    Moments::LevelEntered.Join(LevelTurn::LiveEvents, "live events",
                               [](Level& level) {
                                   if (level.IsHomeLevel()) TvEventManager::FetchNewEventIfDue();
                               }),
    Moments::MapEntered.Join("live events", TvEventManager::FetchNewEventIfDue),
    Questions::IsLive.Join("live events", TvEventManager::IsLiveLevel),
};
