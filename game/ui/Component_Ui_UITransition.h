// Shows and hides a dialog or another part of the screen, by fading it or by a tween of its own.
#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

class Component_Ui_UITransition : public Component {
    DESCRIBED(Component_Ui_UITransition, Component)
public:
    Callback<> onShowFinishAction, onHideFinishAction;  // of a tween of its own

    void Show();
    void Show(bool playOpenSound);
    void Hide();
    void HideWithParams(bool playCloseSound) { HideWithParamsEx(playCloseSound, false); }
    void HideWithParamsEx(bool playCloseSound, bool skipDelay);
    void HideImmediate();
    bool IsShowing() const;
};
