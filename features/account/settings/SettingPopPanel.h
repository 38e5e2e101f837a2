// The player and his account: his head, name and number, where his game is kept, and the settings that he looks for
// most.
#pragma once

#include "game/ui/panels/SlidingPanel.h"

class SettingPopPanel : public SlidingPanel {
    DESCRIBED(SettingPopPanel, SlidingPanel)
public:
    static const std::string& GetNickName();  // the chosen one, or else the account's
    static bool HaveAccountRecord();          // somebody plays with an account here

    void OnClickRole();
    void OnClickCustomRoleName();
    void OnClickCdBtn();
    void Event_LanguageTapped();
    void OnClickService();
    void ClickAddQQ();
    void OnClickAccountBind();
    void OnClickAccountSwitch();
    void OnClickSaveStorage();
    void OnClickUserAgreement();
    void OnClickUserPrivacy();
    void OnClickPersonInfo();
    void OnClickSDKList();
    void OnClickKeFu();
    void OnClickMore();
    void OnClickSmooth();  // for developers: a reminder, and the other way to drag

protected:
    void Created() override;
    void Fill() override;

private:
    void StandAside(bool on);  // for the panel of heads
    void ShowPlayer();
    void ShowButtons();
};
