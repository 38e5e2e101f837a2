// Where goals, tasks and guides will join once they are built. Who builds one takes its line from here.
#include "game/core/LoadSequence.h"
#include "game/core/Moments.h"

UNBUILT_LOADER("tips", "TomeTip.LoadTips");

UNBUILT_SHARE(LevelEntered, LevelTurn::GuideChair, "CheckRemoveGuideChair");
UNBUILT_SHARE(LevelEntered, LevelTurn::FirstGet, "CheckFirseGetDrawn: the guide of a first character");
