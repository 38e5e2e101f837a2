#include "game/behaviours/buildings/Component_Constructible.h"

DESCRIBE(Component_Constructible)
DESCRIBE(WorkableOn)
