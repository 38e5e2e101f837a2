// The first screen: agreement, login, notices. Once the player is logged in it loads the game.
#pragma once

#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Toggle.h"
#include "features/account/CloudAccount.h"
#include "game/core/time/Timer.h"
#include "game/sdk/QCommonAPI.h"

class InitPanel : public Component {
    DESCRIBED(InitPanel, Component)
public:
    void OnClickStart() { LoginGame(false); }
    void OnClickGuestStart() { LoginGame(true); }
    void OnAgreementChanged();
    void OnClickAgreement() { agreementToggle->Set(!agreementToggle->IsOn()); }  // on the words beside the box
    void OnClickUserAgreement();
    void OnClickUserPrivacy();

protected:
    void Created() override;
    void EachFrame() override;

private:
    void ClaimSaves();
    void LanguageRefresh();
    void LoginGame(bool isGuest);
    void OnStartFail(LoginFailResult reason, const BaseResult& result);
    Routine StartGame();
    void ShowStartButtons(bool on);
    void ResetPrivacyState();

    static constexpr const char* HaveToggledAgreement = "HaveToggledAgreement";

    bool isOpenUserAgreement = true;  // the agreement must be accepted first
    Ref<RowLayout> agreement, loginTable;
    Ref<Toggle> agreementToggle;
    Ref<Label> startBtn, guestLoginBtn;
    Ref<SceneObject> loading, tip;

    Timer refreshTimer{0.0f};  // until the tip goes
    int frames = 0;
    std::vector<QGameNoticeItem> notices;  // shown once the languages are read
};
