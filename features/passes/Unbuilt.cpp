// Where passes will join once they are built. Who builds one takes its line from here.
#include "game/core/Moments.h"

UNBUILT_SHARE(EachSecond, SecondTurn::MainActivities, "VipBattlePassMgr.CheckRefresh");
UNBUILT_SHARE(NewDay, DayTurn::VipTasks, "VipBattlePassMgr.CheckDailyTask");
