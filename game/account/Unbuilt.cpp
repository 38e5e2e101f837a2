// Where the account will join once they are built. Who builds one takes its line from here.
#include "game/core/Moments.h"

UNBUILT_SHARE(LevelEntered, LevelTurn::Notices, "Hud.ShowGameInNotice");
