/*
 * Fills the settings list and answers its buttons, either by opening another dialog or by asking
 * first and then acting. Open, Ask and Tell build the popups and stack them on the list; Say
 * fetches the text for a term. What a question leads to runs in the callback of its green or red
 * button, and a result is told in a further popup.
 */
#include "features/account/settings/Modal_Settings.h"

#include "engine/ui/Label.h"
#include "features/account/settings/Setting.h"
#include "features/guides/TomeTip.h"
#include "game/assets/AudioManager.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/core/VersionCtrl.h"
#include "game/save/storage/TvSaveLoad.h"
#include "game/sdk/QCommonAPI.h"
#include "game/sdk/TvNotifications.h"
#include "game/sdk/pay/Payment.h"
#include "game/sdk/toolkit/USDKUtils.h"
#include "game/text/LanguageManager.h"
#include "game/text/Modal_LanguageSelector.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/GenericDialogs.h"

DESCRIBE(Modal_Settings, m_languageButtonLabel, m_versionLabel, m_userID, dataToggleContainer,
         notificationsToggleContainer, m_RestorePurchaseContainer, Event_ResetTutorialTapped, Event_DataButtonPressed,
         Event_RestorePurchasesButtonPressed, Event_EmailDeveloperTapped, Event_NoPurchaseModeToggled,
         Event_BatterySettingsTapped, Event_LanguageTapped)

static std::string Say(std::string_view term) { return ScriptLocalization::Get(term); }
static void Open(const std::string& dialog) {
    PopupManager::Show(
        ModalDialogDefinition::Create(dialog)->SetExternalTapClose(false)->SetBackKeyClose(true)->SetShowOrder(false),
        PopupAdditionMode::STACK);
}
// The green button runs yes, while the red one does nothing unless options.red is given. Which of
// the two carries the action differs between the callers, so check both when changing one.
static void Ask(std::string title, std::string text, std::string green, std::string red, Callback<> yes,
                ModalGeneric2ButtonDefinition::Options options = {}) {
    PopupManager::Show(ModalGeneric2ButtonDefinition::Simple2Button(std::move(title), std::move(text), std::move(green),
                                                                    std::move(red), std::move(yes), std::move(options))
                           ->SetShowOrder(false),
                       PopupAdditionMode::STACK);
}
static void Tell(std::string title, std::string text) {
    PopupManager::Show(
        ModalGeneric1ButtonDefinition::Simple1Button(std::move(title), std::move(text))->SetShowOrder(false),
        PopupAdditionMode::STACK);
}

// The leading :: is needed here and in the handlers below: inside the class, plain Open would find
// this member, which takes no dialog name.
void Modal_Settings::Open() { ::Open("ModalSettings"); }

void Modal_Settings::Fill() {
    // Where reminders are a feature of the build or device, their switch takes the place of the
    // one for statistics.
    bool reminds = TvNotifications::isFeatureEnabled();
    dataToggleContainer->SetActive(!reminds);
    notificationsToggleContainer->SetActive(reminds);
    m_RestorePurchaseContainer->SetActive(!VersionCtrl::isGPPack);
    m_languageButtonLabel->SetText(LanguageManager::GetCurrentLanguageName());
    m_versionLabel->SetText(ScriptLocalization::Format("Settings/Version", VersionCtrl::Version));
    m_userID->SetText(
        ScriptLocalization::Format("Settings/UserID", QCommonAPI::ConvertToDisplayUID(USDKUtils::UUser::UID())));
}

void Modal_Settings::Event_LanguageTapped() { ::Open("ModalLanguageChooser"); }
void Modal_Settings::Event_BatterySettingsTapped() { ::Open("ModalBattery"); }
void Modal_Settings::Event_NoPurchaseModeToggled() { ::Open("ModalChildMode"); }

// ---- hints begin anew ----

static void ResetTutorial_Confirmed() {
    // Written directly and not through Setting::Turn, which would do nothing if hints were already
    // on. The reset must also clear progress and saved data in that case, and it has its own
    // report and sound.
    Game::TutorialOn = true;
    TomeTip::ResetAllProgress();
    TvSaveLoad::ClearTutorialData();
    Setting::Save();
    Tell(Say("Script/SuccessExclamation"), Say("Script/Dialog_ResetTutorialSuccess_Body"));
    Setting::Report("ResetTutorial", true);
    AudioManager::Instance()->PlayByClipName("SFX_OtherSettingTriggered");
}
void Modal_Settings::Event_ResetTutorialTapped() {
    // Green is Cancel here and has an empty callback; the reset hangs on red.
    Ask(Say("Script/Button_ResetTutorialQuestion"), Say("Script/Dialog_ResetTutorial_Body"),
        Say("Script/Button_Cancel"), Say("Script/Button_ResetTutorial"), {}, {.red = ResetTutorial_Confirmed});
}

// ---- what statistics may know ----

static void SetMetrics(bool on) {
    const Setting& metrics = Setting::Of(SettingID::Metrics);
    // Choosing "keep" ends here without a popup. A real change goes through Turn, which also
    // reports, sounds and saves.
    if (metrics.isOn() == on) return;
    metrics.Turn(on);
    // Turning on gives the terms "Script/Setting_Data_NowOn_Part1" and
    // "Script/Setting_Data_NowOn_Part2", shown as two lines.
    std::string part = on ? "Script/Setting_Data_NowOn_Part" : "Script/Setting_Data_NowOff_Part";
    Tell(Say("Script/Setting_Changed"), Say(part + "1") + "\n" + Say(part + "2"));
}
void Modal_Settings::Event_DataButtonPressed() {
    // Read for the wording alone. Green means on and red means off whatever the state is: when on,
    // they read KeepOn and TurnOff; when off, TurnOn and KeepOff. SetMetrics compares again when a
    // button is pressed.
    bool isOn = Setting::Of(SettingID::Metrics).isOn();
    Ask(Say("Script/Label_Metrics"),
        Say("Script/Setting_DataBody") + "\n" + Say("Script/Setting_YourCurrent") + " " +
            Say(isOn ? "Script/OnCaps" : "Script/OffCaps"),
        Say(isOn ? "Script/KeepOn" : "Script/TurnOn"), Say(isOn ? "Script/TurnOff" : "Script/KeepOff"),
        [] { SetMetrics(true); }, {.red = [] { SetMetrics(false); }, .obscure = false});
}

// ---- purchases and letters ----

void Modal_Settings::Event_RestorePurchasesButtonPressed() {
    Ask(Say("Script/Dialog_RestorePurchases_Header"), Say("Script/Dialog_RestorePurchases_Body"),
        Say("Script/Dialog_RestorePurchases_ConfirmButton"), Say("Script/Button_Cancel"), [] {
            // The result arrives in a callback of its own, so the second popup waits for the
            // payment service. Nothing here captures the settings dialog, which may be closed by
            // then.
            Payment::RestorePurchases([](bool restored) {
                // The prefix picks both texts, so each outcome needs a Header and a Body term.
                std::string term =
                    restored ? "Script/Dialog_PurchasesRestored_" : "Script/Dialog_PurchasesRestoreFailed_";
                Tell(Say(term + "Header"), Say(term + "Body"));
            });
        });
}

void Modal_Settings::Event_EmailDeveloperTapped() {
    Ask(Say("Script/Dialog_EmailTheDev_Title"), Say("Script/Dialog_EmailTheDev_Body"), Say("Script/Button_EmailDev"),
        Say("Script/Button_NoThanks"), [] { Globals::SendFeedbackEmail_General("About Kessary!"); });
}
