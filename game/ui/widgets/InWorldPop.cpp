#include "game/ui/widgets/InWorldPop.h"

#include "engine/host/Clock.h"
#include "engine/host/Screen.h"
#include "engine/ui/Widget.h"
#include "game/core/Globals.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/DrawnObjectManager.h"
#include "game/ui/dialogs/BackKey.h"
#include "game/ui/motion/ScreenFollowers.h"
#include "game/ui/motion/Tween.h"
#include "game/ui/widgets/GuiManager.h"

DESCRIBE(InWorldPop, Hide)

void InWorldPop::PlaceInView(SceneObject& pop, const DrawnObject* about, float bottom) {
    if (auto* adapter = pop.Get<AdapterPopForCamera>()) adapter->Init();
    for (Renderable* each : pop.GetAllInChildren<Renderable>(SceneObject::WithInactive))
        each->sortingLayer = SortingLayer("Over World UI");
    // Two rows of bars lie at the top, buttons at the left, the info bar at the bottom; all grow with the height.
    float buttons = 0.125f * float(Screen::Height()) / float(Screen::Width());
    Box view = GuiManager::GetWorldSpaceRectOfScreenByRatio({buttons, bottom}, {0.98f, 0.81f});
    Box area;
    for (Widget* each : pop.GetAllInChildren<Widget>()) area.Add(each->WorldBounds());
    Vec3 by{std::max(view.min.x - area.min.x, 0.0f) - std::max(area.max.x - view.max.x, 0.0f),
            std::max(view.min.y - area.min.y, 0.0f) - std::max(area.max.y - view.max.y, 0.0f), 0};
    // What it is about stays in sight: without room above it hangs below.
    if (about && by.y < 0) {
        float below = Globals::GetBoundJustMainObject(*about).min.y - area.max.y;
        if (area.min.y + below >= view.min.y) by.y = below;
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
    pop->shownSecond = -1;
    pop->Fill();
    BackKey::Enter(*made);
    PlaceInView(*made, &object);
    Tween::PunchScale(*made, "PunchConfirmPopup", 1, 0.00025f);
}

void InWorldPop::Hide() { DrawnObjectManager::Instance()->CloseAllPop(); }
void InWorldPop::Disabled() { BackKey::Leave(Object()); }

void InWorldPop::EachFrame() {
    if (BackKey::IsFor(Object())) return Hide();
    if (!about || about->IsDoomed()) return Hide();
    if (int second = int(Clock::GameTime()); std::exchange(shownSecond, second) != second) EachSecond();
}
