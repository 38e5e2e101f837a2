/*
 * Registers the percentage, by its address, to be kept among the player's shares.
 */
#include "game/economy/TvAlarmClockManager.h"

#include "game/save/records/PlayerRecord.h"

static const bool kept = PlayerShares::Keep(25, "shorter sleep of dragons", &TvAlarmClockManager::totalSleepReduction);
