/*
 * Tells the save which fields of a race and of its participants are kept, each under a number, and
 * adds the list of races to the shares of the player's journeys.
 */
#include "features/travel/RaceRecords.h"

#include "game/save/records/Shares.h"

// A number in use has to stay with its field, or older saves would be read into the wrong one.
SAVE_FIELDS(SaveData_RaceItem, Key(0, &R::name), Key(1, &R::score), Key(2, &R::roleIconIndex), Key(3, &R::frameIndex))
SAVE_FIELDS(SaveData_EventRace, Key(0, &R::lastRefreshTime), Key(1, &R::rankScore), Key(2, &R::scoreRewardMark),
            Key(3, &R::rankRewardReceived), Key(4, &R::saveData_RaceItems), Key(5, &R::rankLevel),
            Key(6, &R::currentEventId), Key(7, &R::rankIndex), Key(8, &R::lastRankScore),
            Key(9, &R::lastScoreRewardMark), Key(10, &R::lastRankLevel), Key(11, &R::lastRankIndex),
            Key(12, &R::lastRankRewardReceived), Key(13, &R::haveHandleLastEventData), Key(14, &R::lastOfflineTime),
            Key(15, &R::levelName), Key(16, &R::saveData_RaceItems_Last), Key(17, &R::lastEventId),
            Key(18, &R::isServerPass))

std::vector<SaveData_EventRace> SaveData_EventRace::raceList;
static const bool kept = TravelShares::Keep(8, "races", &SaveData_EventRace::raceList);
