#include "features/guides/GuideMissionManager.h"

#include "features/fog/Component_FogArea.h"
#include "game/board/CameraManager.h"
#include "game/goals/Goal.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/DrawnObjectManager.h"
#include "game/ui/flights/FloatingText.h"

static void GlideTo(const SceneObject& object) {
    Vec3 place = object.Position();
    CameraManager::Instance()->SwoopTo(place.x, place.y);
}

DrawnObject* GuideMissionManager::FirstOf(const std::vector<DrawnObject*>& objects) {
    auto living = std::find_if(objects.begin(), objects.end(), [](DrawnObject* each) { return !each->Dead(); });
    return living != objects.end() ? *living : objects.empty() ? nullptr : objects.front();
}

void GuideMissionManager::FindDrawn(DrawnObject* object) {
    if (object) object->ForceAddTapArrow(true);
}

// The cheapest of those that only wait for their price, or else the cheapest of all.
void GuideMissionManager::FindMist() {
    Component_FogArea* best = nullptr;
    auto rank = [](Component_FogArea& area) {
        return std::pair(!area.FogGoal()->IsUnlockLimit(), area.FogGoal()->TimesToComplete);
    };
    for (Component_FogArea* each : Component_FogArea::All())
        if (each->IsShown() && each->FogGoal() && (!best || rank(*each) < rank(*best))) best = each;
    if (!best) return;
    GlideTo(best->Object());
    FindDrawn(best->Get<DrawnObject>());
}

void GuideMissionManager::FindRole(int roleID) {
    DrawnObject* role = DrawnObjectManager::Instance()->FindRole(roleID);
    if (!role) return;
    GlideTo(role->Object());
    UNBUILT("DrawnObject.ShowFullBoardTag: the character's sign of a dish turns red");
    FloatingText::CreateInfoText("", InfoTextColorID::Red_EmptySpeace, *role, true);
}

void GuideMissionManager::MoveCameraToRole(int roleID) {
    if (DrawnObject* role = DrawnObjectManager::Instance()->FindRole(roleID)) GlideTo(role->Object());
}
