/*
 * Shows popups and the merge counter over the board, finds objects by name, and adds effects to
 * them. Popups come from a prefab pool and go back under their template name, which is why
 * allPopList stores the name beside each one. GetDrawnPop closes the earlier popups before it
 * opens another, while the merge counter is tracked apart from them and closed on its own. The
 * searches go from a name to its definition and from there to the objects of that kind, so an
 * unknown name finds nothing.
 */
#include "game/objects/manager/DrawnObjectManager.h"

#include "engine/ui/Label.h"
#include "game/assets/PrefabDB.h"
#include "game/core/Globals.h"
#include "game/objects/core/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/progression/GameActionHandler.h"
#include "game/progression/MissionManager.h"
#include "game/ui/Tween.h"

// ---- popups ----

static constexpr float uiToWorld = 1 / 240.0f;
static constexpr const char* matchCount = "Ui_InWorld_ShowMatchCount";

// An entry alone doesn't count as open: the popup must still exist and be active.
bool DrawnObjectManager::IsAnyPopOpen() const {
    return std::any_of(allPopList.begin(), allPopList.end(), [](auto& each) { return each.second && each.second->IsActive(); });
}

SceneObject* DrawnObjectManager::Request(const std::string& templateName, Vec3 place) {
    SceneObject* made = PrefabDB::GetPrefabFromPool(templateName);
    if (!made) return nullptr;
    // Popups are laid out in interface units, 240 to one world unit, so one 480 wide covers 2 on
    // the board.
    made->SetLocalScale({uiToWorld, uiToWorld, 1});
    made->SetPosition(place);
    return made;
}

SceneObject* DrawnObjectManager::GetDrawnPop(const std::string& templateName, Vec2 point, float verticalOffset) {
    // The others are closed even if the pool then has nothing to give and null is returned.
    CloseAllPop();
    SceneObject* made = Request(templateName, {point.x, point.y + verticalOffset, 0});
    if (made) allPopList.emplace_back(templateName, made);
    return made;
}
// Places the popup over the object's middle, with the offset counted from the top edge of its
// bounds.
SceneObject* DrawnObjectManager::GetDrawnPop(const std::string& templateName, const DrawnObject& object, float verticalOffset) {
    return GetDrawnPop(templateName, Vec2{object.X(), Globals::GetBoundJustMainObject(object).max.y}, verticalOffset);
}

void DrawnObjectManager::CloseAllPop() {
    // The list is emptied before the first return, so code that runs during a return finds no
    // half-closed popups in it.
    for (auto& [name, pop] : std::exchange(allPopList, {}))
        if (pop) PrefabDB::ReturnPrefabPool(name, *pop);
}

// Only forgets the popups and the counter; nothing goes back to the pool. What should be reused
// has to be closed before this.
void DrawnObjectManager::ClearPopList() {
    allPopList.clear();
    m_ShowMatchCountComponent = nullptr;
    m_IsMatching = false;
}

// ---- the merge counter ----

void DrawnObjectManager::ShowMatchCount(DrawnObject& partner, int partners) {
    constexpr int least = 5;
    // Four partners show nothing; five show "6".
    if (partners < least) return;
    CloseMatchCount();
    SceneObject* shown = Request(matchCount, {partner.X(), Globals::GetBoundJustMainObject(partner).max.y, 0});
    if (!shown) return;
    m_ShowMatchCountComponent = shown;
    // The dragged one merges too.
    if (Label* label = shown->GetInChildren<Label>()) label->SetText(std::to_string(partners + 1));
    Tween::PunchScale(*shown, "PunchConfirmPopup", 1, 0.00025f);
}

void DrawnObjectManager::CloseMatchCount() {
    // An inactive counter isn't handed back to the pool. The pointer is dropped in both cases, so
    // a second call does nothing.
    if (m_ShowMatchCountComponent && m_ShowMatchCountComponent->IsActive()) PrefabDB::ReturnPrefabPool(matchCount, *m_ShowMatchCountComponent);
    m_ShowMatchCountComponent = nullptr;
}

// ---- questions ----

std::vector<DrawnObject*> DrawnObjectManager::GetDrawnObjectOfNameInBorad(const std::string& name, bool includeDead) const {
    std::vector<DrawnObject*> found;
    if (const MatchObjectDefinition* kind = MatchObjectDefinition::Find(name)) found = DrawnObject::ObjectsOf(kind);
    // Works on a vector of its own, so leaving out the dead doesn't change the objects registered
    // for the kind.
    if (!includeDead) std::erase_if(found, [](DrawnObject* each) { return each->Dead(); });
    return found;
}
int DrawnObjectManager::GetDrawnCount(const std::string& name, bool includeDead) const {
    return int(GetDrawnObjectOfNameInBorad(name, includeDead).size());
}
// Gives the first object of the kind or null. Dead ones aren't left out here, unlike in the list
// above.
DrawnObject* DrawnObjectManager::FindDrawn(const std::string& name) const {
    const MatchObjectDefinition* kind = MatchObjectDefinition::Find(name);
    const DrawnObject::List& found = kind ? DrawnObject::ObjectsOf(kind) : DrawnObject::List{};
    return found.empty() ? nullptr : found.front();
}

// ---- effects ----

static void AddParticles(DrawnObject& object, const char* effect) {
    // As a child of the object's root, the effect moves along with it.
    if (SceneObject* made = Globals::CreateFromPrefabAt(effect, object.Position())) made->SetParent(object.m_root);
}
void DrawnObjectManager::CreateMatchParticlesFor(DrawnObject& object) {
    AddParticles(object, object.HasCategory(CategoryID::FactoryBreak) ? "Particle/ParticleRoot_CreatFactoryBreak" : "Particle/ParticleRoot_MatchLow");
}
void DrawnObjectManager::CreatFixBuildParticlesFor(DrawnObject& object) { AddParticles(object, "Particle/ParticleRoot_FixBuild"); }

void DrawnObjectManager::ShowFlyAndEffect(DrawnObject& object, Vec3 start, bool showEffect, SwoopType swoop) {
    object.SetSwoopType(swoop);
    // Without a target cell there is no flight, and the object stays where it is. The swoop type
    // is set beforehand, so it is in place when the flight starts.
    if (object.m_targetMetaCell) object.TryJumpToSwooping(start);
    if (showEffect && !object.IsDoomed()) object.HightLightNewObj();
}

// ---- features ----

void DrawnObjectManager::CheckMissionCompleteState(const std::string& name) { MissionManager::TryAddMissionValue(name, MissionType(1), 1); }
void DrawnObjectManager::CheckActivityRole(const std::string& name, int count) { UNBUILT("characters of activities"); }
void DrawnObjectManager::CheckDrawnState(const std::string& output, int made, const std::string& input, int used) {
    UNBUILT("what activities count of merges");
}

void DrawnObjectManager::CheckLevelStartDrawnState() {
    // Registers what already stands on the board as newly gained, one action for each object that
    // isn't dead.
    for (DrawnObject* each : DrawnObject::GetAllDrawnObjects())
        if (!each->Dead()) GameActionHandler::RegisterAction(GameActionTypeID::GetNewMeitrial, each);
}
