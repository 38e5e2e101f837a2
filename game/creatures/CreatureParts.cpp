#include "game/creatures/Component_ProjectileLauncher.h"

DESCRIBE(Component_ProjectileLauncher)
