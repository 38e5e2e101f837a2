/*
 * Describes two creature components whose members are defined in their headers.
 */
#include "game/creatures/Component_ProjectileLauncher.h"
#include "game/creatures/EnemySpawnNexus.h"

DESCRIBE(Component_ProjectileLauncher)
DESCRIBE(EnemySpawnNexus)
