// Where the home town will join once they are built. Who builds one takes its line from here.
#include "features/guides/GuideManager.h"
#include "game/core/LoadSequence.h"
#include "game/core/Moments.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/touch/TapPopups.h"

UNBUILT_LOADER("food", "FoodManager.Init");

UNBUILT_SHARE(LevelEntered, LevelTurn::Boosts, "BuffBtnCtrl.InitBuffData");
UNBUILT_SHARE(LevelEntered, AnyTurn, "DrawnObjectManager.UpdateDrawnDepth of decorations, half a second later");
UNBUILT_SHARE(SceneLeft, AnyTurn, "HaskSceneManager.ClearScene, DrawnObjectManager.ClearDecorate");
UNBUILT_SHARE(Resumed, AnyTurn, "BuffManager.SetTimeStateWhenApplicationPause");

UNBUILT_POPUP(
    Orders, [](DrawnObject&) { return false; }, "food orders: a character that has one takes the tap");
