// Life that flies over the board and heals dead land, or hurts the weakest enemy. With nothing left to do it counts as
// points. How much it heals is its object's strength.
#pragma once

#include "engine/scene/Component.h"

class Cell;
class Component_BurstToTarget;
class DrawnObject;
class SceneObject;

class Component_LifeParticle : public Component {
    DESCRIBED(Component_LifeParticle, Component)
protected:
    void Started() override;
    void EachFrame() override;

private:
    static constexpr int k_numTargetsToChooseFrom = 3;

    bool HasValidTarget() const;
    bool ChooseNewTarget();  // false when it has died for want of one
    Cell* ChooseTile() const;
    SceneObject* Target() const;
    bool HasArrived() const;
    void Hit();

    Ref<Cell> m_targetTile;
    Ref<DrawnObject> m_targetEnemy;
    Ref<DrawnObject> m_drawnObject;
    Ref<Component_BurstToTarget> m_componentBurstToTarget;
};
