// Counters about the player that are kept in a save of their own.
#pragma once

class InnerMetrics {
public:
    static inline int GemsSpent = 0;
};
