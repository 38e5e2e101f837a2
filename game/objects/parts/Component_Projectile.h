// A round: it lies in the launcher, flies to its target, hurts it and is gone.
#pragma once

#include "engine/scene/SceneObject.h"
#include "game/core/time/Timer.h"

class Component_BurstToTarget;
class DrawnObject;
class ProjectileDefinition;

class Component_Projectile : public Component {
    DESCRIBED(Component_Projectile, Component)
public:
    void Init(const ProjectileDefinition& definition);
    void Chambered();
    void ShootAt(DrawnObject& target);

protected:
    void EachFrame() override;

private:
    void HitTarget();

    const ProjectileDefinition* m_projectileDef = nullptr;
    Ref<DrawnObject> m_owner, m_target;
    bool m_targetSet = false;
    Timer m_maxLifetime{60.0f};
    Ref<Component_BurstToTarget> m_burstComponent;
};
