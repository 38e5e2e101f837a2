#include "game/creatures/Component_MonsterHome.h"
#include "game/creatures/Component_ProjectileLauncher.h"

DESCRIBE(Component_MonsterHome)
DESCRIBE(Component_ProjectileLauncher)
