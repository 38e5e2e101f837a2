#include "engine/host/Clock.h"

#include <time.h>

namespace {

float frameTime = 0, unscaledFrameTime = 0, scale = 1;
double gameTime = 0;
double driven = -1;  // below 0 the machine's clock counts

// Unlike the plain monotonic clock, this one counts while the machine sleeps.
double MachineSeconds() {
    timespec now;
    clock_gettime(CLOCK_BOOTTIME, &now);
    return double(now.tv_sec) + double(now.tv_nsec) * 1e-9;
}
const double start = MachineSeconds();

}  // namespace

float Clock::FrameTime() { return frameTime; }
double Clock::GameTime() { return gameTime; }
float Clock::UnscaledFrameTime() { return unscaledFrameTime; }
double Clock::SinceStart() { return driven >= 0 ? driven : MachineSeconds() - start; }
float Clock::TimeScale() { return scale; }
void Clock::SetTimeScale(float to) { scale = to; }

void Clock::Advance(float seconds) {
    unscaledFrameTime = seconds;
    frameTime = seconds * scale;
    gameTime += frameTime;
}

void Clock::Drive(double realSeconds) { driven = (driven < 0 ? 0 : driven) + realSeconds; }

void Clock::Reset() {
    frameTime = unscaledFrameTime = 0;
    gameTime = 0;
    scale = 1;
    driven = -1;
}
