/*
 * Keeps the open windows in order of opening, the front one last, and gives each release of the
 * back key to one taker at most.
 */
#include "game/ui/dialogs/BackKey.h"

#include "engine/input/Input.h"
#include "engine/ui/UIEvents.h"
#include "game/ui/dialogs/SecondTap.h"

void BackKey::Enter(SceneObject& window) {
    // A dialog may enter twice, once for each component that calls this. The second time only
    // moves it to the front; Rest is for a newly opened window.
    if (!Remove(window)) UIEvents::Rest(window);
    windows.push_back(window);
}
void BackKey::Leave(SceneObject& window) {
    if (!Remove(window)) return;
    if (SecondTap* taps = SecondTap::Instance().Get()) taps->Catch();
}
bool BackKey::Remove(const SceneObject& window) {
    const bool wasOpen = std::erase(windows, &window) > 0;
    std::erase_if(windows, [](const Ref<SceneObject>& each) { return !each; });
    return wasOpen;
}

SceneObject* BackKey::Front() {
    while (!windows.empty() && !windows.back()) windows.pop_back();
    return windows.empty() ? nullptr : windows.back().Get();
}
bool BackKey::Take(bool isFront) {
    // A frame without a release clears taken, ready for the next press.
    if (!Input::BackReleased()) return taken = false;
    if (taken || !isFront) return false;
    return taken = true;
}
