/*
 * Closing calls the event first, while the dialog has not yet been hidden, then hides it through
 * its transition, or deactivates the object when it has none.
 */
#include "game/ui/Component_Ui_CloseWithExternalTap.h"

#include "engine/scene/SceneObject.h"
#include "game/ui/Component_Ui_UITransition.h"

DESCRIBE(Component_Ui_CloseWithExternalTap)

void Component_Ui_CloseWithExternalTap::Hide() {
    Event_ToCallWhenHideIsActivated();
    if (auto* transition = Get<Component_Ui_UITransition>())
        transition->Hide();
    else
        Object().SetActive(false);
}
