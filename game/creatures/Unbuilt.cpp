// Where dragons and enemies will join once they are built. Who builds one takes its line from here.
#include "game/core/LoadSequence.h"
#include "game/core/Moments.h"

UNBUILT_LOADER("projectiles", "ProjectileDefinition.LoadProjectileDefinitions");
UNBUILT_LOADER("dragons", "MonsterDefinition.LoadMonsterDefs");
UNBUILT_LOADER("enemies", "EnemyDefinition.LoadEnemyDefs");
UNBUILT_LOADER("enemy scenarios", "EnemyScenarioDefinition.LoadEnemyScenarioDefs");
UNBUILT_LOADER("shouts", "Shouts.LoadShouts");
UNBUILT_LOADER("sleeping times", "SleepingTimeData.LoadData");
UNBUILT_LOADER("owned dragons", "OwnedMonsterManager.Init");

UNBUILT_SHARE(SceneLeft, AnyTurn, "Monster_SceneChangeCleanup, Enemy_SceneChangeCleanup");
UNBUILT_SHARE(Resumed, AnyTurn, "Component_MonsterHome.Application_UnSuspended");
