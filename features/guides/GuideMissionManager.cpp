/*
 * Points the player at a thing on the board or a button, with an arrow and, for some targets, a
 * camera glide. One static record holds the current find: a new one first ends the last through
 * EndLast, then Begin starts its five seconds. While IsPointing holds, the screen counts as kept;
 * afterwards a check each second lets waiting panels open.
 */
#include "features/guides/GuideMissionManager.h"

#include "engine/host/Clock.h"
#include "engine/host/Frame.h"
#include "engine/input/Input.h"
#include "engine/ui/UIEvents.h"
#include "features/fog/Component_FogArea.h"
#include "features/food/FoodMakeMono.h"
#include "game/board/CameraManager.h"
#include "game/board/InputManager.h"
#include "game/core/Moments.h"
#include "game/core/Questions.h"
#include "game/goals/Goal.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/DrawnObjectManager.h"
#include "game/ui/flights/FloatingText.h"
#include "game/ui/motion/BouncingArrow.h"
#include "game/ui/panels/UIUtil.h"

static void GlideTo(const SceneObject& object) {
    Vec3 place = object.Position();
    CameraManager::Instance()->SwoopTo(place.x, place.y);
}

// Falls back on the first dead one when none lives, so an empty list gives null but a result may
// be dead.
DrawnObject* GuideMissionManager::FirstOf(const std::vector<DrawnObject*>& objects) {
    auto living = std::find_if(objects.begin(), objects.end(), [](DrawnObject* each) { return !each->Dead(); });
    return living != objects.end() ? *living : objects.empty() ? nullptr : objects.front();
}

// ---- the arrow ----

namespace {
struct Found {
    Ref<SceneObject> arrow;  // over an object
    HelpArrowTypeID button = HelpArrowTypeID::NONE;
    double until = 0;  // the game's time
    int frame = 0;     // in which it began
};
}  // namespace
static Found found;

static void EndLast() {
    if (found.arrow) found.arrow->Destroy();
    if (found.button != HelpArrowTypeID::NONE) BouncingArrow::Disable(found.button);
    found = {};
}
static void Begin() {
    constexpr double seconds = 5;
    // Begun at game time 12, it points until 17 at the latest.
    found.until = Clock::GameTime() + seconds;
    found.frame = Frame::Count();
}

static SceneObject* ArrowOver(const DrawnObject& object) {
    for (SceneObject* each : object.m_root->Children())
        if (each->Name().starts_with("TapArrow_Root")) return each;
    return nullptr;
}

void GuideMissionManager::FindDrawn(DrawnObject* object) {
    EndLast();
    if (!object) return;
    Begin();
    // Not recorded in found, so the next EndLast leaves it alone; the time set by Begin runs all
    // the same.
    if (ArrowOver(*object)) return;  // one that stays
    object->ForceAddTapArrow(true);
    found.arrow = ArrowOver(*object);
}

// On false the earlier find has already ended and no new time runs.
bool GuideMissionManager::FindButton(HelpArrowTypeID button, bool hides) {
    EndLast();
    if (!BouncingArrow::Enable(button, hides)) return false;
    found.button = button;
    Begin();
    return true;
}

// What the player asks for by a button comes at once.
static bool IsPointing() {
    if (found.until <= Clock::GameTime()) return false;
    // The release of the click that asked for it may still be seen in this frame and would fail
    // the test below.
    if (found.frame == Frame::Count()) return true;
    // An arrow that was set but is gone ends it; a blank reference, as for a button, does not.
    bool isOver = !found.arrow.IsBlank() && !found.arrow;
    return !isOver && UIEvents::TouchCount() == 0 && !(Input::WentUp() && UIEvents::IsPointerOverUI());
}

static const bool joined[]{
    Questions::KeepsScreen.Join("finding", IsPointing),
    Moments::EachSecond.Join("finding",
                             [] {
                                 if (found.until == 0 || IsPointing() || InputManager::IsDown()) return;
                                 // Zero marks the find as dealt with, so the panels are opened
                                 // once for it and not again every second.
                                 found.until = 0;
                                 UIUtil::OpenWaiting();
                             }),
    Moments::SceneLeft.Join("finding", [] { found = {}; }),
};

// ---- special things ----

// The cheapest of those that only wait for their price, or else the cheapest of all.
void GuideMissionManager::FindMist() {
    Component_FogArea* best = nullptr;
    // Pairs compare left to right and false sorts first, so (false, 500) beats (true, 100). On a
    // tie the earlier area stays.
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
    FoodMakeMono::ShowFullBoardTag(*role);
    FloatingText::CreateInfoText("", InfoTextColorID::Red_EmptySpeace, *role);
}

void GuideMissionManager::MoveCameraToRole(int roleID) {
    if (DrawnObject* role = DrawnObjectManager::Instance()->FindRole(roleID)) GlideTo(role->Object());
}
