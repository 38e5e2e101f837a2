/*
 * Counts watched videos in two independent windows of time. An increment first clears the count if
 * its window is over, then counts; a count of 0 is what makes the next video begin a new window.
 */
#include "game/sdk/TvPlayer.h"

#include "game/core/KessaryAppConfig.h"
#include "game/core/time/SyncTime.h"

bool TvPlayer::IsTimerExpired(int64_t begun, int minutes) {
    // It may lie ahead, since the clock did.
    return std::abs((SyncTime::UtcNow() - Date::FromFileTimeUtc(begun)).TotalSeconds()) >= minutes * 60.0;
}

void TvPlayer::ResetRvChaliceCount() {
    if (IsTimerExpired(rvChaliceWatchTime, KessaryAppConfig::RV_CHALICE_COOLDOWN)) rvChaliceWatchCount = 0;
}

void TvPlayer::ResetRvDragonSleepCount() {
    if (IsTimerExpired(rvDragonSleepWatchTime, KessaryAppConfig::RV_DRAGON_SLEEP_COOLDOWN)) rvDragonSleepWatchCount = 0;
}

static void CountFilm(int& count, int64_t& begun) {
    if (count++ == 0) begun = SyncTime::UtcNow().ToFileTimeUtc();
}
void TvPlayer::IncrementRvChaliceCount() {
    ResetRvChaliceCount();
    CountFilm(rvChaliceWatchCount, rvChaliceWatchTime);
}
void TvPlayer::IncrementRvDragonSleepCount() {
    ResetRvDragonSleepCount();
    CountFilm(rvDragonSleepWatchCount, rvDragonSleepWatchTime);
}
