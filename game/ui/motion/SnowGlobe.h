// A glass ball with snow, which drifts, and whirls up when the ball is shaken.
#pragma once

#include <deque>
#include <vector>

#include "engine/scene/SceneObject.h"

class SnowGlobeSnowSystem;

class SnowGlobeSnowParticle : public Component {
    DESCRIBED(SnowGlobeSnowParticle, Component)
public:
    void Drift(const SnowGlobeSnowSystem& globe);
    Vec2 m_velocity;  // units a second

protected:
    void Created() override;

private:
    void Turn();
    Vec2 m_turn;
    Vec3 m_previousLocalPosition;
};

class SnowGlobeSnowSystem : public Component {
    DESCRIBED(SnowGlobeSnowSystem, Component)
public:
    Ref<SceneObject> m_sideMarker_left, m_sideMarker_right;  // on its rim

    bool WasShaken = false;  // in this frame
    Vec2 ResidualVelocity;
    float GlobeRadius() const { return m_globeRadius; }

protected:
    void Started() override;
    void EachFrame() override;

private:
    bool HasMovement = false;
    std::deque<Vec2> m_moveHistory;
    Vec3 m_previousPosition;
    float m_globeRadius = 0;
    std::vector<Ref<SnowGlobeSnowParticle>> m_snow;
};
