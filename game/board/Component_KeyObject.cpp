/*
 * Describes a component that adds no behaviour of its own.
 */
#include "game/board/Component_KeyObject.h"

DESCRIBE(Component_KeyObject)
