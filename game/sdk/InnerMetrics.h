// Counters about the player that are kept in a save of their own.
#pragma once

#include "engine/host/Log.h"

class InnerMetrics {
public:
    static inline int GemsSpent = 0;

    static float DaysSinceFirstLogin() {
        UNBUILT("when the player first logged in");
        return 0;
    }
    static void RecordLogin();
    static inline bool eventSentDay1 = false, eventSentDay2 = false;  // the task to play on two days has heard of them
};
