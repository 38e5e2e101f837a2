// Where the ocean island will join once it is built. Who builds it takes its line from here.
#include "features/collection/Menu_ItemsDiscovered.h"
#include "game/core/Moments.h"

UNBUILT_SHARE(LevelEntered, LevelTurn::FishFeeding, "CheckMarkFeedFish");
UNBUILT_SHARE(LevelEntered, LevelTurn::SouvenirBoxes, "FixSeaSouvenirBox");

static const bool meetsFish = Menu_ItemsDiscovered::Discovers.Join("fish pool", [](DrawnObject&) {
    UNBUILT("FishIslandManager.AddUnlockFish, DrawnObjectManager.CheckOpenSouvenirBox");
});
