// What the player keeps in an island's bag.
#pragma once

#include <string>

#include "engine/host/Log.h"
#include "game/core/Singletons.h"

class DrawnObject;

class BagDrawnManager : public SingletonMgr<BagDrawnManager> {
public:
    void SetDrawnToBag(const std::string& prefabName) { UNBUILT("the bags of the islands"); }
    // On the fish island the bag's panel marks the kind that is being dragged.
    void UpdateClickDrawnBagPanelChange(DrawnObject& drawn) {}
    void UpdateReleaseDrawnBagPanelChange() {}
};
