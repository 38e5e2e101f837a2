/*
 * Holds just the DESCRIBE lines of the two displays declared in the header.
 */
#include "game/behaviours/components/TapsLeftDisplays.h"

DESCRIBE(TapsLeft_Visualizer)
DESCRIBE(TapsLeft_StateChange)
