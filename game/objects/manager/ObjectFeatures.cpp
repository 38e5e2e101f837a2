/*
 * Handles what single objects carry for the live features: held outputs, the state of resource
 * cars, a timed skin and their share of the dragon power. Outputs leave through ReleaseOutput,
 * which creates them on this board or files them with LootOrbManager for the level they belong to.
 * TotalDragonPower is one sum shared by all objects, while m_powerCounted remembers what this
 * object put in, so that ReduceDragonPower can take it out again.
 */
#include "game/objects/manager/ObjectFeatures.h"

#include "game/behaviours/loot/LootOrbManager.h"
#include "game/board/Cell.h"
#include "game/core/Game.h"
#include "game/objects/core/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/manager/DrawnObjectManager.h"
#include "game/progression/GoalManager.h"
#include "game/travel/FishIslandManager.h"

DEFINE_DUTY(ObjectFeatures)

// ---- buildings ----

void ObjectFeatures::ResourcesBuildDone() {
    isBuildResourcesCD = false;
    // The optional stays filled, with -1 in it, so testing whether it has a value still gives
    // true.
    buildOutResourcesCD = TimeStamp(-1);
}

bool ObjectFeatures::TryGiveToBuilding() {
    const MetaCell& target = Drawn().m_targetMetaCell;
    const Cell* anchor = target ? target.Anchor() : nullptr;
    DrawnObject* building = anchor ? anchor->m_occupant.Get() : nullptr;
    // The occupant found at the target may be this very object, which can't be given to itself.
    if (!building || building == &Drawn()) return false;
    bool takes = building->HasCategory(CategoryID::CompoundFour) || building->HasCategory(CategoryID::CompleteBuild) ||
                 !building->Definition->BulidInfoSaveID.empty();
    if (takes) UNBUILT("pieces, experience and super workers given to buildings");
    return false;
}

// Carries round and star over to the object that takes this one's place. For objects outside the
// two car categories the replacement keeps its own values.
void ObjectFeatures::SetResourcesCarData(DrawnObject& replacement) {
    const DrawnObject& self = Drawn();
    if (!self.HasCategory(CategoryID::ResourcesCar) && !self.HasCategory(CategoryID::ResourcesFixCar)) return;
    replacement.resourcesCarExcavateRound = resourcesCarExcavateRound;
    replacement.resourcesCarStar = resourcesCarStar;
    if (self.HasCategory(CategoryID::ResourcesCar)) UNBUILT("rounds and stars of resource cars");
}

// ---- outputs ----

void ObjectFeatures::OutResources() {
    // The index moves on only past a name that stayed, since a release pulls the next name into
    // the same place.
    for (size_t i = 0; i < OutputResourcesName.size();)
        if (!ReleaseOutput(i)) ++i;
    FishIslandManager::CheckFeedFish();
}

void ObjectFeatures::OutResources(int outCount) {
    // Counts down so that each erase leaves the lower indices valid: an outCount of 2 with four
    // names releases index 1, then 0.
    for (size_t i = std::min(size_t(outCount), OutputResourcesName.size()); i-- > 0;) ReleaseOutput(i);
    // Asked once after the whole batch, not for each output.
    FishIslandManager::CheckFeedFish();
}

// On the board, or owed to the level where it belongs. One whose kind isn't known stays.
bool ObjectFeatures::ReleaseOutput(size_t index) {
    DrawnObject& self = Drawn();
    // Copied because the name is still needed after its place in the list is erased.
    const std::string name = OutputResourcesName[index];
    const MatchObjectDefinition* kind = MatchObjectDefinition::Find(name);
    if (!kind) return false;
    OutputResourcesName.erase(OutputResourcesName.begin() + index);
    bool isLevelObject = index < OutIsLVDrawnList.size() && OutIsLVDrawnList[index];
    // The marks have to lose the same index as the names, or later marks would belong to the wrong
    // output. The bound is checked because the list of marks may be shorter.
    if (index < OutIsLVDrawnList.size()) OutIsLVDrawnList.erase(OutIsLVDrawnList.begin() + index);

    DrawnObjectManager& manager = *GameManagerAllControl::DrawnManagerCtr();
    if (manager.IsInSameScene(kind->LevelName)) {
        DrawnObject* made =
            DrawnObject::CreateAtPointBySameName(name, self.Position2D(), true, true, SwoopType::Output);
        if (made) made->MainInitialization();
        if (isLevelObject) UNBUILT("workers who finish the objects of island levels");
    } else {
        UNBUILT("the flight of what belongs to another island");
        // A kind can list several levels; the debt goes to the first.
        LootOrbManager::AddLootorb(kind->LevelName.front(), name);
    }
    manager.CheckMissionCompleteState(name);
    return true;
}

std::string ObjectFeatures::OutputHeadIconName() const {
    const MatchObjectDefinition* first = nullptr;
    for (const std::string& name : OutputResourcesName) {
        const MatchObjectDefinition* kind = MatchObjectDefinition::Find(name);
        // The strict comparison keeps the earlier name on a tie: positions 3, 1, 1 give the second
        // name.
        if (kind && (!first || kind->ChainPosition < first->ChainPosition)) first = kind;
    }
    return first ? first->PrefabName : "";
}

void ObjectFeatures::CutdownTimeSkin() {
    // Waits until the time is up. Clearing the flag below keeps a later call from ending the same
    // skin twice.
    if (!IsTimeSkin || !cutdownSkinTime || !cutdownSkinTime->Done()) return;
    IsTimeSkin = false;
    UNBUILT("skins");
}

// ---- dragon power ----

bool ObjectFeatures::ShouldCountDragonPower() const {
    // Icons are left out, so a picture of an object adds nothing to the total.
    return !Drawn().IsIcon && Drawn().Definition && Drawn().Definition->HasDragonPower();
}

void ObjectFeatures::AddDragonPower(int power) {
    TotalDragonPower += power;
    m_powerCounted = power;
}

void ObjectFeatures::ReduceDragonPower() {
    if (!m_powerCounted) return;
    // The exchange sets the share to zero, so a repeated call changes nothing: a total of 30 with
    // a share of 5 becomes 25 and stays there. Goals are told afterwards, when the new total is in
    // place.
    TotalDragonPower -= std::exchange(m_powerCounted, 0);
    GoalManager::DragonPowerChanged();
}
