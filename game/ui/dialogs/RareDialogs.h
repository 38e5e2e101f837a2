// Small dialogs that few players ever meet: a teaser, the map's question for a rating, a film that failed, the notice of
// the age that the game is for.
#pragma once

#include "game/ui/dialogs/ModalDialog.h"
#include "game/ui/panels/TweenInfo.h"

// Announces something special to players who were picked for it.
class Modal_Hype : public ModalDialog {
    DESCRIBED(Modal_Hype, ModalDialog)
public:
    // As often as the settings allow.
    static void Show(const std::vector<std::string>& segments);

protected:
    void Fill() override;
};

// Both answers confirm it, so that whoever asked doesn't ask again.
class Component_Ui_ModalRateApp : public ModalDialog {
    DESCRIBED(Component_Ui_ModalRateApp, ModalDialog)
public:
    void Event_Button_Yes();
    void Event_Button_No();
    void Event_Button_RemindMe() { Close(); }
};

// A film that didn't come. Whoever waits for it goes on afterwards.
class Component_Ui_VideoFailed : public ModalDialog {
    DESCRIBED(Component_Ui_VideoFailed, ModalDialog)
public:
    static void Show(Callback<> callback);
};

class AgeTips : public Component {
    DESCRIBED(AgeTips, Component)
public:
    TweenInfo tweenInfo;
    void OnShow();
    void OnHide();

protected:
    void EachFrame() override;

private:
    bool isShowTween = false;  // it leaves
};

// What was closed for good.
class IOSActivityPanel : public Component {
    DESCRIBED(IOSActivityPanel, Component)
public:
    void OnClickClose();
};
