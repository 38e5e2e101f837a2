// Makes things around its object from time to time, such as the dew of a spring.
#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"
#include "game/core/time/Timer.h"

class Component_ProgressMeter;
class DrawnObject;
class SpawnBehaviorDefinition;

class Component_Spawner : public Component {
    DESCRIBED(Component_Spawner, Component)
public:
    void Init(DrawnObject& owner) { m_drawnObject = owner; }

protected:
    void Started() override;
    void EachFrame() override;

private:
    const SpawnBehaviorDefinition& Kind() const;
    void TrySpawn();
    bool SpawnSomething();
    void ShowCharges();

    Ref<DrawnObject> m_drawnObject;
    Ref<Component_ProgressMeter> m_progressMeter;
    Timer m_pulse;  // begins anew with each load
};

// Below a spawner that is exhausted some day: of its pictures so many show as it has charges left.
class SpawnVisualizer : public Component {
    DESCRIBED(SpawnVisualizer, Component)
public:
    void AlignToSpawnCount(int charges);
};
