// Where boosts will join once they are built. Who builds them takes their line from here.
#include "engine/host/Log.h"
#include "game/core/Moments.h"

UNBUILT_SHARE(LevelEntered, LevelTurn::Boosts, "BuffBtnCtrl.InitBuffData");
UNBUILT_SHARE(Resumed, AnyTurn, "BuffManager.SetTimeStateWhenApplicationPause");
