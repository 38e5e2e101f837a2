/*
 * Watches each frame for the back key or a tap beside the dialog and then hides it. While enabled,
 * the dialog is entered with BackKey, which decides whether it is in front and may answer. Hiding
 * goes to the callback if one is set, else to the transition, else the object is switched off at
 * once.
 */
#include "game/ui/dialogs/Component_Ui_CloseWithExternalTap.h"

#include "engine/host/Clock.h"
#include "engine/input/Input.h"
#include "engine/ui/UIEvents.h"
#include "game/core/Game.h"
#include "game/ui/dialogs/BackKey.h"
#include "game/ui/dialogs/Component_Ui_IsModal.h"
#include "game/ui/dialogs/Component_Ui_UITransition.h"

DESCRIBE(Component_Ui_CloseWithExternalTap, closesByTap)

void Component_Ui_CloseWithExternalTap::Enabled() {
    ++Game::NumAndroidBackButtonHandlersShowing;
    BackKey::Enter(Object());
    _justCreated = true;
    secondsShown = 0;
}
void Component_Ui_CloseWithExternalTap::Disabled() {
    Game::NumAndroidBackButtonHandlersShowing = std::max(Game::NumAndroidBackButtonHandlersShowing - 1, 0);
    BackKey::Leave(Object());
}

// A tap on another modal window closes nothing, nor one on a film or the store, which lie over it.
bool Component_Ui_CloseWithExternalTap::IsTapBeside() const {
    bool pressed = Input::WentDown() || (!Input::Touches().empty() && Input::Touches()[0].phase == TouchPhase::Began);
    if (!pressed || !BackKey::IsInFront(Object())) return false;
    SceneObject* touched = UIEvents::Target();
    // A tap that hit no part of the interface counts as beside.
    if (!touched) return true;
    SceneObject* parent = touched->Parent();
    // The parent is looked at as well, since the touched part may be a direct child of another
    // modal window.
    return !touched->IsBelow(Object()) && !touched->Get<Component_Ui_IsModal>() &&
           !(parent && parent->Get<Component_Ui_IsModal>());
}

void Component_Ui_CloseWithExternalTap::EachFrame() {
    constexpr float doubleTap = 0.35f;
    // The first frame is skipped whole, for the back key too.
    if (std::exchange(_justCreated, false)) return;
    // Unscaled time runs on while the game's time is slowed or stopped. A tap after 0.3 seconds is
    // ignored and one after 0.4 closes; the back key needn't wait.
    secondsShown += Clock::UnscaledFrameTime();
    if (BackKey::IsFor(Object()) || (closesByTap && secondsShown > doubleTap && IsTapBeside())) Hide();
}

void Component_Ui_CloseWithExternalTap::Hide() {
    if (Event_ToCallWhenHideIsActivated) return Event_ToCallWhenHideIsActivated();
    if (auto* transition = Get<Component_Ui_UITransition>())
        transition->Hide();
    else
        Object().SetActive(false);
}
