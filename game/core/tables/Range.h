// Ranges of numbers as tables give them. Where a range may be missing, it is held as std::optional.
#pragma once

#include <string>

struct SaveData_RangeF;

class RangeF {
public:
    float Min = 0, Max = 0;

    constexpr RangeF() = default;
    constexpr RangeF(float min, float max) : Min(min), Max(max) {}
    explicit RangeF(const SaveData_RangeF& data);
    SaveData_RangeF GetSaveDataObject() const;

    float Span() const;
    float Midpoint() const { return Min + (Max - Min) * 0.5f; }
    float Random() const;
    float GetValueAtPercentOfRange(float percent) const { return Min + (Max - Min) * percent; }  // a fraction
    float GetPercentOfRangeAtValue(float value) const { return (value - Min) / Span(); }
    void ClampMinAt(float clamp);
    bool Contains(float f) const { return Min <= f && f <= Max; }
    float ClampF(float f) const { return f < Min ? Min : f > Max ? Max : f; }
    std::string ToString() const;
};

class RangeI {
public:
    int Min = 0, Max = 0;

    constexpr RangeI() = default;
    constexpr RangeI(int min, int max) : Min(min), Max(max) {}

    float Midpoint() const { return float(Max - Min) * 0.5f + float(Min); }
    int GetValueAtPercentOfRange(float percent) const { return Min + int(float(Max - Min) * percent); }  // a fraction
    bool Contains(int val) const { return Min <= val && val < Max; }  // unlike the draws, without the maximum
    int Random() const;                                               // both ends included
    std::string ToString() const;
    std::string ToReadableString() const;
};
