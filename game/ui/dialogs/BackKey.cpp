#include "game/ui/dialogs/BackKey.h"

#include "engine/input/Input.h"

void BackKey::Enter(SceneObject& window) {
    Leave(window);
    windows.push_back(window);
}
void BackKey::Leave(SceneObject& window) {
    std::erase_if(windows, [&](const Ref<SceneObject>& each) { return !each || each == &window; });
}

SceneObject* BackKey::Front() {
    while (!windows.empty() && !windows.back()) windows.pop_back();
    return windows.empty() ? nullptr : windows.back().Get();
}
bool BackKey::Take(bool isFront) {
    if (!Input::BackReleased()) return taken = false;
    if (taken || !isFront) return false;
    return taken = true;
}
