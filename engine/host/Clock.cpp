/*
 * Keeps game time, which grows by Advance alone, apart from real time, which comes from the
 * machine or, after Drive, from a counter. The wall clock is the machine's until wallAtStart is
 * set, and from then on it is that base plus SinceStart.
 */
#include "engine/host/Clock.h"

#include <time.h>

namespace {

float frameTime = 0, unscaledFrameTime = 0, scale = 1;
double gameTime = 0;
double driven = -1;  // below 0 the machine's clock counts
std::optional<int64_t> wallAtStart;  // set once the wall clock no longer follows the machine's

// Unlike the plain monotonic clock, this one counts while the machine sleeps.
double MachineSeconds() {
    timespec now;
    clock_gettime(CLOCK_BOOTTIME, &now);
    return double(now.tv_sec) + double(now.tv_nsec) * 1e-9;
}
const double start = MachineSeconds();

int64_t MachineWallTicks() {
    timespec now;
    clock_gettime(CLOCK_REALTIME, &now);
    // A second has 10,000,000 steps, so 2 seconds and 500 nanoseconds make 20,000,005.
    return int64_t(now.tv_sec) * 10'000'000 + now.tv_nsec / 100;
}
int64_t TicksSinceStart() { return std::llround(Clock::SinceStart() * 1e7); }

}  // namespace

float Clock::FrameTime() { return frameTime; }
double Clock::GameTime() { return gameTime; }
float Clock::UnscaledFrameTime() { return unscaledFrameTime; }
double Clock::SinceStart() { return driven >= 0 ? driven : MachineSeconds() - start; }
int64_t Clock::WallTicks() { return wallAtStart ? *wallAtStart + TicksSinceStart() : MachineWallTicks(); }
// Takes off what has already passed: set to 1,000 at 300 steps since the start, the base is 700
// and WallTicks answers 1,000.
void Clock::SetWallTicks(int64_t ticks) { wallAtStart = ticks - TicksSinceStart(); }
float Clock::TimeScale() { return scale; }
void Clock::SetTimeScale(float to) { scale = to; }

void Clock::Advance(float seconds) {
    unscaledFrameTime = seconds;
    frameTime = seconds * scale;
    gameTime += frameTime;
}

void Clock::Drive(double realSeconds) {
    if (driven < 0) {
        // Has to come before driven becomes 0, since WallTicks must still answer by the old clock.
        wallAtStart = WallTicks();
        driven = 0;
    }
    driven += realSeconds;
}

void Clock::Reset() {
    frameTime = unscaledFrameTime = 0;
    gameTime = 0;
    scale = 1;
    driven = -1;
    wallAtStart.reset();
}
