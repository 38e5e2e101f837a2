/*
 * Holds just the DESCRIBE line that goes with DESCRIBED in the class.
 */
#include "game/behaviours/components/Component_Spawner.h"

DESCRIBE(Component_Spawner)
