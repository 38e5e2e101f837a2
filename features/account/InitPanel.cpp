/*
 * Takes the player from the first frame to the loading of the game. EachFrame counts two frames,
 * then reads the languages, shows the buttons and claims the data folder; notices that came
 * earlier are held back until then. A start button leads through LoginGame, which checks the
 * agreement, to the account login; its answer either starts StartGame or goes to OnStartFail,
 * which brings the buttons back. The agreement box, the tip's timer and the frame counter are the
 * state these steps share.
 */
#include "features/account/InitPanel.h"

#include "engine/host/Clock.h"
#include "engine/host/Frame.h"
#include "engine/io/Files.h"
#include "engine/io/Preferences.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tweens.h"
#include "features/account/PostNotice.h"
#include "features/account/ServiceUtils.h"
#include "game/core/DebugTool.h"
#include "game/core/Game.h"
#include "game/core/InitPop.h"
#include "game/core/framework/UPlayerUtils.h"
#include "game/sdk/QCommonAPI.h"
#include "game/text/LanguageManager.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/motion/BouncingArrow.h"

DESCRIBE(InitPanel, isOpenUserAgreement, agreement, agreementToggle, startBtn, guestLoginBtn, loading, tip, loginTable,
         OnClickStart, OnClickGuestStart, OnAgreementChanged, OnClickAgreement, OnClickUserAgreement,
         OnClickUserPrivacy)

void InitPanel::Created() {
    // A notice shown now would have no texts yet, so the list is only kept; EachFrame replaces
    // this handler once the languages are there.
    ServiceUtils::Instance()->onGameNotice = {this,
                                              [this](const std::vector<QGameNoticeItem>& found) { notices = found; }};
    DebugTool::Log("游戏进入初始化界面");
    loginTable->Object().SetActive(false);
    agreement->Object().SetActive(false);
    loading->SetActive(false);
    tip->SetActive(false);
    // Ticked from the start only if the player once pressed a start button with the box ticked:
    // LoginGame saves the 1, ticking alone doesn't.
    agreementToggle->Set(UPlayerUtils::GetInt(HaveToggledAgreement) == 1);
    QCommonAPI::RegisterSwitchAccountEvent({this, [this] { ResetPrivacyState(); }});
}

void InitPanel::EachFrame() {
    if (Game::AndroidBackButtonOrESCPressed() && !InitPop::IsOpen() && !AnnouncementTips::IsOpen())
        InitPop::ShowQuitGame();
    // LoginGame starts the timer and this shows the tip. Asking Going() again after the update
    // hides it in the very frame in which the time runs out.
    if (refreshTimer.Going()) {
        refreshTimer.Update(Clock::FrameTime());
        tip->SetActive(refreshTimer.Going());
    }
    // The first frame is drawn before the languages are read.
    if (frames < 2 && ++frames == 2) {
        // The counter stays at 2, so this block runs once, unless ClaimSaves sets it back.
        LanguageManager::Initialize();
        LanguageRefresh();
        ClaimSaves();
        ServiceUtils::Instance()->onGameNotice = {
            this, [](const std::vector<QGameNoticeItem>& notices) { AnnouncementTips::Open(notices); }};
    }
    if (frames == 2 && !notices.empty()) AnnouncementTips::Open(std::exchange(notices, {}));
}

// Two games on one save would write over each other.
void InitPanel::ClaimSaves() {
    // The claim comes after LanguageRefresh because its failure dialog needs the texts.
    if (Files::ClaimDataFolder()) return;
    InitPop::ShowFailure("Dialogs/Already_Running", "", [this] {
        // The other has changed settings since they were read.
        Preferences::Reload();
        // The next frame counts to 2 again, so the languages are read anew and the folder is
        // claimed once more, until it succeeds.
        frames = 1;
    });
}

void InitPanel::LanguageRefresh() {
    agreement->Object().SetActive(isOpenUserAgreement);
    agreement->Reposition();
    OnAgreementChanged();
    // With a recorded login there is one button, labelled Login_1. Without one, this button says
    // EnterGame and the guest button beside it takes Login_1, so the two never show the same
    // words.
    startBtn->SetTerm(QCommonAPI::CheckHasAccountSuccessRecordLocal() ? "Dialogs/Login_1" : "Dialogs/EnterGame");
    guestLoginBtn->SetTerm("Dialogs/Login_1");
    ShowStartButtons(true);
}

void InitPanel::ShowStartButtons(bool on) {
    loading->SetActive(!on);
    loginTable->Object().SetActive(on);
    guestLoginBtn->Object().SetActive(!QCommonAPI::CheckHasAccountSuccessRecordLocal());
    if (on) loginTable->Reposition();
}

// ---- the agreement ----

void InitPanel::OnAgreementChanged() {
    // Accepting ends a running tip at once instead of letting its two seconds pass; unticking
    // leaves the tip alone and only brings the arrow.
    if (isOpenUserAgreement && !agreementToggle->IsOn()) {
        BouncingArrow::Enable(HelpArrowTypeID::TogglePrivacy);
        return;
    }
    refreshTimer.Set(0);
    tip->SetActive(false);
    BouncingArrow::Disable(HelpArrowTypeID::TogglePrivacy);
}

void InitPanel::ResetPrivacyState() {
    agreementToggle->Set(false);
    UPlayerUtils::Save(HaveToggledAgreement, 0);
}

void InitPanel::OnClickUserAgreement() { UserJumpAPI::jumpUserServerPage(); }
void InitPanel::OnClickUserPrivacy() { UserJumpAPI::jumpUserprivacyPage(); }

// ---- the login ----

void InitPanel::LoginGame(bool isGuest) {
    if (isOpenUserAgreement && !agreementToggle->IsOn()) {
        // While the tip of the last refused press is up, further presses do nothing, so the
        // shaking doesn't start over.
        if (refreshTimer.Going()) return;
        refreshTimer.Set(2);
        Tweens::PunchPosition(agreement->Object(), {24, 0}, 0.5f);
        return;
    }
    if (isOpenUserAgreement) UPlayerUtils::Save(HaveToggledAgreement, 1);
    // With the buttons hidden, no second login can be started while this one is under way.
    ShowStartButtons(false);
    CloudAccount::Instance()->DoAccountLogin(
        {this, [this] { Run(StartGame()); }},
        {this, [this](LoginFailResult reason, const BaseResult& result) { OnStartFail(reason, result); }}, isGuest);
}

void InitPanel::OnStartFail(LoginFailResult reason, const BaseResult& result) {
    if (reason == LoginFailResult::Cheat)
        InitPop::ShowLoginTip("Dialogs/LoginException", "",
                              fmt::format("Code:{}\nUID:{}", result.StatusCode, result.Msg));
    else
        InitPop::ShowLoginTip("Dialogs/Login_Failed", "", result.Msg);
    ShowStartButtons(true);
}

Routine InitPanel::StartGame() {
    loading->SetActive(false);
    co_await NextFrame();
    Scene::Load("Scene__GameLoader");
}
