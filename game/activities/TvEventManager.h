// The live event and its level.
#pragma once

#include <string>

#include "engine/host/Log.h"

class TvEventManager {
public:
    static bool IsLiveLevel(const std::string& levelID) {
        UNBUILT("live events");
        return false;
    }
    static void FetchNewEventIfDue() { UNBUILT("live events"); }
};
