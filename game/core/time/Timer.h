// A countdown that its owner advances, by the frame time as a rule. It looks at no clock.
#pragma once

#include <optional>
#include <string>

#include "game/core/tables/Range.h"

struct SaveData_Timer;

class Timer {
public:
    Timer() : Timer(1.0f) {}
    explicit Timer(float seconds) : m_timeLeft(seconds), m_originalTime(seconds) {}
    Timer(float hours, float minutes, float seconds) : Timer(GetSeconds(hours, minutes, seconds)) {}
    Timer(float min, float max) : Timer(RangeF(min, max)) {}
    // A length from the range, drawn anew at each Reset.
    explicit Timer(RangeF lifeRange);
    explicit Timer(const SaveData_Timer& data) { InitFromSaveData(data); }

    void InitFromSaveData(const SaveData_Timer& data);
    SaveData_Timer GetSaveDataObject() const;

    float OriginalTime() const { return m_originalTime; }
    float TimeLeft() const { return m_timeLeft; }  // may be below 0
    bool Done() const { return m_timeLeft <= 0; }
    bool Going() const { return m_timeLeft > 0; }
    float PercentElapsed() const { return (m_originalTime - m_timeLeft) / m_originalTime; }  // fractions, not clamped
    float PercentLeft() const { return m_timeLeft / m_originalTime; }

    void Set(float newLifetime) { m_timeLeft = m_originalTime = newLifetime; }
    void Set(RangeF newLifetimeRange) { Set(newLifetimeRange.Random()); }  // Reset keeps to the range held before
    void SetLeft(float newTimeleft) { m_timeLeft = newTimeleft; }
    void SetOriginalTime(float newLifetime);
    void Update(float deltaTime) { m_timeLeft -= deltaTime; }
    void UpdateWithClamp(float deltaTime, bool clamp);
    void AddTime(float deltaTime) { m_timeLeft += deltaTime; }
    void Reset();
    void ResetToPercent(float percentLeft) { m_timeLeft = m_originalTime * percentLeft; }
    void Invert() { m_timeLeft = m_originalTime - m_timeLeft; }
    void TimeTravelTo(float updatedTime) { m_timeLeft = updatedTime; }

    std::string ToString() const;
    // "01:02:05" or "1h 2m 5s".
    std::string GetDisplayString(bool justNumb) const;
    std::string GetDisplayString(int numberOfSignificantSections) const {
        return GetDisplayString(m_timeLeft, false, numberOfSignificantSections);
    }
    static std::string GetDisplayString(float totalSeconds, bool addLeadingZeros, int numberOfSignificantSections = 3);
    std::string GetDisplayStringByChar() const;  // "01:02:05", from a day on "01:01:02:05"
    static float GetSeconds(float hours, float minutes, float seconds) {
        return hours * 3600 + (minutes * 60 + seconds);
    }

private:
    float m_timeLeft = 1, m_originalTime = 1;
    std::optional<RangeF> m_timeRange;
};

// The texts of a countdown from their parts; the last section shown is rounded up. Timer joins the sections by blanks,
// ExtensionUtils by nothing.
struct CountdownUnits {
    std::string hours, minutes, seconds;
};
std::string CountdownText(int totalSeconds, bool addLeadingZeros, int sections, const CountdownUnits& units,
                          std::string_view separator);
