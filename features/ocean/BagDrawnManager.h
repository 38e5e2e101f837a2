// What the player keeps in an island's bag.
#pragma once

#include <string>
#include <vector>

#include "engine/host/Log.h"
#include "game/core/Singletons.h"
#include "game/save/records/BoardRecords.h"

class DrawnObject;

class BagDrawnManager : public SingletonMgr<BagDrawnManager> {
public:
    void SetDrawnToBag(const std::string& prefabName) { UNBUILT("the bags of the islands"); }
    // The ocean island's, by kind. Whether there was one to take out.
    std::vector<SaveData_BagDrawn> Fish() const { return {}; }
    bool TakeFish(const std::string& prefabName) { return false; }
    // On the fish island the bag's panel marks the kind that is being dragged.
    void UpdateClickDrawnBagPanelChange(DrawnObject& drawn) {}
    void UpdateReleaseDrawnBagPanelChange() {}
};
