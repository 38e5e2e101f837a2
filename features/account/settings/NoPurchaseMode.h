// Purchases can be switched off, and on again only by somebody who can read: the code is written in words.
#pragma once

#include "game/ui/dialogs/ModalDialog.h"

class InputField;
class Label;

class Modal_NoPurchaseModeEntry : public ModalDialog {
    DESCRIBED(Modal_NoPurchaseModeEntry, ModalDialog)
public:
    Ref<Label> m_currentSettingLabel, m_toggleButtonText;

    void TogglePressed();

protected:
    void Fill() override;
};

class Modal_NoPurchaseModeToggle : public ModalDialog {
    DESCRIBED(Modal_NoPurchaseModeToggle, ModalDialog)
public:
    Ref<Label> m_headerLabel, m_bodyLabel, m_codeLabel;
    Ref<InputField> m_input;

    void TryEnterValidCode();
    const std::string& Code() const { return m_code; }

protected:
    void Fill() override;

private:
    void MakeCode();

    std::string m_code = "-1";
};
