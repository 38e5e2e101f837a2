// Small records that others nest: a point in time, a countdown, a float range.
#pragma once

#include <cstdint>
#include <optional>

class TvBinaryReader;
class TvBinaryWriter;

struct SaveData_RangeF {
    float m_min = 0, m_max = 0;
};

struct SaveData_Timer {
    float m_timeLeft = 0, m_originalTime = 0;
    std::optional<SaveData_RangeF> m_timeRange;
};

struct SaveData_TimeStamp {
    uint64_t m_timestamp = 0;  // Unix seconds, UTC; 0 stands for no date

    void Write(TvBinaryWriter& w) const;
    void Read(TvBinaryReader& r);
};
