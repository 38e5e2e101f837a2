/*
 * Counts the active buttons about twice a second and lays the row out again when that number
 * changed, and at the first check.
 */
#include "game/ui/hud/TopRightCtrl.h"

#include "engine/host/Clock.h"

DESCRIBE(TopRightCtrl)

void TopRightCtrl::EachFrame() {
    if ((untilCheck -= Clock::FrameTime()) > 0) return;
    untilCheck = 0.5f;
    const auto& buttons = Object().Children();
    int count =
        int(std::count_if(buttons.begin(), buttons.end(), [](SceneObject* each) { return each->IsActiveInTree(); }));
    if (std::exchange(preCount, count) != count) Get<RowLayout>()->RepositionLater();
}
