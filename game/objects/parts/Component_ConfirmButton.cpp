/*
 * Passes a click on to forObject and then destroys its own object; when the close component hides
 * it instead, the object goes without confirming anything.
 */
#include "game/objects/parts/Component_ConfirmButton.h"

#include "game/objects/DrawnObject.h"
#include "game/ui/dialogs/Component_Ui_CloseWithExternalTap.h"

DESCRIBE(Component_ConfirmButton, Clicked)

void Component_ConfirmButton::Created() {
    if (auto* close = Get<Component_Ui_CloseWithExternalTap>())
        close->Event_ToCallWhenHideIsActivated = Callback<>(this, [this] { Object().Destroy(); });
}

void Component_ConfirmButton::Clicked() {
    if (forObject) forObject->ConfirmedTap();
    Object().Destroy();
}
