#include "game/core/Globals.h"

DESCRIBE(Globals)
