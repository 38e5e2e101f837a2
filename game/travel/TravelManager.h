// Which islands lie beside the home island now, and which lay there before.
#pragma once

#include <string>

#include "engine/host/Log.h"

class TravelManager {
public:
    TravelManager() { UNBUILT("the schedule of islands"); }

    std::string ServerActivityName;  // the level of the server's activity island; empty when there is none
    // Levels of past periods; empty when there is none.
    std::string LastActivityLevelName, CurrentActivityLevelName_Special_Last, LastServerActivityName_GP,
        LastServerActivityName_Chain, LastServerActivityName_Magic, LastServerActivityName;
};
