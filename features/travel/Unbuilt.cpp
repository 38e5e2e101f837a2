// Where the islands will join once they are built. Who builds one takes its line from here.
#include "game/core/Deeds.h"
#include "game/core/Moments.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/touch/TapPopups.h"

UNBUILT_SHARE(LevelEntered, LevelTurn::IslandEvents, "races of the islands on the HUD");
UNBUILT_SHARE(EachSecond, SecondTurn::Events, "races of the islands on the HUD");
