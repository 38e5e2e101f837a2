/*
 * Answers a press by stacking a dialog: its first text is the constant k_TWITTER, the body and the
 * button's caption are looked up in the current language.
 */
#include "features/account/settings/Twitter_Button.h"

#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/GenericDialogs.h"

DESCRIBE(Twitter_Button, ButtonContainerObj, Event_Pressed)

void Twitter_Button::Event_Pressed() {
    PopupManager::Show(
        ModalGeneric2ButtonDefinition::Simple2Button(k_TWITTER, ScriptLocalization::Get("Script/Twitter_Dialog_Body"),
                                                     ScriptLocalization::Get("Script/Twitter_Dialog_Button"), true, {}),
        PopupAdditionMode::STACK);
}
