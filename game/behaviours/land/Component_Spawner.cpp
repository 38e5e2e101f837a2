/*
 * Holds just the DESCRIBE line for the spawner of the land folder.
 */
#include "game/behaviours/land/Component_Spawner.h"

DESCRIBE(Component_Spawner)
