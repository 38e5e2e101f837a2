/*
 * Gives the time of the server once Sync has been called, and the machine's before that or after
 * Reset. Sync keeps only the moment the program started, and each reading adds the time run since,
 * so later changes to the machine's clock have no effect. TvClock measures its cycles on this same
 * UTC time.
 */
#include "game/core/time/SyncTime.h"

#include "engine/host/Clock.h"
#include "game/core/DebugTool.h"
#include "game/devtools/CheatManager.h"

static bool synced = false;
static bool eastEight = false;  // as it was when the clock was set
static Date startTimeUtc;       // when the program started, by the server's clock

void SyncTime::Sync(int64_t time) {
    if (!CheatManager::Instance()->useServerTime) return;
    // With a server time of 1000 after 40 seconds of running, the start is 960; at 100 seconds the
    // clock then reads 1060.
    startTimeUtc = Greenwich0().AddSeconds(double(time) - Clock::SinceStart());
    eastEight = CheatManager::Instance()->UseEastTime;
    synced = true;
    DebugTool::Log("校验后当前时间: {0}", Now().ToText());
}

void SyncTime::Reset() { synced = false; }

Date SyncTime::UtcNow() { return synced ? startTimeUtc.AddSeconds(Clock::SinceStart()) : Date::UtcNow(); }

Date SyncTime::Now() {
    bool east = synced ? eastEight : CheatManager::Instance()->UseEastTime;
    return east ? TimeManager::ToEastEightTime(UtcNow()) : UtcNow().ToLocal();
}

static int RoundUp(int64_t ticks) { return int(std::ceil(float(ticks) / TimeSpan::second)); }

TvClock::TvClock(float inSeconds) : timeStart(now()), timeEnd(timeStart + int64_t(inSeconds * TimeSpan::second)) {}
int TvClock::GetCyclesElapsed() const { return int(std::floor(float(now() - timeStart) / float(duration()))); }
int TvClock::GetRemaining() const { return RoundUp(timeEnd - now()); }
int TvClock::GetElapsed() const { return RoundUp(now() - timeStart); }

void TvClock::Reset() {
    int64_t start = now();
    // The new end comes first, because duration() needs the old start.
    timeEnd = start + duration();
    timeStart = start;
}

void TvClock::ResetCycleSensitive() {
    int64_t cycle = duration(), late = now() - timeEnd;
    if (cycle <= 0 || late <= 0) return;
    // Rounds up to whole cycles: 25 late with a cycle of 10 moves both ends by 30, which keeps the
    // rhythm.
    int64_t cycles = (late + cycle - 1) / cycle;
    timeStart += cycles * cycle;
    timeEnd += cycles * cycle;
}
