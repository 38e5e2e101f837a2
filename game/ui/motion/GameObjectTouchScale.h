// Grows while it is pressed or hovered, and shrinks back.
#pragma once

#include "engine/scene/SceneObject.h"

class GameObjectTouchScale : public Component {
    DESCRIBED(GameObjectTouchScale, Component)
public:
    float maxScaleAddPressed = 0.35f, maxScaleAddHovered = 0.16f;

    // Each frame while it is.
    void Pressed() { GrowTo(maxScaleAddPressed); }
    void Hovered() { GrowTo(maxScaleAddHovered); }

protected:
    void Created() override { m_originalScale = Object().LocalScale(); }
    void EachFrame() override;

private:
    static constexpr float scalePerSecond = 2;
    void GrowTo(float added);
    Vec3 m_originalScale;
    int m_framesWithNoIncrease = 0;
};
