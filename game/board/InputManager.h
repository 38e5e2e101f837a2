// Fingers and mouse on the board: taps, drags, pinches, and the object under the finger.
#pragma once

#include "engine/host/Log.h"

class InputManager {
public:
    static inline bool allowDrag = true;
    static void LateUpdate_PlayingState() { UNBUILT("touching the board"); }
    static void LateUpdate_WorldMap() {}
    static void FinalUpdate() {}
};
