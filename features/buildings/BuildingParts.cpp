/*
 * Registers the small state that finished buildings, foundations, carts and super workers carry,
 * with the save keys of its fields and the kinds of object that get each part. It also works out
 * whether a building still rests, and reads a building's stars straight from a saved record.
 */
#include "features/buildings/BuildingParts.h"

#include "features/buildings/ExcavateManager.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/ObjectParts.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/save/records/ObjectRecord.h"

DESCRIBE(BuildingStars)
DESCRIBE(CompoundFour)
DESCRIBE(ResourcesCar)
DESCRIBE(SuperWorker)

SAVE_FIELDS(BuildingStars, Key(35, &R::buildExp), Key(36, &R::buildStar), Key(37, &R::buildOutResourcesCD))
SAVE_FIELDS(CompoundFour, Key(29, &R::buildFourCount))
SAVE_FIELDS(ResourcesCar, Key(33, &R::resourcesCarExcavateRound), Key(34, &R::resourcesCarStar))
SAVE_FIELDS(SuperWorker, Key(38, &R::superWorkerTime))

static const bool kept =
    ObjectParts::Keep<BuildingStars>([](auto& kind) { return kind.HasCategory(CategoryID::CompleteBuild); }) &&
    ObjectParts::Keep<CompoundFour>([](auto& kind) { return kind.HasCategory(CategoryID::CompoundFour); }) &&
    ObjectParts::Keep<ResourcesCar>([](auto& kind) {
        return kind.HasCategory(CategoryID::ResourcesCar) || kind.HasCategory(CategoryID::ResourcesFixCar);
    }) &&
    ObjectParts::Keep<SuperWorker>([](auto& kind) { return kind.IsSuperWorker(); });

// This can change the building as well as ask: a rest longer than the table allows is cut to the
// full cooldown. With a cooldown of 3600 and 7200 seconds left, it starts over at 3600.
bool BuildingStars::IsResting() {
    if (!buildOutResourcesCD) return false;
    // The clock may have been set back.
    const ExcavateData* row = ExcavateManager::Of(*Get<DrawnObject>());
    if (row && buildOutResourcesCD->SecondsLeft() > row->ExcavateCDSecond) Rest(row->ExcavateCDSecond);
    return buildOutResourcesCD->Going();
}
// Reads the same key 36 under which buildStar is saved, and never gives less than one star.
int BuildingStars::SavedStars(const SaveData_DrawnObject& record) { return std::max(record.others.GetInt(36), 1); }
