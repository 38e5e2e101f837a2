/*
 * Holds the label component's DESCRIBE line, apart from its inline methods.
 */
#include "game/objects/interaction/Component_ObjectLabel.h"

DESCRIBE(Component_ObjectLabel)
