/*
 * Each component here starts a coroutine when it is enabled, which waits and then acts: it
 * destroys or hides its object, runs its actions or shows other objects. Starting again stops the
 * wait before it, so the time counts from the latest start.
 */
#include "game/ui/motion/Timed.h"

DESCRIBE(AutoDestroy, autoDestroyTime)
DESCRIBE(AutoHide, showTime, ForceHide)
DESCRIBE(AutoClose, showTime, close)
DESCRIBE(DelayShow, delayShowTime, showObjs)

void AutoDestroy::SetDestroyTime(float seconds) {
    autoDestroyTime = seconds;
    wait.Stop();
    wait = Run(Wait());
}
Routine AutoDestroy::Wait() {
    co_await WaitSeconds(autoDestroyTime);
    Object().Destroy();
}

void AutoHide::Enabled() {
    wait.Stop();
    wait = Run(Wait());
}
void AutoHide::SetHideTime(float seconds) {
    showTime = seconds;
    // Switching the object on starts the wait through Enabled. One that is on already would get no
    // such call.
    if (Object().IsActive())
        Enabled();
    else
        Object().SetActive(true);
}
void AutoHide::ForceHide() { Object().SetActive(false); }
Routine AutoHide::Wait() {
    co_await WaitSeconds(showTime);
    Object().SetActive(false);
}

void AutoClose::Enabled() {
    wait.Stop();
    wait = Run(Wait());
}
Routine AutoClose::Wait() {
    co_await WaitSeconds(showTime);
    close.Run(*this);
}

void DelayShow::Enabled() {
    SetAll(false);
    wait.Stop();
    wait = Run(ShowLater());
}
Routine DelayShow::ShowLater() {
    co_await WaitSeconds(delayShowTime);
    SetAll(true);
}
void DelayShow::SetAll(bool on) {
    for (SceneObject* each : showObjs)
        if (each) each->SetActive(on);
}
