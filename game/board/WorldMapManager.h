// The world map: its level nodes, and the way from it into a level.
#pragma once

#include <string>

#include "engine/host/Log.h"

class WorldMapManager {
public:
    static void Init() { UNBUILT("the world map"); }
    // Its record is restored and its music starts.
    static void OnWorldFinishedLoading() { UNBUILT("the world map"); }
    static void Save() {}
    static void RefreshTowerActiveState() { UNBUILT("the world map"); }  // after a win
    // False when the level can't be entered now. May leave a step that leads back to the map.
    static bool TryEnterLevelAndChargeProperEnergyCost(const std::string& levelID, bool addToBackPath) {
        UNBUILT("entering levels from the world map");
        return false;
    }
};
