/*
 * Keeps a moment as whole UTC seconds of the game's clock and compares it with the present.
 * Differences are taken unsigned and then read as signed, so a stamp in the future counts as
 * negative elapsed time. The appointment methods use that sign to leave a stamp alone until it is
 * reached.
 */
#include "game/core/time/TimeStamp.h"

#include "game/core/time/SyncTime.h"
#include "game/core/time/Timer.h"
#include "game/save/records/SmallRecords.h"

void TimeStamp::InitFromSaveData(const SaveData_TimeStamp& data) { m_timestamp = data.m_timestamp; }
SaveData_TimeStamp TimeStamp::GetSaveDataObject() const { return {m_timestamp}; }

void TimeStamp::SetToNow() { m_timestamp = uint64_t(SyncTime::TotalSecondsUTC()); }
void TimeStamp::ResetTo(int secondsFromNow) {
    SetToNow();
    // A negative number works as well: the unsigned sum wraps round to an earlier time.
    m_timestamp += int64_t(secondsFromNow);
}

int TimeStamp::GetElapsedSecondsSince(const TimeStamp& initialTimeStamp) {
    // One below the largest, so that its negative is a number too.
    constexpr int64_t most = std::numeric_limits<int>::max();
    return int(std::clamp(int64_t(Current().m_timestamp - initialTimeStamp.m_timestamp), -most, most));
}

bool TimeStamp::HappenedWithin_Hours(int numHours) const {
    int64_t ago = int64_t(Current().m_timestamp - m_timestamp);
    return ago >= 0 && ago <= int64_t(numHours) * 3600;
}

int TimeStamp::Appointment_GetElapsedCycles(int cycleLengthSeconds, bool makeTimerCurrent) {
    int elapsed = GetElapsedSecondsSince(*this);
    if (elapsed < 0 || cycleLengthSeconds <= 0) return 0;
    // Moves the stamp, so the elapsed time had to be read before.
    if (makeTimerCurrent) Appointment_MakeCurrent(cycleLengthSeconds);
    // The stamp itself begins the first cycle: 250 seconds past with a cycle of 100 gives 3.
    return elapsed / cycleLengthSeconds + 1;
}

void TimeStamp::Appointment_MakeCurrent(int cycleLengthSeconds) {
    int64_t elapsed = int64_t(Current().m_timestamp - m_timestamp);
    if (elapsed < 0 || cycleLengthSeconds <= 0) return;
    // Always lands in the future: in that example the stamp moves by 300 and is 50 seconds ahead.
    m_timestamp += (elapsed / cycleLengthSeconds + 1) * cycleLengthSeconds;
}

std::string TimeStamp::GetDisplayStringOfCountdown(bool addLeadingZeros, int numberOfSignificantSections) const {
    return Timer::GetDisplayString(float(SecondsLeft()), addLeadingZeros, numberOfSignificantSections);
}
