// The windows that are open. The back key answers the one in front, and no other in the same frame.
//
// Panels, dialogs and pops enter when they open and leave when they close. The second of two quick taps was meant for
// what the player saw before: it reaches neither a window that has just opened nor what one that closes uncovers.
#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"

class BackKey {
public:
    static void Enter(SceneObject& window);
    static void Leave(SceneObject& window);

    // Whether the key was released for this window. Answers true once.
    static bool IsFor(const SceneObject& window) { return Take(Front() == &window); }
    // The same for the level itself, behind all windows.
    static bool IsForNoWindow() { return Take(!Front()); }
    static bool IsInFront(const SceneObject& window) { return Front() == &window; }

private:
    static bool Remove(const SceneObject& window);
    static SceneObject* Front();
    static bool Take(bool isFront);

    static inline std::vector<Ref<SceneObject>> windows;  // the front one last
    static inline bool taken = false;                     // in this frame
};
