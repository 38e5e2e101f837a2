// Where activities will join once they are built. Who builds one takes its line from here.
#include "game/core/Moments.h"

UNBUILT_SHARE(EachSecond, SecondTurn::MainActivities, "water drops");
