// What stands off the grid slides on for a moment when the player lets go of it.
#pragma once

#include <array>

#include "engine/scene/Component.h"
#include "engine/scene/Vector.h"
#include "game/core/time/Timer.h"

class DrawnObject;

class Component_DragMomentum : public Component {
    DESCRIBED(Component_DragMomentum, Component)
public:
    void OnDrag(Vec2 delta);  // each frame of the drag
    void DragReleased();
    bool MomentumActive() const { return _momentumActive; }

protected:
    void Started() override;
    void EachFrame() override;

private:
    static constexpr float k_residualVelocityDieoff = 0.9f;
    static constexpr float k_residualVelocityMagnitudeTolerance = 0.0025f;

    void SetMomentumActive(bool active);
    void Displace(Vec2 by);

    Ref<DrawnObject> m_drawnObject;
    Timer m_residualDragTime{2.0f};
    std::vector<Vec2> m_dragDisplacementHistory;  // of the last three frames
    Vec2 m_residualVelocity;
    bool _momentumActive = false;
};
