/*
 * Brings a target into view, either by a glide that starts a frame later or by centring it. Each
 * request first stops a jump that is still waiting, so the last one wins.
 */
#include "game/ui/widgets/JumpScrollView.h"

#include "engine/ui/ScrollView.h"
#include "engine/ui/UIPanel.h"

DESCRIBE(JumpScrollView)

void JumpScrollView::JumpToTarget(SceneObject& target) {
    jump.Stop();
    jump = Run(Jump(target));
}
void JumpScrollView::CenterJump(SceneObject& target) {
    jump.Stop();
    Get<ScrollView>()->CenterOn(target);
}
bool JumpScrollView::IsMoving() const { return Get<ScrollView>()->IsMoving(); }

// What was filled just now has its place after the next layout.
Routine JumpScrollView::Jump(Ref<SceneObject> target) {
    co_await NextFrame();
    // The target may be gone after the frame waited.
    if (!target) co_return;
    ScrollView* view = Get<ScrollView>();
    Box area = Widget::AreaBelow(*target, Object()), window = view->Panel()->Window();
    if (area.IsEmpty()) area.Add(Between(*target, &Object()).place);
    Vec2 to = Object().LocalPosition().Flat();
    // A window starting at x 0 and a target at x 300 move the object 300 to the left; vertically
    // the tops are matched.
    if (view->movement == ScrollMovement::Horizontal)
        to.x += window.min.x - area.min.x;
    else
        to.y += window.max.y - area.max.y;
    view->SpringTo(to);
}
