/*
 * Shows whether the no-purchase mode is on, and changes it once a four-digit code has been typed.
 * The entry dialog gives way to the toggle dialog, which writes the code in words and compares the
 * typed digits with it. Both directions ask for the code, and the change is then reported and
 * saved.
 */
#include "features/account/settings/NoPurchaseMode.h"

#include "engine/ui/InputField.h"
#include "features/account/settings/Setting.h"
#include "features/shops/purchases/BoughtGems.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/GenericDialogs.h"

DESCRIBE(Modal_NoPurchaseModeEntry, m_currentSettingLabel, m_toggleButtonText, TogglePressed)
DESCRIBE(Modal_NoPurchaseModeToggle, m_headerLabel, m_bodyLabel, m_codeLabel, m_input, TryEnterValidCode)

// ---- how it is now ----

void Modal_NoPurchaseModeEntry::Fill() {
    bool isOn = Game::NoPurchaseModeOn;
    std::string state = ScriptLocalization::Get(isOn ? "Script/On" : "Script/Off");
    m_currentSettingLabel->SetText(
        ScriptLocalization::Format("Script/NoPurchaseMode_CurrentSetting", "- " + state + " -"));
    m_toggleButtonText->SetTerm(isOn ? "Script/Button_Disable" : "Script/Button_Enable");
}
void Modal_NoPurchaseModeEntry::TogglePressed() {
    PopupManager::Show("ModalChildModeToggle", PopupAdditionMode::REPLACE);
}

// ---- the code ----

void Modal_NoPurchaseModeToggle::Fill() {
    // If purchases are possible now, this dialog is about to switch them off; TryEnterValidCode
    // decides the direction in the same way.
    bool enables = Game::CanMakePurchase();
    m_headerLabel->SetTerm(enables ? "Script/NoPurchaseMode_Enable" : "Script/NoPurchaseMode_Disable");
    m_bodyLabel->SetTerm(enables ? "Script/Dialog_NoPurchaseMode_Directions_Enable"
                                 : "Script/Dialog_NoPurchaseMode_Directions_Disable");
    MakeCode();
}

void Modal_NoPurchaseModeToggle::MakeCode() {
    std::string words;
    // Emptied first, since a wrong try calls this again and digits are appended. Digits 4, 0, 7, 2
    // make the code "4072" and a label with the four number words; as text, the code keeps a
    // leading zero.
    m_code.clear();
    for (int i = 0; i < 4; ++i) {
        std::string digit = std::to_string(Globals::RandomInt(0, 9));
        m_code += digit;
        words += (words.empty() ? "" : " ") + ScriptLocalization::Get("Script/Number_" + digit);
    }
    m_codeLabel->SetText(words);
}

void Modal_NoPurchaseModeToggle::TryEnterValidCode() {
    std::string typed = m_input->Value();
    // "4 0 7 2" is as good as "4072".
    std::erase(typed, ' ');
    if (typed != m_code) {
        // A wrong try makes a new code, so the old one can't be tried again.
        MakeCode();
        m_input->SetValue("");
        return m_bodyLabel->SetTerm("Script/NoPurchaseMode_IncorrectCode");
    }
    // Kept in a local because the next line changes the mode, and the texts, report and sound
    // below need the direction.
    bool enables = Game::CanMakePurchase();
    Game::NoPurchaseModeOn = enables;
    Component_Ui_PremiumPurchaseButton::UpdateStatusForCurrentNoPurchaseMode();
    std::string term = enables ? "Script/Dialog_EnableNoPurchaseMode_" : "Script/Dialog_DisableNoPurchaseMode_";
    PopupManager::Show(ModalGeneric1ButtonDefinition::Simple1Button(ScriptLocalization::Get(term + "Title"),
                                                                    ScriptLocalization::Get(term + "Body")),
                       PopupAdditionMode::REPLACE);
    Setting::Report("Child Mode", enables);
    // The sound follows purchases, not the mode: switching the mode on plays the "off" sound.
    // Setting::Turn would play it the other way round.
    Setting::PlayToggleSound(!enables);
    Setting::Save();
}
