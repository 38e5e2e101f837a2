/*
 * Drives a part of the screen through its states from hidden to visible and back. Show and Hide
 * mostly just choose the next state; EachFrame then counts down the delay and moves the fade, or
 * starts the custom tween. While such a tween runs EachFrame stands still, and the tween's end
 * sets the final state. Turning back on the way is allowed in both directions.
 */
#include "game/ui/dialogs/Component_Ui_UITransition.h"

#include "engine/host/Clock.h"
#include "engine/ui/Widget.h"
#include "game/core/DebugTool.h"
#include "game/ui/panels/PageSounds.h"

DESCRIBE(Component_Ui_UITransition, m_transInSeconds, m_delayTransInBySeconds, m_transOutSeconds,
         m_delayTransOutBySeconds, m_triggerTransOutAfterTransIn, PlayPageSounds, IsShowCustomTween, tweenInfo)

using enum Enums::UIStateTransitionID;

// Finds the widget on first use and makes it transparent, so nothing flashes up before the fade.
// Without a widget the component logs an error and destroys itself, and Show and Hide do nothing.
bool Component_Ui_UITransition::Init() {
    if (UI_Container) return true;
    UI_Container = Get<Widget>();
    if (UI_Container) {
        UI_Container->color.a = 0;
        return true;
    }
    DebugTool::LogError("Component_Ui_Transition could not find a UI Widget on the object that it's attached to: {}",
                        Object().Name());
    Destroy();
    return false;
}

void Component_Ui_UITransition::Show(bool playOpenSound) {
    if (!Init()) return;
    Object().SetActive(true);
    switch (m_state) {
        case FullyHidden:
            shown = 0;
            delayLeft = m_delayTransInBySeconds;
            m_state = delayLeft > 0 ? DelayBeforeTransitionIn : TransitionIn;
            if (playOpenSound) PageSounds::PlayOpen();
            break;
        // A fade goes on from the present value of shown, say 0.6, without a jump. A running tween
        // has to be turned here, because EachFrame waits while it plays.
        case TransitionOut:
            m_state = TransitionIn;
            if (isShowTween) PlayCustomTween(true);
            break;
        // It was still fully visible, so dropping the wait is enough.
        case DelayBeforeTransitionOut:
            m_state = FullyVisible;
            break;
        default:
            break;
    }
}

void Component_Ui_UITransition::HideWithParamsEx(bool playCloseSound, bool skipDelay) {
    if (!Init()) return;
    switch (m_state) {
        // Nothing has been seen yet, so there is nothing to fade out.
        case DelayBeforeTransitionIn:
            m_state = FullyHidden;
            break;
        case TransitionIn:
            m_state = TransitionOut;
            if (isShowTween) PlayCustomTween(false);
            break;
        case DelayBeforeTransitionOut:
            if (skipDelay) m_state = TransitionOut;
            break;
        case FullyVisible:
            delayLeft = m_delayTransOutBySeconds;
            m_state = delayLeft > 0 ? DelayBeforeTransitionOut : TransitionOut;
            // One that goes away by itself makes no closing sound.
            if (playCloseSound && !m_triggerTransOutAfterTransIn) PageSounds::PlayClose();
            break;
        default:
            break;
    }
}

bool Component_Ui_UITransition::IsShowing() const {
    if (m_state == TransitionIn || m_state == FullyVisible) return true;
    // TransitionOut is tested too, because after Hide a frame may pass before EachFrame starts the
    // tween and sets isShowTween.
    return IsShowCustomTween && (isShowTween || m_state == TransitionOut);
}

// One that is turned round on the way stops the other.
void Component_Ui_UITransition::PlayCustomTween(bool show) {
    isShowTween = true;
    if (tweenInfo.IsNull()) tweenInfo = TweenInfo(Object(), {}, {});
    auto end = [this, show] {
        isShowTween = false;
        m_state = show ? FullyVisible : FullyHidden;
        (show ? onShowFinishAction : onHideFinishAction)();
    };
    if (!show) return tweenInfo.HideTween({this, end});
    // Init left the widget transparent and no fade runs here, so it has to be made opaque for the
    // tween to be seen.
    UI_Container->color.a = 1;
    tweenInfo.ShowTween({this, end});
}

void Component_Ui_UITransition::EachFrame() {
    if (isShowTween || !UI_Container) return;
    float frame = Clock::FrameTime();
    // The part of the fade done in this frame. With 0.05 seconds and frames of 0.02 it is 0.4, so
    // shown goes 0.4, 0.8, 1. A time of zero gives 1, the whole fade in one frame, and avoids
    // dividing by zero.
    auto share = [&](float seconds) { return seconds > 0 ? frame / seconds : 1; };
    switch (m_state) {
        case DelayBeforeTransitionIn:
        case DelayBeforeTransitionOut:
            if ((delayLeft -= frame) <= 0) m_state = m_state == DelayBeforeTransitionIn ? TransitionIn : TransitionOut;
            break;
        case TransitionIn:
            if (IsShowCustomTween) return PlayCustomTween(true);
            UI_Container->color.a = shown = std::min(shown + share(m_transInSeconds), 1.0f);
            if (shown == 1) m_state = FullyVisible;
            break;
        case TransitionOut:
            if (IsShowCustomTween) return PlayCustomTween(false);
            UI_Container->color.a = shown = std::max(shown - share(m_transOutSeconds), 0.0f);
            if (shown > 0) break;
            m_state = FullyHidden;
            // Switched off only once the fade is done, or it would vanish at the first step.
            Object().SetActive(false);
            break;
        case FullyVisible:
            if (m_triggerTransOutAfterTransIn) Hide();
            break;
        case FullyHidden:
            break;
    }
}
