// Which islands lie beside the home island now, and which lay there before.
#pragma once

#include <memory>
#include <string>

#include "engine/host/Log.h"

class RaceManager;

class TravelManager {
public:
    TravelManager() { UNBUILT("the schedule of islands"); }

    // The races that run now.
    std::shared_ptr<RaceManager> mainRaceMnager, serverRaceMnager, serverRaceMnager_Chain, serverRaceMnager_Magic;

    // The levels of this period; empty when there is none.
    std::string CurrentActivityLevelName, CurrentActivityLevelName_Special, ServerActivityName, ServerActivityName_GP,
        ServerActivityName_Chain, ServerActivityName_Magic;
    // Those of the past one.
    std::string LastActivityLevelName, CurrentActivityLevelName_Special_Last, LastServerActivityName_GP,
        LastServerActivityName_Chain, LastServerActivityName_Magic, LastServerActivityName;
};
