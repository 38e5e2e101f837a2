/*
 * Binds a dialog to its definition at each showing and lets it close just once.
 */
#include "game/ui/dialogs/ModalDialog.h"

#include "game/ui/dialogs/Component_Ui_CloseWithExternalTap.h"

DESCRIBE(ModalDialog, OnClickSure, OnClickClose)

void ModalDialog::InitFromDefinition(ModalDialogDefinition& told) {
    definition = told.shared_from_this();
    // A persisted object is used again, so the answer of its last showing must be forgotten.
    isAnswered = false;
    if (auto* closer = Get<Component_Ui_CloseWithExternalTap>())
        closer->Event_ToCallWhenHideIsActivated = {this, [this] { OnClickClose(); }};
    Fill();
}

bool ModalDialog::Close() {
    if (std::exchange(isAnswered, true)) return false;
    Get<Component_Ui_UITransition>()->Hide();
    return true;
}
