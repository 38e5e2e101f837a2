/*
 * Averages the rates of single frames, 1 / length each, over at least frequency seconds: frames of
 * 10 and 30 ms give 66.7, not 50.
 */
#include "game/devtools/FPSCounterMB.h"

#include "engine/host/Clock.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Numbers.h"

DESCRIBE(FPSCounterMB, frequency, nbDecimal)

void FPSCounterMB::Created() { Object().SurviveScenes(); }

void FPSCounterMB::EachFrame() {
    float seconds = Clock::UnscaledFrameTime();
    if (seconds <= 0) return;
    sum += 1 / seconds;
    ++frames;
    time += seconds;
    if (time < frequency) return;
    FramePerSecond = Numbers::Fixed(sum / float(frames), std::clamp(nbDecimal, 0, 10));
    sum = time = 0;
    frames = 0;
}
