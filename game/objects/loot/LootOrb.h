// The bubble that holds what finds no room on the board, and gives it back when tapped.
#pragma once

#include <span>
#include <string>
#include <vector>

#include "engine/render/SpriteRenderer.h"
#include "game/objects/loot/LootBundle.h"

class LootOrb : public Component {
    DESCRIBED(LootOrb, Component)
public:
    std::vector<Ref<SpriteRenderer>> treasureRenderer;  // slots inside the bubble
    Ref<SpriteRenderer> panelUp, panelDowm;             // its front and its back

    // Each answers the orb's board object, which the caller places.
    static DrawnObject* Create(const std::string& name);
    static DrawnObject* Create(LootTable& table, int items);
    static DrawnObject* Create(LootBundle& bundle);  // empties it
    static DrawnObject* Create(const std::vector<LootBundle::Record>& records);
    // With the object's own record, where it stands; the caller destroys the object.
    static DrawnObject* CreateFromInstance(DrawnObject& object);
    // What an object is; for an orb the first thing that waits in it.
    static const MatchObjectDefinition& KindOf(DrawnObject& object);

    void AddTreasure(const std::string& name);
    void AddTreasure(LootBundle::Record record);
    void AddAllTreasures(const LootBundle& bundle);
    void Refresh();  // shows what it holds, and is worth as much

    void ChangeSort();  // a place of its own in the drawing order
    void SlecteLootorb();
    void DeselectLootorb();

protected:
    void Created() override;
    void Started() override;

private:
    static LootOrb* Make();
    void SetDefaultLootIfNeeded();
    void ChangeSort(int order);

    Ref<DrawnObject> m_drawnObject;
    int curSort = 0;
    bool isTempChange = false;
};
