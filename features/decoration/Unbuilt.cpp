// Where decorations will join once they are built. Who builds one takes its line from here.
#include "engine/host/Log.h"
#include "game/core/Moments.h"

UNBUILT_SHARE(LevelEntered, AnyTurn, "DrawnObjectManager.UpdateDrawnDepth of decorations, half a second later");
UNBUILT_SHARE(SceneLeft, AnyTurn, "HaskSceneManager.ClearScene, DrawnObjectManager.ClearDecorate");
