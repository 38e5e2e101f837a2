/*
 * Opens rare dialogs through PopupManager, queued or stacked, and switches two plain panels on and
 * off through their scene objects. The hype teaser keeps its count of showings in the settings and
 * fills its texts by language. AgeTips leaves with a tween, and a flag holds off further closing
 * until that has ended.
 */
#include "game/ui/dialogs/RareDialogs.h"

#include "game/core/Game.h"
#include "game/core/framework/TvServices.h"
#include "game/save/storage/PersistencyService.h"
#include "game/sdk/QCommonAPI.h"
#include "game/text/HypeConstants.h"
#include "game/text/LanguageManager.h"
#include "game/ui/dialogs/GenericDialogs.h"
#include "game/ui/widgets/Rows.h"

DESCRIBE(Modal_Hype)
DESCRIBE(Component_Ui_ModalRateApp, Event_Button_Yes, Event_Button_No, Event_Button_RemindMe)
DESCRIBE(Component_Ui_VideoFailed)
DESCRIBE(AgeTips, tweenInfo, OnShow, OnHide)
DESCRIBE(IOSActivityPanel, OnClickClose)

void Modal_Hype::Show(const std::vector<std::string>& segments) {
    using H = HypeConstants;
    IPersistencyService& settings = *TvServices::GetDB();
    int shown = settings.GetInt(H::HYPE_POPUP_SHOWN, 0);
    // A limit that was never stored reads as 0, and 0 >= 0 returns. With a limit of 2 and 1 shown,
    // it goes on and stores 2.
    if (shown >= settings.GetInt(H::HYPE_POPUP_MAX_SHOW_COUNT, 0)) return;
    if (std::find(segments.begin(), segments.end(), H::HYPE_SEGMENT) == segments.end()) return;
    PopupManager::Show("Modal_Hype", PopupAdditionMode::ENQUEUE);
    // Counted as it is queued, not as the player sees it.
    settings.SetInt(H::HYPE_POPUP_SHOWN, shown + 1, true);
}
void Modal_Hype::Fill() {
    const std::string language = LanguageManager::CurrentLangaugeCode();
    Parts parts = Object();
    parts.Text("Title", HypeConstants::GetTitle(language));
    parts.Text("Body", HypeConstants::GetDesc(language));
    parts.Text("Buttons/Sure", HypeConstants::GetConfirm(language));
}

void Component_Ui_ModalRateApp::Event_Button_Yes() {
    if (!IsOpen()) return;
    OnClickSure();
    QCommonAPI::JumpStoreAppPage();
    PopupManager::Show(ModalGeneric1ButtonDefinition::Simple1Button(
                           ScriptLocalization::Get("Script/Dialog_Rate_Success_Title"),
                           ScriptLocalization::Get("Script/Dialog_Rate_Success_Body")),
                       PopupAdditionMode::STACK);
}
void Component_Ui_ModalRateApp::Event_Button_No() { OnClickSure(); }

void Component_Ui_VideoFailed::Show(Callback<> callback) {
    auto dialog = ModalDialogDefinition::Create("VideoFailed");
    // Both outcomes get the same callback, so the one who waits goes on either way.
    dialog->SetCallbacks(callback, callback);
    PopupManager::Show(dialog, PopupAdditionMode::STACK);
}

void AgeTips::OnShow() {
    Object().SetActive(true);
    tweenInfo.ShowTween({});
}
void AgeTips::OnHide() {
    // The flag is true while the panel leaves, so a second call starts no second tween. The end of
    // the tween clears it, ready for the next closing.
    if (std::exchange(isShowTween, true)) return;
    tweenInfo.HideTween({this, [this] {
                             isShowTween = false;
                             Object().SetActive(false);
                         }});
}
void AgeTips::EachFrame() {
    if (!isShowTween && Game::AndroidBackButtonOrESCPressed()) OnHide();
}

void IOSActivityPanel::OnClickClose() { Object().SetActive(false); }
