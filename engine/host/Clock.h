// The times a frame works with. Tests and the driver set them; the date is in text/Date.h.
#pragma once

#include <cstdint>

class Clock {
public:
    // Seconds of game time since the last frame, and in all.
    static float FrameTime();
    static double GameTime();
    // The same without the time scale.
    static float UnscaledFrameTime();
    // Real seconds since the program started; they go on while the machine sleeps.
    static double SinceStart();
    // What the machine's clock on the wall shows: steps of 100 nanoseconds since 1970, UTC. Date makes days of them.
    static int64_t WallTicks();
    // From now on the wall clock moves from there with SinceStart.
    static void SetWallTicks(int64_t ticks);

    static float TimeScale();
    static void SetTimeScale(float scale);

    // The frame's share.
    static void Advance(float seconds);
    // From now on real time moves only by this call; the wall clock moves with it.
    static void Drive(double realSeconds);
    static void Reset();
};
