/*
 * Hangs the hint on a fish, finds it there and removes it; the hint's presence is the only record
 * that a fish has one.
 */
#include "features/ocean/Component_FishFeedHint.h"

#include "game/objects/DrawnObject.h"

DESCRIBE(Component_FishFeedHint)

Component_FishFeedHint* Component_FishFeedHint::Of(const DrawnObject& fish) {
    // Inactive ones are found too, so Show doesn't hang a second hint on a fish whose first is
    // hidden.
    return fish.m_root->GetInChildren<Component_FishFeedHint>(SceneObject::WithInactive);
}
void Component_FishFeedHint::Show(DrawnObject& fish) {
    if (Of(fish)) return;
    if (SceneObject* made = HangUnder(fish.Object(), "Ui_InWorld_FishFeedHint"))
        made->SetLocalPosition(Vec3{0, fish.m_originalHeightOffsetToTop + 0.25f, -0.05f});
}
void Component_FishFeedHint::Remove(DrawnObject& fish) {
    if (Component_FishFeedHint* hint = Of(fish)) hint->Object().Destroy();
}
