/*
 * Holds just the DESCRIBE line of the lifetime display.
 */
#include "game/behaviours/land/Component_LifeTime.h"

DESCRIBE(Component_LifeTime)
