/*
 * Hangs tap arrows on board objects that help to open a fog, without blocking the player. Entering
 * a level, a merge or a give-out runs CheckSoftGuide, which goes through CheckFirstMist to
 * GuideUnlockMist; that picks a target and sets the flags that GuideUnlockMistUI reads.
 * EndUnlockMist takes this state back once a Winnower or Food object is activated or the scene is
 * left, so that a later check can start the hint again.
 */
#include "features/guides/GuideSoftManager.h"

#include "features/fog/Component_FogArea.h"
#include "features/food/FoodManager.h"
#include "features/guides/GuideManager.h"
#include "features/guides/GuideMissionManager.h"
#include "game/board/CameraManager.h"
#include "game/core/Game.h"
#include "game/core/GameActionHandler.h"
#include "game/core/Globals.h"
#include "game/core/Moments.h"
#include "game/goals/GoalManager.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/DrawnObjectManager.h"

// What gives Winnowers, the nearest way first.
static DrawnObject* FindGiver(bool withRoles) {
    for (CategoryID category : {CategoryID::Winnower, CategoryID::Food, CategoryID::RoleEnd})
        if (withRoles || category != CategoryID::RoleEnd)
            if (DrawnObject* found = GuideMissionManager::FirstOf(DrawnObject::ObjectsOf(category))) return found;
    return nullptr;
}
static DrawnObject* FindCook() {
    // The first order that hasn't been started and can be cooked decides. FindRole is given
    // roleIndex + 1, so roleIndex 0 asks for role 1.
    for (const FoodDataVO& order : FoodManager::recordFoodData)
        if (!order.isStartMakeing && order.CanMakeFood())
            return DrawnObjectManager::Instance()->FindRole(order.roleIndex + 1);
    return nullptr;
}

void GuideSoftManager::GuideUnlockMist() {
    // While the flag is set a further check changes nothing, so the arrow stays on its first
    // target until EndUnlockMist.
    if (isGuidMisting || GuideManager::isGuiding()) return;
    DrawnObject* target = FindGiver(false);
    if (!target) target = FindCook();
    if (!target) return;
    isGuidMisting = true;
    isGuideMistByRole = target->HasCategory(CategoryID::RoleEnd);
    guideRoleDrawn = *target;
    target->ForceAddTapArrow(false);
}

void GuideSoftManager::ClickFogGuide() {
    if (GuideManager::isGuiding()) return;
    DrawnObject* target = FindGiver(true);
    if (!target) return;
    // Leaves isGuidMisting and guideRoleDrawn as they are: a tap on the fog neither starts nor
    // replaces the lasting hint.
    target->ForceAddTapArrow(true);
    CameraManager::Instance()->SwoopTo(target->X(), target->Y());
}

void GuideSoftManager::GuideUnlockMistUI(SceneObject& parent, Vec3 localPosition) {
    if (!isGuidMisting || !isGuideMistByRole) return;
    if (!guideUIArrow) guideUIArrow = Globals::CreateFromPrefab("Arrow_Orange_Bouncing");
    if (!guideUIArrow) return;
    guideUIArrow->SetParent(&parent, false);
    guideUIArrow->SetLocalPosition(localPosition);
    guideUIArrow->SetLocalScale(1);
}

void GuideSoftManager::EndUnlockMist() {
    isGuidMisting = false;
    if (guideRoleDrawn) guideRoleDrawn->TryRemoveTapArrow();
    guideRoleDrawn = nullptr;
    // Without a panel arrow isGuideMistByRole may stay true. That has no effect, since
    // GuideUnlockMistUI tests isGuidMisting first and GuideUnlockMist sets the flag anew.
    if (!guideUIArrow) return;
    isGuideMistByRole = false;
    guideUIArrow->SetActive(false);
    guideUIArrow->Destroy();
    guideUIArrow = nullptr;
}

static void PointAtAll(CategoryID category) {
    for (DrawnObject* each : DrawnObject::ObjectsOf(category)) each->ForceAddTapArrow(false);
}

static bool CanUnlockFirstMist() {
    const GoalManager::Goals goals = GoalManager::FogGoals();
    return std::any_of(goals.begin(), goals.end(), [](const auto& goal) {
        bool isFirst = goal->FogGroup == FogGroupID::D || goal->FogGroup == FogGroupID::E;
        return goal->GoalType == GameActionTypeID::Winnower && isFirst && Component_FogArea::Of(goal->FogGroup) &&
               goal->IsUnlockLimit();
    });
}

// Asked for fog and gifts alike, so gifts too get arrows only while HasGuideMist() holds.
static bool MayHint() { return !GuideManager::isGuiding() && Game::InAHomeArea() && Component_FogArea::HasGuideMist(); }
void GuideSoftManager::CheckFirstMist() {
    if (MayHint() && CanUnlockFirstMist()) GuideUnlockMist();
}
void GuideSoftManager::CheckSoftGuide() {
    CheckFirstMist();
    if (MayHint()) PointAtAll(CategoryID::Gift);
}

void GuideSoftManager::CheckGuideSoftExcavate() {
    if (!GuideManager::isGuiding()) PointAtAll(CategoryID::GuideExcavate);
}

// The player has used what it may point at.
static void EndWhenUsed(GameActionTypeID action, DrawnObject* object) {
    if (action != GameActionTypeID::Activate) return;
    // Activating an object that is merely a RoleEnd doesn't end the hint, which can then go on in
    // the panel.
    if (object->HasCategory(CategoryID::Winnower) || object->HasCategory(CategoryID::Food))
        GuideSoftManager::EndUnlockMist();
}
static const bool hearsActions = (GameActionHandler::OnAction.Add(nullptr, EndWhenUsed), true);

// What it pointed at has gone with its island, and the hint may begin anew.
static const bool joined[]{
    // Has to clear isGuidMisting before the next island is checked; with the flag still set
    // GuideUnlockMist would return at once.
    Moments::SceneLeft.Join("soft guides", GuideSoftManager::EndUnlockMist),
    Moments::LevelEntered.Join(LevelTurn::SoftGuides, "soft guides",
                               [](Level&) { GuideSoftManager::CheckSoftGuide(); }),
    // What came of it may be a parcel, or what the fog takes.
    Moments::Merged.Join("soft guides", [](const Merge&, DrawnObject&) { GuideSoftManager::CheckSoftGuide(); }),
    Moments::GaveOut.Join("soft guides", [](DrawnObject&) { GuideSoftManager::CheckSoftGuide(); }),
    Moments::LevelEntered.Join(LevelTurn::SoftExcavation, "soft guides",
                               [](Level&) { GuideSoftManager::CheckGuideSoftExcavate(); }),
};
