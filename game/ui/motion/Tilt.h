// What moves with the device in the player's hand.
#pragma once

#include <deque>

#include "engine/scene/SceneObject.h"
#include "game/core/Singletons.h"
#include "game/core/time/Timer.h"

// The tilt since the view came to rest.
class Accelerometer : public Component, public SingleMono<Accelerometer> {
    DESCRIBED(Accelerometer, Component)
public:
    Vec3 RestPoint, RestDelta, Current;  // since the start
    Vec3 CameraRestPoint, CameraRestDelta, CameraRestDeltaSmoothed;
    bool CameraConsideredStill() const { return m_cameraStoppedTimer.Done() && m_framesSinceCameraMovement >= 3; }

protected:
    void Created() override;
    void EachFrame() override;

private:
    static constexpr size_t K_CAMERA_REST_DELTA_SMOOTH_COUNT = 10;
    std::deque<Vec3> m_cameraRestDeltaHistory;
    Vec3 m_cameraPosition_current{0, 0, -10};
    int m_framesSinceCameraMovement = 0;
    Timer m_cameraStoppedTimer{0.5f};
    bool m_cameraRestPointUpdatedYetOnStop = false;
};

// Shifts with tilts while the view rests, and eases home when it moves.
class AccelerometerParallaxLayer : public Component {
    DESCRIBED(AccelerometerParallaxLayer, Component)
public:
    float m_acclerometerSensitivity = 0;  // units for each g

protected:
    void Started() override { m_startingLocalPosition = Object().LocalPosition(); }
    void LateFrame() override;

private:
    Vec3 m_startingLocalPosition;
};

// Moves by so much for each degree that the device is turned.
class GyroscopeEffect_TransformMovement : public Component {
    DESCRIBED(GyroscopeEffect_TransformMovement, Component)
public:
    float m_xMovementPerDegreeRotation = 1, m_yMovementPerDegreeRotation = 1;
    bool m_rotateAroundZWithYaw = false;

protected:
    void Enabled() override;
    void EachFrame() override;
    void Disabled() override;
};
