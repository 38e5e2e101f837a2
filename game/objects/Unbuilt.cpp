// Where board objects will join once they are built. Who builds one takes its line from here.
#include "game/core/LoadSequence.h"

UNBUILT_LOADER("decorations", "DrawnObjectManager.LoadDecorateDefinition");
