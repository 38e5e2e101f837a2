// Shows and hides a dialog or another part of the screen: fades the widget on its object, or plays a tween of its own.
#pragma once

#include "game/ui/panels/TweenInfo.h"

class Widget;

namespace Enums {
ENUMERATION(UIStateTransitionID, DelayBeforeTransitionIn, TransitionIn, DelayBeforeTransitionOut, TransitionOut,
            FullyVisible, FullyHidden)
ENUMERATION(YesNoUnsetID, UNSET, Yes, No)
}  // namespace Enums

class Component_Ui_UITransition : public Component {
    DESCRIBED(Component_Ui_UITransition, Component)
public:
    float m_transInSeconds = 0.05f, m_delayTransInBySeconds = 0;
    float m_transOutSeconds = 0.05f, m_delayTransOutBySeconds = 0;
    bool m_triggerTransOutAfterTransIn = false;  // hides by itself once it is seen
    Enums::YesNoUnsetID PlayPageSounds = Enums::YesNoUnsetID::UNSET;
    bool IsShowCustomTween = false;  // in place of fading
    TweenInfo tweenInfo;
    Callback<> onShowFinishAction, onHideFinishAction;  // of that tween

    void Show() { Show(PlayPageSounds != Enums::YesNoUnsetID::No); }
    void Show(bool playOpenSound);
    void Hide() { HideWithParamsEx(PlayPageSounds != Enums::YesNoUnsetID::No, false); }
    void HideWithParams(bool playCloseSound) { HideWithParamsEx(playCloseSound, false); }
    void HideWithParamsEx(bool playCloseSound, bool skipDelay);
    void HideImmediate() { HideWithParamsEx(PlayPageSounds == Enums::YesNoUnsetID::Yes, true); }

    // A plain fade counts as hidden from its beginning, a tween of its own only at its end.
    bool IsShowing() const;
    Enums::UIStateTransitionID State() const { return m_state; }
    float TotalTransInTime() const { return m_transInSeconds + m_delayTransInBySeconds; }
    float TotalTransOutTime() const { return m_transOutSeconds + m_delayTransOutBySeconds; }
    float TotalTransTime() const { return TotalTransInTime() + TotalTransOutTime(); }

protected:
    void EachFrame() override;

private:
    bool Init();
    void PlayCustomTween(bool show);

    Enums::UIStateTransitionID m_state = Enums::UIStateTransitionID::FullyHidden;
    float shown = 0;      // how far it is faded in; turned back on the way, it goes on from there
    float delayLeft = 0;  // seconds
    bool isShowTween = false;
    Ref<Widget> UI_Container;
};
