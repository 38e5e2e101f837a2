// Runs the taps of one board object: its drops, its effects and its named handler. It is there from the first tap to
// the last one.
#pragma once

#include "engine/scene/SceneObject.h"

class DrawnObject;
class OnTapBehaviorDefinition;

class Component_OnTapBehavior : public Component {
    DESCRIBED(Component_OnTapBehavior, Component)
public:
    void Tap();

    // ---- for the named handlers ----
    DrawnObject& Owner() const { return *m_owner; }
    const OnTapBehaviorDefinition& Behavior() const { return *m_behavior; }
    void RefundATap();
    void PositionTapSpawn(DrawnObject& spawned);
    bool m_tapBehaviorSuccess = true;
    int m_lootLeftToDrop = 0;  // of this tap

protected:
    void Created() override;

private:
    void SetDropCountToItemsLeftInCustomLootBundleIfAvailable();
    void DropLoot_UseLootOrbs();
    void DropLoot_NotInOrbs();
    void DropBonus();
    void CheckForDoneWithAllTaps();

    Ref<DrawnObject> m_owner;
    const OnTapBehaviorDefinition* m_behavior = nullptr;
};
