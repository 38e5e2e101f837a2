// Where the board and the world map will join once they are built. Who builds one takes its line from here.
#include "game/core/LoadSequence.h"

UNBUILT_LOADER("world map", "WorldMapManager.Init");
