/*
 * Runs the main settings panel: the player's card, the buttons that this build and account allow,
 * and the small popups for name and code. Fill draws everything, while ShowPlayer and ShowButtons
 * redraw their part when something changes. Events from the name popup, the head panel and the
 * language dialog bring the panel up to date. Most buttons hand over to a service or another
 * dialog.
 */
#include "features/account/settings/SettingPopPanel.h"

#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "features/account/CloudAccount.h"
#include "features/account/ServiceUtils.h"
#include "features/account/settings/AccountDeletion.h"
#include "features/account/settings/CustomNamePop.h"
#include "features/account/settings/Modal_Settings.h"
#include "features/collection/HeadDecoratePanel.h"
#include "features/collection/HeadUtils.h"
#include "game/core/ConstUtils.h"
#include "game/core/DebugTool.h"
#include "game/core/Game.h"
#include "game/core/VersionCtrl.h"
#include "game/devtools/CheatManager.h"
#include "game/lands/TravelManager.h"
#include "game/sdk/QCommonAPI.h"
#include "game/sdk/services/QPushAPI.h"
#include "game/sdk/toolkit/USDKUtils.h"
#include "game/text/LanguageManager.h"
#include "game/text/Modal_LanguageSelector.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/CommonPops.h"
#include "game/ui/dialogs/TipsManager.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/panels/UIUtil.h"

DESCRIBE(SettingPopPanel, OnClickRole, OnClickCustomRoleName, OnClickCdBtn, Event_LanguageTapped, OnClickService,
         ClickAddQQ, OnClickAccountBind, OnClickAccountSwitch, OnClickSaveStorage, OnClickUserAgreement,
         OnClickUserPrivacy, OnClickPersonInfo, OnClickSDKList, OnClickKeFu, OnClickMore, OnClickSmooth)

const std::string& SettingPopPanel::GetNickName() {
    // Until a name is chosen the temporary one stands in, here and in the call to ShowPersionInfo.
    return TravelManager::CustomUserName.empty() ? ConstUtils::TempUserName : TravelManager::CustomUserName;
}
bool SettingPopPanel::HaveAccountRecord() { return QCommonAPI::CheckHasAccountSuccessRecordLocal(); }

void SettingPopPanel::Created() {
    SlidingPanel::Created();
    CustomNamePop::OnNameChange.Add(this, &SettingPopPanel::ShowPlayer);
    // The other half of OnClickRole: what it hid comes back when the head panel closes.
    HeadDecoratePanel::hasClosed.Add(this, [this] { StandAside(false); });
    Modal_LanguageSelector::OnLanguageChange.Add(this, &SettingPopPanel::Refresh);
}

void SettingPopPanel::Fill() {
    ShowPlayer();
    ShowButtons();
    Parts parts = *dialog;
    // Builds for abroad show the language button; elsewhere a cheat switch has to open it.
    parts.Shown("Right/Language", VersionCtrl::ForeignPack || CheatManager::Instance()->openLanguageSwitch);
    parts.Text("Right/Language/Value", LanguageManager::GetCurrentLanguageName());
    parts.Text("License", QCommonAPI::GetGameLicense());
    // A review that has come to its end tells so there.
    Object().Find("NamePop")->SetActive(TravelManager::IsNameChecking);
    Object().Find("CodePop")->SetActive(false);
}

void SettingPopPanel::ShowPlayer() {
    Parts card = *dialog->Find("Player");
    card.Text("Name", GetNickName());
    card.Text("ID",
              ScriptLocalization::Format("Settings/UserID", QCommonAPI::ConvertToDisplayUID(USDKUtils::UUser::UID())));
    // Drawn again after the head panel has closed, as looking around there may change the mark.
    card.Shown("Head/RedMark", HeadUtils::HaveRed());
}

// Called by Fill and again after binding an account, since the account decides about three of the
// buttons. Abroad without an account, Bind shows and neither Switch nor Save; with one, Switch and
// Save show. At home Save shows and the other two don't.
void SettingPopPanel::ShowButtons() {
    constexpr bool isForeign = VersionCtrl::ForeignPack;
    bool hasAccount = HaveAccountRecord();
    ServiceUtils& service = *ServiceUtils::Instance();
    const struct {
        const char* button;
        bool isThere;
    } buttons[]{
        {"Code", USDKUtils::UServerData::GetServerParamI("iscode", 0) == 1 && Hud::Instance()->isMainLand()},
        {"Bind", isForeign && !hasAccount},
        {"Switch", isForeign && hasAccount},
        {"Save", !isForeign || hasAccount},
        {"Test", CheatManager::Instance()->openTestSmooth},
        {"Service", !isForeign && service.GetServiceVisibility()},
        {"Group", !isForeign && service.HasQQClick()},
        {"Person", !isForeign && QCommonAPI::HasPersionInfoShowFun()},
        {"SDKs", !isForeign && QCommonAPI::HasSDKInfoShowFun()},
    };
    Parts table = *dialog->Find("Buttons");
    for (auto [button, isThere] : buttons) table.Shown(button, isThere);
    // Hidden buttons would leave gaps, so the row is laid out again after all of them have been
    // set.
    table.whole.Get<RowLayout>()->RepositionLater();
}

// ---- the player ----

void SettingPopPanel::OnClickRole() {
    StandAside(true);
    UIUtil::OpenView(UIUtil::GetNormalUIPanel("HeadDecoratePanel"), false);
}
// Hides the backdrop and the dialog but not the panel object itself, which stays to hear that the
// head panel has closed.
void SettingPopPanel::StandAside(bool on) {
    for (const char* part : {"Backdrop", "Dialog"}) Object().Find(part)->SetActive(!on);
    ShowPlayer();
}
void SettingPopPanel::OnClickCustomRoleName() { Object().Find("NamePop")->SetActive(true); }

// ---- the account; what it does goes on when the panel closes ----

void SettingPopPanel::OnClickAccountBind() {
    // Hidden at once, so a second press can't start another binding. ShowButtons then decides by
    // the local record: with an account Switch takes its place, without one Bind returns.
    dialog->Find("Buttons/Bind")->SetActive(false);
    CloudAccount::Instance()->BindAccount({this, [this] { ShowButtons(); }});
}

void SettingPopPanel::OnClickAccountSwitch() {
    auto question = std::make_shared<CommomTipDefinition>(ScriptLocalization::Get("Dialogs/Shop_Tip"),
                                                          ScriptLocalization::Get("Obj/Desc/ExitGame"));
    question->isShowCancelBtn = true;
    // The switch hangs on the first callback; the second, for cancelling, is empty.
    question->SetCallbacks([] { CloudAccount::Instance()->SwitchAccount(); }, {})->SetShowOrder(false);
    PopupManager::Show(question, PopupAdditionMode::ENQUEUE);
}

static void ShowUploaded(const char* term) {
    // The answer may come after the scene has changed, so the Hud is fetched anew and may be gone;
    // the tip is shown in either case.
    if (Hud* hud = Hud::Instance()) SetShown(hud->iosPayLoadingPanel, false);
    TipsManager::ShowTipKey(term);
}
void SettingPopPanel::OnClickSaveStorage() {
    // Covers the screen while the upload runs. Both callbacks lead to ShowUploaded, which takes
    // the cover away, so it doesn't stay whichever outcome is reported.
    SetShown(Hud::Instance()->iosPayLoadingPanel, true);
    CloudAccount::Instance()->SetCloudStorage(
        false, [] { ShowUploaded("Dialogs/Synchronization_tips"); }, [] { ShowUploaded("Dialogs/DataUpload"); });
}

// Opens the dialog for deleting the account.
void SettingPopPanel::OnClickKeFu() { DeleteAccountPopUI::Open(); }

// ---- the rest ----

void SettingPopPanel::OnClickCdBtn() { Object().Find("CodePop")->SetActive(true); }
void SettingPopPanel::Event_LanguageTapped() {
    PopupManager::Show(ModalDialogDefinition::Create("ModalLanguageChooser")->SetShowOrder(false),
                       PopupAdditionMode::STACK);
}
void SettingPopPanel::OnClickSmooth() {
    QPushAPI::sendPushAtTimeDelay(1, "测试标题", "测试内容",
                                  [](bool well, int64_t id) { DebugTool::Log("推送回调：{0}  push:{1}", well, id); });
    // Flips the way of dragging for this run; no save is asked for here. The button shows when the
    // cheat manager's openTestSmooth is on, and a press also sends a trial notification.
    Game::UseFreeDrag = !Game::UseFreeDrag;
    DebugTool::Log("result:{0}", Game::UseFreeDrag);
    TipsManager::ShowTip("手感模式切换");
}
void SettingPopPanel::OnClickMore() { Modal_Settings::Open(); }
void SettingPopPanel::OnClickService() { ServiceUtils::Instance()->TalkToService(); }
void SettingPopPanel::ClickAddQQ() { ServiceUtils::Instance()->ClickAddQQ(); }
void SettingPopPanel::OnClickUserAgreement() { UserJumpAPI::jumpUserServerPage(); }
void SettingPopPanel::OnClickUserPrivacy() { UserJumpAPI::jumpUserprivacyPage(); }
void SettingPopPanel::OnClickPersonInfo() { QCommonAPI::ShowPersionInfo(GetNickName()); }
void SettingPopPanel::OnClickSDKList() { QCommonAPI::ShowSDKInfo(); }
