// What the player watched: videos for energy and for waking dragons, counted in windows of time.
#pragma once

#include <cstdint>

class TvPlayer {
public:
    int rvChaliceWatchCount = 0, rvDragonSleepWatchCount = 0;
    int64_t rvChaliceWatchTime = 0, rvDragonSleepWatchTime = 0;  // when the window began, as file time
    bool isTobbelEnabled = false;

    // Another one was watched. The first one begins a window.
    void IncrementRvChaliceCount();
    void IncrementRvDragonSleepCount();
    // Back to 0 once the window is over.
    void ResetRvChaliceCount();
    void ResetRvDragonSleepCount();
    static bool IsTimerExpired(int64_t begun, int minutes);
};
