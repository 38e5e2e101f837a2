// Where the publisher's services will join once they are built. Who builds one takes its line from here.
#include "game/core/LoadSequence.h"
#include "game/core/Moments.h"

UNBUILT_LOADER("metrics", "InnerMetrics.Init");

UNBUILT_SHARE(Saving, AnyTurn, "InnerMetrics.GetSaveDataObject, for _InnerMetrics");
UNBUILT_SHARE(LevelEntered, LevelTurn::Adverts, "TvAds.PrepareRewardedVideo");
UNBUILT_SHARE(LevelEntered, AnyTurn, "LogUtils.SendMainLandLevelEachDay, Track.LevelLoadSuccessful");
