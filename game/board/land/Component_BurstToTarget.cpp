/*
 * Steers an object by adding to its velocity, each frame, a pull towards the target, so that it
 * swings in from a random start. Init comes first; without an owner and a target EachFrame does
 * nothing. Arrival isn't acted on here: it has to be asked for with ReachedTarget().
 */
#include "game/board/land/Component_BurstToTarget.h"

#include "engine/host/Clock.h"
#include "game/core/DebugTool.h"
#include "game/core/Game.h"
#include "game/objects/DrawnObject.h"

DESCRIBE(Component_BurstToTarget)

void Component_BurstToTarget::Init(SceneObject* target, Vec3 startPosition, Flight by) {
    flight = by;
    m_owner = Get<DrawnObject>();
    m_owner->SetRootPosition(startPosition.Flat());
    SetNewTarget(target);
    float x = flight.burst.Random();
    m_velocity = {x, flight.burst.Random()};
}

void Component_BurstToTarget::SetNewTarget(SceneObject* target) {
    if (target)
        m_burstTarget = target;
    else
        DebugTool::LogError("BurstToTarget Component got null as a target in SetNewTarget()");
}

bool Component_BurstToTarget::ReachedTarget() const {
    constexpr float k_hitTargetTolerance = 0.05f;
    if (!m_burstTarget || !m_owner) return false;
    float way = (m_burstTarget->Position() - m_owner->Position()).Flat().Length();
    // The way covered in one frame widens the tolerance, or a fast flight could leap over the
    // target: at speed 4 and 1/60 s it is 0.067 + 0.05 = 0.117.
    return way < m_velocity.Length() * Clock::FrameTime() + k_hitTargetTolerance;
}

void Component_BurstToTarget::EachFrame() {
    if (Game::IsSimulationPaused() || !m_burstTarget || !m_owner) return;
    float frame = Clock::FrameTime();
    secondsFlown += frame;
    Vec2 way = (m_burstTarget->Position() - m_owner->Position()).Flat();
    // Growing, or it might circle round the target for ever.
    m_velocity += way.Normalized() * (flight.acceleration * (1 + secondsFlown) * frame);
    if (float speed = m_velocity.Length(); speed > flight.maxSpeed) m_velocity *= flight.maxSpeed / speed;
    m_owner->MoveRootPosition(m_velocity * frame);
}
