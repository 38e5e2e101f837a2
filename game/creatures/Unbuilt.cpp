// Where dragons and enemies will join once they are built. Who builds one takes its line from here.
#include "game/core/LoadSequence.h"
#include "game/core/Moments.h"

UNBUILT_LOADER("projectiles", "ProjectileDefinition.LoadProjectileDefinitions");
UNBUILT_LOADER("enemies", "EnemyDefinition.LoadEnemyDefs");
UNBUILT_LOADER("enemy scenarios", "EnemyScenarioDefinition.LoadEnemyScenarioDefs");

UNBUILT_SHARE(SceneLeft, AnyTurn, "Enemy_SceneChangeCleanup");
