/*
 * Shows and hides by switching the object's active state. The short forms pass default flags on to
 * Show(bool) and HideWithParamsEx, which ignore them. IsShowing reads the active state itself, so
 * there is no second flag to keep in step.
 */
#include "game/ui/Component_Ui_UITransition.h"

#include "engine/host/Log.h"
#include "engine/scene/SceneObject.h"

DESCRIBE(Component_Ui_UITransition)

void Component_Ui_UITransition::Show() { Show(true); }
void Component_Ui_UITransition::Show(bool) {
    UNBUILT("the fading of dialogs");
    Object().SetActive(true);
}
void Component_Ui_UITransition::Hide() { HideWithParamsEx(true, false); }
void Component_Ui_UITransition::HideWithParamsEx(bool, bool) { Object().SetActive(false); }
void Component_Ui_UITransition::HideImmediate() { HideWithParamsEx(false, true); }
bool Component_Ui_UITransition::IsShowing() const { return Object().IsActive(); }
