#include "game/objects/manager/ObjectFeatures.h"

#include "game/board/Cell.h"
#include "game/core/Game.h"
#include "game/objects/core/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/progression/GoalManager.h"

DEFINE_DUTY(ObjectFeatures)

namespace {

struct ReadyHook {
    ObjectFeatures::Rank rank;
    const char* name;
    std::function<void(DrawnObject&)> hook;
};
// In the order of the ranks; features join before the game starts.
std::vector<ReadyHook>& ReadyHooks() {
    static std::vector<ReadyHook> hooks;
    return hooks;
}

}  // namespace

bool ObjectFeatures::AddReadyHook(Rank rank, const char* name, std::function<void(DrawnObject&)> hook) {
    auto& hooks = ReadyHooks();
    auto place = std::upper_bound(hooks.begin(), hooks.end(), rank, [](Rank rank, const ReadyHook& each) { return rank < each.rank; });
    hooks.insert(place, {rank, name, std::move(hook)});
    return true;
}

void ObjectFeatures::RunReadyHooks() {
    Ref<DrawnObject> self = Drawn();
    for (const ReadyHook& each : ReadyHooks()) {
        if (!self || self->IsDoomed()) return;
        Guard(each.name, [&] { each.hook(*self); });
    }
}

static const bool swoopEffect =
    ObjectFeatures::AddReadyHook(ObjectFeatures::Rank::AddSwoopEffect, "swoop effect", [](DrawnObject& object) { object.AddSwoopEffect(); });

// ---- buildings ----

void ObjectFeatures::ResourcesBuildDone() {
    isBuildResourcesCD = false;
    buildOutResourcesCD = TimeStamp(-1);
}

bool ObjectFeatures::TryGiveToBuilding() {
    const MetaCell& target = Drawn().m_targetMetaCell;
    const Cell* anchor = target ? target.Anchor() : nullptr;
    DrawnObject* building = anchor ? anchor->m_occupant.Get() : nullptr;
    if (!building || building == &Drawn()) return false;
    bool takes = building->HasCategory(CategoryID::CompoundFour) || building->HasCategory(CategoryID::CompleteBuild) ||
                 !building->Definition->BulidInfoSaveID.empty();
    if (takes) UNBUILT("pieces, experience and super workers given to buildings");
    return false;
}

void ObjectFeatures::SetResourcesCarData(DrawnObject& replacement) {
    const DrawnObject& self = Drawn();
    if (!self.HasCategory(CategoryID::ResourcesCar) && !self.HasCategory(CategoryID::ResourcesFixCar)) return;
    replacement.resourcesCarExcavateRound = resourcesCarExcavateRound;
    replacement.resourcesCarStar = resourcesCarStar;
    if (self.HasCategory(CategoryID::ResourcesCar)) UNBUILT("rounds and stars of resource cars");
}

void ObjectFeatures::OutResources(int outCount) { UNBUILT("outputs held by objects"); }

void ObjectFeatures::CutdownTimeSkin() {
    if (!IsTimeSkin || !cutdownSkinTime || !cutdownSkinTime->Done()) return;
    IsTimeSkin = false;
    UNBUILT("skins");
}

// ---- dragon power ----

bool ObjectFeatures::ShouldCountDragonPower() const { return !Drawn().IsIcon && Drawn().Definition && Drawn().Definition->HasDragonPower(); }

void ObjectFeatures::AddDragonPower(int power) {
    TotalDragonPower += power;
    m_powerCounted = power;
}

void ObjectFeatures::ReduceDragonPower() {
    if (!m_powerCounted) return;
    TotalDragonPower -= std::exchange(m_powerCounted, 0);
    GoalManager::DragonPowerChanged();
}
