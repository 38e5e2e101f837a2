// Where activities will join once they are built. Who builds one takes its line from here.
#include "features/collection/Menu_ItemsDiscovered.h"
#include "game/core/LoadSequence.h"
#include "game/core/Moments.h"
#include "game/objects/DrawnObject.h"

UNBUILT_SHARE(LevelEntered, LevelTurn::SeaFood, "CheckMainActivitySeaFoodRole");
UNBUILT_SHARE(LevelEntered, LevelTurn::SeaFoodMaterials, "CheckMainActivitySeaFoodMaterialDrawnTag");
UNBUILT_SHARE(ObjectAppeared, ObjectTurn::SeaFish, "SetSeaFishSpine");
UNBUILT_SHARE(Merged, MergeTurn::Activities, "CheckDrawnState: what activities count of merges");
UNBUILT_SHARE(EachSecond, SecondTurn::MainActivities, "water drops");

static const bool meetsFood =
    Menu_ItemsDiscovered::Discovers.Join("sea food", [](DrawnObject&) { UNBUILT("SeaFoodActivityMgr.AddUIProgress"); });
