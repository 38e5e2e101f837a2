// Where the publisher's services will join once they are built. Who builds one takes its line from here.
#include "game/core/Moments.h"

UNBUILT_SHARE(LevelEntered, LevelTurn::Adverts, "TvAds.PrepareRewardedVideo");
