/*
 * Opens a pop over a board object, finds it a place clear of the HUD and of the object, and closes
 * it when its reason is gone. Show takes the pop from DrawnObjectManager, fills it and only then
 * lets PlaceInView measure it. EachFrame watches the back key and the object, and passes on the
 * seconds. Closing goes through CloseAllPop, and Disabled gives the back key up again.
 */
#include "game/ui/widgets/InWorldPop.h"

#include "engine/host/Clock.h"
#include "engine/host/Screen.h"
#include "engine/input/Collider.h"
#include "engine/render/Camera.h"
#include "engine/ui/Sprite.h"
#include "game/core/Globals.h"
#include "game/core/Moments.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/DrawnObjectManager.h"
#include "game/ui/dialogs/BackKey.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/motion/ScreenFollowers.h"
#include "game/ui/motion/Tween.h"
#include "game/ui/widgets/GuiManager.h"

DESCRIBE(InWorldPop, Hide)

// What the columns of buttons at the left and the right leave of the screen's width: from where to where.
static Vec2 FreeWidth() {
    // Neither side may take more than this share, so the middle from 0.4 to 0.6 remains free
    // however wide the columns are.
    constexpr float most = 0.4f;
    Vec2 free{0, 1};
    const Hud* hud = Hud::Instance();
    const Camera* camera = hud ? GuiManager::UICamera() : nullptr;
    if (!camera) return free;
    for (const Hud::Edge& edge : hud->edges) {
        if (!edge.group || edge.away.x == 0) continue;
        for (const Sprite* each : edge.group->GetAllInChildren<Sprite>()) {
            // A sprite that is faded out takes no room.
            if (each->ShownColor().a <= 0) continue;
            const Box seen = each->WorldBounds();
            auto share = [&](Vec3 corner) { return camera->WorldToScreen(corner).x / float(Screen::Width()); };
            // The bounds of the clamp only let the free part shrink. Sprites at the left that end
            // at 0.12 and then at 0.5 give 0.12 and then 0.4.
            if (edge.away.x < 0)
                free.x = std::clamp(share(seen.max), free.x, most);
            else
                free.y = std::clamp(share(seen.min), 1 - most, free.y);
        }
    }
    return free;
}
// The rows of bars at the top and the info bar at the bottom grow with the screen's height.
static Box FreeView(float bottom) {
    constexpr float gap = 0.01f, top = 0.81f;
    const Vec2 wide = FreeWidth();
    return GuiManager::GetWorldSpaceRectOfScreenByRatio({wide.x + gap, bottom}, {wide.y - gap, top});
}

static float OverlapOf(const Box& one, const Box& other) {
    const float wide = std::min(one.max.x, other.max.x) - std::max(one.min.x, other.min.x);
    const float high = std::min(one.max.y, other.max.y) - std::max(one.min.y, other.min.y);
    // Each side is held at 0 by itself; two negative ones would otherwise multiply to an overlap
    // where the boxes are apart both ways.
    return std::max(wide, 0.0f) * std::max(high, 0.0f);
}

void InWorldPop::PlaceInView(SceneObject& pop, const DrawnObject* about, float bottom) {
    // Comes before the bounds are taken, so that they include whatever size it sets.
    if (auto* adapter = pop.Get<AdapterPopForCamera>()) adapter->Init();
    // Inactive parts too, as they may be switched on after the pop was placed.
    for (Renderable* each : pop.GetAllInChildren<Renderable>(SceneObject::WithInactive))
        each->sortingLayer = SortingLayer("Over World UI");
    // Also in front of what can be taken through other things.
    for (Collider* each : pop.GetAllInChildren<Collider>(SceneObject::WithInactive)) each->pickDepth = -2;
    const Box view = FreeView(bottom);
    Box area;
    for (Widget* each : pop.GetAllInChildren<Widget>()) area.Add(each->WorldBounds());
    // Adds to a shift what is needed to bring the area inside the view: if it sticks out by 2 at
    // the left, it moves 2 to the right.
    auto intoView = [&](Vec3 by) {
        const Vec3 low = area.min + by, high = area.max + by;
        return by + Vec3{std::max(view.min.x - low.x, 0.0f) - std::max(high.x - view.max.x, 0.0f),
                         std::max(view.min.y - low.y, 0.0f) - std::max(high.y - view.max.y, 0.0f), 0};
    };
    Vec3 by = intoView({});
    // What it is about stays in sight: without room above, it goes below or to a side.
    if (about) {
        const Box thing = Globals::GetBoundJustMainObject(*about);
        auto hides = [&](Vec3 there) { return OverlapOf({area.min + there, area.max + there}, thing); };
        const float middle = thing.Center().y - area.Center().y;
        // Tried in the order below, right, left, each pushed into the view before it is judged. A
        // place wins only by hiding at least about 0.01 less than the best so far, so a pop that
        // hides nothing stays, and equal places go to the earlier one. With overlaps of 0.5 at
        // first, 0.2 below and 0 at both sides, it goes to the right.
        for (Vec3 beside : {Vec3{0, thing.min.y - area.max.y}, Vec3{thing.max.x - area.min.x, middle},
                            Vec3{thing.min.x - area.max.x, middle}})
            if (const Vec3 there = intoView(beside); hides(there) < hides(by) - 0.01f) by = there;
    }
    pop.SetPosition(pop.Position() + by);
}

void InWorldPop::Show(const std::string& templateName, DrawnObject& object, float height) {
    DrawnObjectManager& manager = *DrawnObjectManager::Instance();
    if (manager.IsAnyPopOpen()) return;
    SceneObject* made = manager.GetDrawnPop(templateName, object, height);
    InWorldPop* pop = made ? made->Get<InWorldPop>() : nullptr;
    if (!pop) return;
    made->SetActive(true);
    pop->about = object;
    // Differs from the current second, so EachSecond also runs in the first frame.
    pop->shownSecond = -1;
    // The contents decide the bounds, so filling has to come before PlaceInView.
    pop->Fill();
    BackKey::Enter(*made);
    PlaceInView(*made, &object);
    Tween::PunchScale(*made, "PunchConfirmPopup", 1, 0.00025f);
}

// After a celebration the HUD and the view may be others.
static const bool givesWay =
    Moments::RiseShown.Join("pops", [](int, int) { DrawnObjectManager::Instance()->CloseAllPop(); });

// Closes through the manager whatever pop is open, which is this one as long as Show admits no
// second.
void InWorldPop::Hide() { DrawnObjectManager::Instance()->CloseAllPop(); }
// Pairs with BackKey::Enter in Show, also when the manager closes the pop without Hide.
void InWorldPop::Disabled() { BackKey::Leave(Object()); }

void InWorldPop::EachFrame() {
    if (BackKey::IsFor(Object())) return Hide();
    // Returns before EachSecond, so that a derived pop isn't asked to update for an object that is
    // gone.
    if (!about || about->IsDoomed()) return Hide();
    // Going from 7.9 to 8.0 calls it once; a long frame that skips several seconds also gives a
    // single call.
    if (int second = int(Clock::GameTime()); std::exchange(shownSecond, second) != second) EachSecond();
}
