// Flies what it lies on to a target: off in any direction first, then drawn in ever faster.
#pragma once

#include "engine/scene/SceneObject.h"
#include "game/core/tables/Range.h"

class DrawnObject;

class Component_BurstToTarget : public Component {
    DESCRIBED(Component_BurstToTarget, Component)
public:
    struct Flight {
        RangeF burst{-2, 2};  // of each part of the velocity with which it starts
        float acceleration = 10, maxSpeed = 4;
    };
    void Init(SceneObject* target, Vec3 startPosition, Flight flight);
    void Init(SceneObject* target, Vec3 startPosition) { Init(target, startPosition, Flight()); }
    void SetNewTarget(SceneObject* target);
    bool ReachedTarget() const;

protected:
    void EachFrame() override;

private:
    Ref<SceneObject> m_burstTarget;
    Ref<DrawnObject> m_owner;
    Vec2 m_velocity;
    Flight flight;
    float secondsFlown = 0;
};
