// The bag of the ocean island, in which the player keeps fish. It is saved with the island.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/Event.h"
#include "game/core/Singletons.h"
#include "game/objects/DrawnBag.h"

class DrawnObject;

class BagDrawnManager : public SingletonMgr<BagDrawnManager> {
public:
    void SetDrawnToBag(const std::string& prefabName);
    bool TakeFish(const std::string& prefabName);  // whether there was one to take out
    std::vector<SaveData_BagDrawn> Fish() const;   // by kind
    int GetBagFishCount() const;                   // of which the bag takes so many
    int BagCapcity() const;

    // The bag's panel shows the species of what is dragged on the board.
    void UpdateClickDrawnBagPanelChange(DrawnObject& drawn) { OnDrag(&drawn); }
    void UpdateReleaseDrawnBagPanelChange() { OnDrag(nullptr); }

    Event<> OnChange;
    Event<DrawnObject*> OnDrag;  // none: it was let go
};
