// Brings what timers and other threads ask of the ad module to the main thread: one call a frame, in their order. While
// nothing waits, no frame pays for it.
#pragma once

#include <functional>

#include "engine/scene/Routine.h"

class GHandler {
public:
    static void ExecuteOnMainThread(std::function<void()> call);  // from any thread
    // Stopping the timer in time takes the call back.
    static RoutineHandle WaitForMillSeconds(int64_t delay, std::function<void()> call);
};
