/*
 * Holds just the DESCRIBE line of this component.
 */
#include "game/behaviours/components/ShadowCompanion.h"

DESCRIBE(ShadowCompanion)
