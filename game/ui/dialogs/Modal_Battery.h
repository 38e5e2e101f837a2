// The choice between high performance and a battery that lasts.
#pragma once

class Modal_Battery {
public:
    static inline bool IsHighPerformance = true;
    // As the settings keep it: 1 or 0.
    static float GetPerformanceAsFloat() { return IsHighPerformance ? 1 : 0; }
    static void InitPerformanceWithFloat(float value) { IsHighPerformance = value >= 0.5f; }
};
