// Turns a flat figure towards where it goes. It looks to the left unless it was turned.
#pragma once

#include "engine/scene/SceneObject.h"

class TvRotator : public Component {
    DESCRIBED(TvRotator, Component)
public:
    NESTED_ENUMERATION(FacingDirectionID, Left, FlippingLeft, FlippingRight, Right)

    bool InTheMiddleOfAFlip() const {
        return m_facing == FacingDirectionID::FlippingLeft || m_facing == FacingDirectionID::FlippingRight;
    }
    bool LooksRight() const { return m_facing == FacingDirectionID::Right; }
    // Begins to turn when it has moved the other way.
    void FlipIfNeeded();

    static constexpr float k_degreesPerSecond = 900;

protected:
    void Started() override;
    void LateFrame() override;
    // What is watched, and how far to the right that calls it; 0 leaves it as it is.
    virtual Vec3 Place() const { return Object().Position(); }
    virtual float Way() { return Place().x - m_previousPosition.x; }

private:
    void ContinueFlip();
    FacingDirectionID m_facing = FacingDirectionID::Left;
    Vec3 m_previousPosition, m_unflippedRotation;
};
