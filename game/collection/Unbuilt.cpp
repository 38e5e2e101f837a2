// Where the collection will join once they are built. Who builds one takes its line from here.
#include "game/core/LoadSequence.h"
#include "game/core/Moments.h"

UNBUILT_SHARE(LevelEntered, LevelTurn::HeadIcons, "TravelManager.TryAddHeadIcon_Version_1 and 2");
