/*
 * Gives objects of certain categories additional parts and names the record fields in which each
 * part is saved. The static constants exist for their initialisers, which sign up with
 * ObjectParts, DropTakers and Moments when the program starts. From then on the other code asks an
 * object for a part with Get, and the answer also tells what kind of object it is. The drop takers
 * and the change from one cart to another both rely on this.
 */
#include "game/behaviours/buildings/BuildingParts.h"

#include "game/core/Moments.h"
#include "game/objects/core/DrawnObject.h"
#include "game/objects/core/ObjectParts.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/interaction/DropTakers.h"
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
        // Both categories get the part, so a cart of one can hand its values to a cart of the
        // other when it is replaced.
        return kind.HasCategory(CategoryID::ResourcesCar) || kind.HasCategory(CategoryID::ResourcesFixCar);
    }) &&
    ObjectParts::Keep<SuperWorker>([](auto& kind) { return kind.IsSuperWorker(); });

// Reads the stars straight from a record, without an object. The 36 must stay the key under which
// buildStar is saved above. A number below 1 counts as one star.
int BuildingStars::SavedStars(const SaveData_DrawnObject& record) { return std::max(record.others.GetInt(36), 1); }

// ---- what is dropped on them ----

static const bool take = DropTakers::Join(DropTurn::Pieces,
                                          [](DrawnObject&, DrawnObject& foundation) {
                                              if (foundation.Get<CompoundFour>())
                                                  UNBUILT("pieces given to a foundation");
                                              return false;
                                          }) &&
                         DropTakers::Join(DropTurn::Experience,
                                          [](DrawnObject&, DrawnObject& building) {
                                              if (building.Get<BuildingStars>())
                                                  UNBUILT("experience given to buildings");
                                              return false;
                                          }) &&
                         DropTakers::Join(DropTurn::SuperWorkers, [](DrawnObject& worker, DrawnObject& site) {
                             if (worker.Get<SuperWorker>() && !site.Definition->BulidInfoSaveID.empty())
                                 UNBUILT("super workers given to repairs");
                             return false;
                         });

// ---- a cart goes on as another ----

static const bool goesOn = Moments::Replaced.Join("carts", [](DrawnObject& old, DrawnObject& made) {
    const ResourcesCar* was = old.Get<ResourcesCar>();
    ResourcesCar* is = made.Get<ResourcesCar>();
    // Runs for other replacements as well; unless both objects are carts there is nothing to hand
    // over.
    if (!was || !is) return;
    // The new object has a part of its own, so without these copies the round and the stars would
    // go with the old one.
    is->resourcesCarExcavateRound = was->resourcesCarExcavateRound;
    is->resourcesCarStar = was->resourcesCarStar;
    if (old.HasCategory(CategoryID::ResourcesCar)) UNBUILT("rounds and stars of resource cars");
});
