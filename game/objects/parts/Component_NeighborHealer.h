// Heals the land around its object after a while, or when it is tapped, and is used up by that. On dead land it sleeps
// until the land beside it lives, and then heals its own cell first.
//
// The kind's row names who wakes it: "NeighborHealerActivate" under "Adjacent Tile Restored Callback", and
// "CustomCall_NeighborHealerActivate" under "On Tap: Custom Script".
#pragma once

#include "engine/scene/SceneObject.h"
#include "game/core/time/Timer.h"

class DrawnObject;

ENUMERATION(NeighborHealStateID, NotStarted, CountDownBeforeVFX, PlayVFX, CountDownToHeal, Done)

class Component_NeighborHealer : public Component {
    DESCRIBED(Component_NeighborHealer, Component)
public:
    static constexpr float secondsBefore = 10, secondsOfVFX = 0.75f;

    Ref<SceneObject> glow;  // shows from the moment when it is about to heal

    void Tapped();  // it waits no longer
    void NeighborWasHealed();

protected:
    void Created() override;
    void Started() override;
    void EachFrame() override;

private:
    bool IsSelfHealed() const;
    void HealSelf();
    void HealNeighbors();

    Ref<DrawnObject> m_drawnObject;
    NeighborHealStateID m_state = NeighborHealStateID::NotStarted;
    Timer m_delayTimer{secondsBefore};
};
