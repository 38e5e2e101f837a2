#include "game/creatures/Monster.h"

DESCRIBE(Being)
DESCRIBE(Monster)
