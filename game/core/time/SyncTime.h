// The game's clock: the machine's until a login, then the server's, which goes on by real time whatever is done to the
// machine's clock.
#pragma once

#include "engine/text/Date.h"

class SyncTime {
public:
    // Sets the clock by the server's time in Unix seconds, unless the debug object says not to.
    static void Sync(int64_t time);
    static void Reset();  // for tests: the machine's clock again

    static Date UtcNow();
    static Date Now();  // as the player's clock shows it, or that of UTC+8
    static int64_t TotalSeconds() { return Now().ToUnixSeconds(); }
    static int64_t TotalSecondsUTC() { return UtcNow().ToUnixSeconds(); }
    // Stands for no date wherever a date is kept.
    static Date Greenwich0() { return Date::FromUnixSeconds(0); }
};

// How most of the game asks for the time.
class TvDate {
public:
    static Date Now() { return SyncTime::Now(); }
    static Date UtcNow() { return SyncTime::UtcNow(); }
    static double SecondsTo(int64_t fileTime) { return TimeSpan{fileTime - Now().ToFileTime()}.TotalSeconds(); }
    // A date of the player's clock, from its file time.
    static Date SavedTime(int64_t fileTime) {
        return Now().InZone() == Zone::Utc ? Date::FromFileTimeUtc(fileTime) : Date::FromFileTime(fileTime);
    }
    static Date FromUnixTime(int64_t unixTimeInSeconds) { return Date::FromUnixSeconds(unixTimeInSeconds); }
};

// Readings of UTC+8, declared as UTC.
class TimeManager {
public:
    static Date ToEastEightTime(Date time) { return time.ToUtc().AddHours(8); }
    static int64_t ToEastEightFileTime(Date time) { return ToEastEightTime(time).ToFileTimeUtc(); }
    static Date FromEastEightFileTime(int64_t time) { return Date::FromFileTimeUtc(time).AddHours(8); }
};

// A deadline with the length of its cycle, on the server's clock.
class TvClock {
public:
    TvClock() = default;
    explicit TvClock(float inSeconds);
    TvClock(int64_t timeStart, int64_t timeEnd) : timeStart(timeStart), timeEnd(timeEnd) {}

    static int64_t now() { return SyncTime::UtcNow().Ticks(); }
    int64_t duration() const { return timeEnd - timeStart; }
    int GetCyclesElapsed() const;
    int GetRemaining() const;  // seconds, rounded up
    int GetElapsed() const;
    bool IsDue() const { return now() >= timeEnd; }
    void Reset();                // starts again now, as long as before
    void ResetCycleSensitive();  // moves on by whole cycles to the one that now lies in

private:
    int64_t timeStart = 0, timeEnd = 0;  // in steps of 100 nanoseconds
};
