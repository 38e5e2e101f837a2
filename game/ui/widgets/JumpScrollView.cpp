#include "game/ui/widgets/JumpScrollView.h"

#include "engine/ui/ScrollView.h"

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
    if (!target) co_return;
    ScrollView* view = Get<ScrollView>();
    Vec3 place = Between(*target, &Object()).place;
    Widget* widget = target->Get<Widget>();
    float above = widget ? widget->Area().max.y : 0;
    Vec2 to = m_InitPosition.Flat();
    if (view->movement == ScrollMovement::Horizontal)
        to.x -= place.x;
    else
        to.y -= place.y + above;
    view->SpringTo(to);
}
