/*
 * Averages the last moves of a drag into a speed and, after the release, pushes the drawn object
 * on by it until the speed has died away. Each OnDrag stops a running slide and notes a move,
 * DragReleased starts the slide, and EachFrame carries it. Where the update optimisation is on,
 * the flag of the slide also switches the component itself on and off.
 */
#include "game/board/Component_DragMomentum.h"

#include "engine/host/Clock.h"
#include "engine/host/Log.h"
#include "game/board/Board.h"
#include "game/core/KessaryAppConfig.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"

DESCRIBE(Component_DragMomentum)

void Component_DragMomentum::Started() {
    m_drawnObject = Get<DrawnObject>();
    if (!m_drawnObject) {
        Log::Error(
            "Component_DragMomentum must be added to an object that has a DrawnObject component. Can't find one on {}",
            Object().Name());
        return Destroy();
    }
    SetMomentumActive(_momentumActive);
}

void Component_DragMomentum::OnDrag(Vec2 delta) {
    SetMomentumActive(false);
    m_dragDisplacementHistory.push_back(delta);
    if (m_dragDisplacementHistory.size() > 3) m_dragDisplacementHistory.erase(m_dragDisplacementHistory.begin());
}

void Component_DragMomentum::DragReleased() {
    SetMomentumActive(true);
    m_residualDragTime.Reset();
    m_residualVelocity = {};
    // With no moves noted the loop is skipped, so nothing is divided by zero and the slide ends in
    // its first frame.
    for (Vec2 each : m_dragDisplacementHistory) m_residualVelocity += each / float(m_dragDisplacementHistory.size());
}

void Component_DragMomentum::SetMomentumActive(bool active) {
    _momentumActive = active;
    if (KessaryAppConfig::UPDATE_OPTIMISATION_ENABLED) SetEnabled(active);
}

void Component_DragMomentum::EachFrame() {
    if (!_momentumActive || !m_drawnObject) return;
    // The speed is a distance per frame. With half the time left it shrinks to 0.45 of itself, so
    // the slide brakes harder towards its end.
    m_residualVelocity *= m_residualDragTime.PercentLeft() * k_residualVelocityDieoff;
    Displace(m_residualVelocity);
    m_residualDragTime.Update(Clock::FrameTime());
    if (m_residualVelocity.Length() <= k_residualVelocityMagnitudeTolerance) SetMomentumActive(false);
}

void Component_DragMomentum::Displace(Vec2 by) {
    Vec2 target = m_drawnObject->Position2D() + by;
    if (!m_drawnObject->Definition->CanDropFarOutOfBounds &&
        !Board::Instance()->InWideBounds_WorldSpace(Vec3(target))) {
        // The step that would leave the bounds isn't taken: the object stays where it was and the
        // slide is over.
        SetMomentumActive(false);
        m_dragDisplacementHistory.clear();
    } else
        m_drawnObject->SetRootPosition(target);
}
