// A point in time on the server's clock, for deadlines that survive a restart. "Appointment" calls see it as one of a
// row of points that repeat in cycles.
#pragma once

#include <cstdint>
#include <string>

#include "game/core/tables/Range.h"

struct SaveData_TimeStamp;

class TimeStamp {
public:
    TimeStamp() { SetToNow(); }
    explicit TimeStamp(int secondsFromNow) { ResetTo(secondsFromNow); }
    explicit TimeStamp(RangeF secondsFromNow) : TimeStamp(int(secondsFromNow.Random())) {}
    explicit TimeStamp(const SaveData_TimeStamp& data) { InitFromSaveData(data); }
    static TimeStamp Current() { return {}; }

    void InitFromSaveData(const SaveData_TimeStamp& data);
    SaveData_TimeStamp GetSaveDataObject() const;

    void SetToNow();
    void ResetTo(int secondsFromNow);
    uint64_t Seconds() const { return m_timestamp; }  // since 1970, UTC
    bool operator==(const TimeStamp&) const = default;

    static int GetElapsedSecondsSince(const TimeStamp& initialTimeStamp);
    int SecondsLeft() const { return -GetElapsedSecondsSince(*this); }  // below 0 once it is past
    bool Going() const { return SecondsLeft() > 0; }
    bool Done() const { return SecondsLeft() < 1; }
    // Whether it is past, but not longer ago than that.
    bool HappenedWithin_Hours(int numHours) const;
    bool HappenedWithin_Days(int numDays) const { return HappenedWithin_Hours(numDays * 24); }

    int Appointment_SecondsUntil() const { return SecondsLeft(); }
    // How many cycles have begun since the stamp was reached; 0 before. May then move it on to the next one.
    int Appointment_GetElapsedCycles(int cycleLengthSeconds, bool makeTimerCurrent);
    void Appointment_MakeCurrent(int cycleLengthSeconds);

    std::string GetDisplayStringOfCountdown(bool addLeadingZeros, int numberOfSignificantSections) const;

private:
    uint64_t m_timestamp = 0;
};
