// A layer of scenery that follows the view a little or runs against it, so that it seems to lie deeper or nearer. Its
// children are the pieces; those that leave the view may come back on its other side.
#pragma once

#include "engine/scene/SceneObject.h"

ENUMERATION(ParallaxTypeID, Background, Foreground)

class ParallaxLayer : public Component {
    DESCRIBED(ParallaxLayer, Component)
public:
    Ref<SceneObject> m_cameraOriginPoint;  // where the view is when the layer lies at its own place
    ParallaxTypeID m_parallaxType = ParallaxTypeID::Background;
    float m_movementFactor = 0;
    bool m_lockX = false, m_lockY = false, m_wrapX = false, m_wrapY = false;
    // Wraps only while its edge lies between these.
    bool m_limitWrappingToRegionX = false, m_limitWrappingToRegionY = false;
    float m_wrapLimitLeft = 0, m_wrapLimitRight = 0, m_wrapLimitBottom = 0, m_wrapLimitTop = 0;

protected:
    void Started() override;
    void LateFrame() override;

private:
    void Wrap(Vec2 view);
    Vec3 m_startingLocalPosition;
    Vec2 size;  // of all pieces, with some room
};
