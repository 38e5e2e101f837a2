/*
 * Describes the dragon classes and tells the goals about dragon power on entering levels.
 */
#include "game/creatures/Monster.h"

#include "game/core/Moments.h"
#include "game/progression/GoalManager.h"

DESCRIBE(Being)
DESCRIBE(Monster)

static const bool countsPower =
    Moments::LevelEntered.Join(LevelTurn::Dragons, "dragon power", [](Level&) { GoalManager::DragonPowerChanged(); });
