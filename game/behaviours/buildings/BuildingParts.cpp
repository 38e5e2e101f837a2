#include "game/behaviours/buildings/BuildingParts.h"

DESCRIBE(BuildingStars)
DESCRIBE(CompoundFour)
DESCRIBE(ResourcesCar)
DESCRIBE(SuperWorker)

SAVE_FIELDS(BuildingStars, Key(35, &R::buildExp), Key(36, &R::buildStar), Key(37, &R::buildOutResourcesCD))
SAVE_FIELDS(CompoundFour, Key(29, &R::buildFourCount))
SAVE_FIELDS(ResourcesCar, Key(33, &R::resourcesCarExcavateRound), Key(34, &R::resourcesCarStar))
SAVE_FIELDS(SuperWorker, Key(38, &R::superWorkerTime))
