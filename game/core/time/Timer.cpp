/*
 * Holds the time left beside the full length, and changes only when its owner calls it. A timer
 * made from a range draws a new length at each Reset, and the range is saved along with it. For
 * display, the time is cut to whole seconds and split into hours, minutes and seconds, with the
 * unit names taken from the localization.
 */
#include "game/core/time/Timer.h"

#include "engine/text/Numbers.h"
#include "game/core/DebugTool.h"
#include "game/core/ExtensionUtils.h"
#include "game/save/records/SmallRecords.h"
#include "game/text/ScriptLocalization.h"

// The first length is drawn here; the range is kept so that Reset can draw again.
Timer::Timer(RangeF lifeRange) : Timer(lifeRange.Random()) { m_timeRange = lifeRange; }

void Timer::InitFromSaveData(const SaveData_Timer& data) {
    m_timeLeft = data.m_timeLeft;
    m_originalTime = data.m_originalTime;
    if (data.m_timeRange) m_timeRange = RangeF(*data.m_timeRange);
}

SaveData_Timer Timer::GetSaveDataObject() const {
    SaveData_Timer data{m_timeLeft, m_originalTime, {}};
    if (m_timeRange) data.m_timeRange = m_timeRange->GetSaveDataObject();
    return data;
}

void Timer::SetOriginalTime(float newLifetime) {
    m_originalTime = newLifetime;
    // A shorter length cuts the time left, while a longer one leaves it as it is.
    m_timeLeft = std::min(m_timeLeft, newLifetime);
}

void Timer::UpdateWithClamp(float deltaTime, bool clamp) {
    m_timeLeft -= deltaTime;
    if (!clamp) return;
    // Only the end towards which the time moves is checked: 0 when it runs down, the full length
    // when it is wound back.
    if (deltaTime > 0) m_timeLeft = std::max(m_timeLeft, 0.0f);
    if (deltaTime < 0) m_timeLeft = std::min(m_timeLeft, m_originalTime);
}

void Timer::Reset() {
    // Set replaces the full length too, so the percentages then refer to the newly drawn one.
    if (m_timeRange)
        Set(m_timeRange->Random());
    else
        m_timeLeft = m_originalTime;
}

std::string Timer::ToString() const { return "Timer: " + Numbers::ToText(m_timeLeft); }

std::string Timer::GetDisplayString(bool justNumb) const {
    return justNumb ? ExtensionUtils::ParseTimer(m_timeLeft) : GetDisplayString(m_timeLeft, false);
}

std::string Timer::GetDisplayString(float totalSeconds, bool addLeadingZeros, int numberOfSignificantSections) {
    // This only reports. CountdownText goes on and treats any number but 1 and 2 as three
    // sections.
    if (numberOfSignificantSections < 1 || numberOfSignificantSections > 3)
        DebugTool::LogError("Timer.GetDisplayString() only handles 1-3 significant sections. You are asking for: {}",
                            numberOfSignificantSections);
    CountdownUnits units{ScriptLocalization::Get("Script/Time_Abbreviation_Hours"),
                         ScriptLocalization::Get("Script/Time_Abbreviation_Minutes"),
                         ScriptLocalization::Get("Script/Time_Abbreviation_Seconds")};
    return CountdownText(int(totalSeconds), addLeadingZeros, numberOfSignificantSections, units, " ");
}

std::string CountdownText(int totalSeconds, bool addLeadingZeros, int sections, const CountdownUnits& units,
                          std::string_view separator) {
    // Widened first, because the lowest int has no positive counterpart. The sign is lost: -65
    // reads like 65.
    int64_t all = std::abs(int64_t(totalSeconds)), hours = all / 3600, minutes = all / 60 % 60, seconds = all % 60;
    auto text = [&](int64_t number, const std::string& unit) {
        return (addLeadingZeros && number < 10 ? "0" : "") + std::to_string(number) + unit;
    };
    std::string front;
    if (hours > 0) {
        // 3725 seconds are 1h 2m 5s in three sections, 1h 3m in two and 2h in one. The hours never
        // get a leading zero.
        if (sections == 1) return std::to_string(hours + 1) + units.hours;
        front = fmt::format("{}{}{}", hours, units.hours, separator);
        if (sections == 2) return front + text(minutes + 1, units.minutes);
    } else if (minutes == 0)
        return text(seconds, units.seconds);
    else if (sections == 1)
        return text(minutes + 1, units.minutes);
    // Reached with three sections, or with two below an hour, where the front is empty: 125
    // seconds give 2m 5s. Seconds are shown as they are.
    return fmt::format("{}{}{}{}", front, text(minutes, units.minutes), separator, text(seconds, units.seconds));
}

std::string Timer::GetDisplayStringByChar() const {
    // A timer that has run past its end shows zero, not a negative time.
    int left = std::max(int(m_timeLeft), 0);
    if (left < 86400) return ExtensionUtils::ParseTimer(left);
    // The days aren't wrapped: 90061 seconds give "01:01:01:01".
    return fmt::format("{:02}:{:02}:{:02}:{:02}", left / 86400, left / 3600 % 24, left / 60 % 60, left % 60);
}
