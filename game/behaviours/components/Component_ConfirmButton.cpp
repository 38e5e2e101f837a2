/*
 * Passes a tap on to the object the button stands for, if there is one, then destroys the button.
 */
#include "game/behaviours/components/Component_ConfirmButton.h"

#include "game/objects/core/DrawnObject.h"

DESCRIBE(Component_ConfirmButton, OnClick)

void Component_ConfirmButton::OnClick() {
    if (forObject) forObject->ConfirmedTap();
    Object().Destroy();
}
