/*
 * Holds just the component's description; both switches are inline.
 */
#include "game/objects/parts/ShadowCompanion.h"

DESCRIBE(ShadowCompanion)
