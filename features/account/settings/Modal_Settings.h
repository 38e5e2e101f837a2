// All settings in one list, with the dialogs that some of them open. Its switches are rows of Setting.h.
#pragma once

#include "game/ui/dialogs/ModalDialog.h"

class Label;

class Modal_Settings : public ModalDialog {
    DESCRIBED(Modal_Settings, ModalDialog)
public:
    static void Open();

    Ref<Label> m_languageButtonLabel, m_versionLabel, m_userID;
    // One of these two shows, and where something was bought can be restored.
    Ref<SceneObject> dataToggleContainer, notificationsToggleContainer, m_RestorePurchaseContainer;

    void Event_ResetTutorialTapped();
    void Event_DataButtonPressed();
    void Event_RestorePurchasesButtonPressed();
    void Event_EmailDeveloperTapped();
    void Event_NoPurchaseModeToggled();
    void Event_BatterySettingsTapped();
    void Event_LanguageTapped();

protected:
    void Fill() override;
};
