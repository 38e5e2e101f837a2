/*
 * Turns the device's sensors into small shifts of scenery. Accelerometer measures tilt against a
 * rest point that it takes anew whenever the camera has come to rest, and
 * AccelerometerParallaxLayer reads the smoothed result in LateFrame. The gyroscope component works
 * alone and adds up rotation from frame to frame.
 */
#include "game/ui/motion/Tilt.h"

#include <numbers>

#include "engine/host/Clock.h"
#include "engine/input/Sensors.h"
#include "game/board/CameraManager.h"

DESCRIBE(Accelerometer)
DESCRIBE(AccelerometerParallaxLayer, m_acclerometerSensitivity)
DESCRIBE(GyroscopeEffect_TransformMovement, m_xMovementPerDegreeRotation, m_yMovementPerDegreeRotation,
         m_rotateAroundZWithYaw)

void Accelerometer::Created() { Current = RestPoint = CameraRestPoint = Sensors::acceleration; }

void Accelerometer::EachFrame() {
    if (!CameraManager::Exists()) return;
    Current = Sensors::acceleration;
    RestDelta = Current - RestPoint;
    Vec3 before = std::exchange(m_cameraPosition_current, CameraManager::Instance()->Position());
    // Only x and y count as camera movement; a change in z doesn't disturb the rest.
    if (before.Flat() != m_cameraPosition_current.Flat()) {
        m_framesSinceCameraMovement = 0;
        m_cameraStoppedTimer.Reset();
        m_cameraRestPointUpdatedYetOnStop = false;
    } else {
        ++m_framesSinceCameraMovement;
        m_cameraStoppedTimer.Update(Clock::FrameTime());
    }
    // Happens once for each stop. Both time and frames must pass: with frames of 0.3 s the half
    // second is over after two, but the third is still awaited.
    if (CameraConsideredStill() && !std::exchange(m_cameraRestPointUpdatedYetOnStop, true)) {
        CameraRestPoint = Current;
        // Tilts measured from the old rest point would distort the mean, so the smoothed value
        // starts again from zero.
        m_cameraRestDeltaHistory.clear();
    }
    CameraRestDelta = Current - CameraRestPoint;
    m_cameraRestDeltaHistory.push_back(CameraRestDelta);
    if (m_cameraRestDeltaHistory.size() > K_CAMERA_REST_DELTA_SMOOTH_COUNT) m_cameraRestDeltaHistory.pop_front();
    Vec3 sum;
    for (Vec3 each : m_cameraRestDeltaHistory) sum = sum + each;
    CameraRestDeltaSmoothed = sum * (1 / float(m_cameraRestDeltaHistory.size()));
}

void AccelerometerParallaxLayer::LateFrame() {
    constexpr float K_COLLAPSE_RATE = 0.3f;  // of the way home, each frame
    const Accelerometer& tilt = *Accelerometer::Instance();
    Vec3 home = m_startingLocalPosition, now = Object().LocalPosition();
    if (tilt.CameraConsideredStill()) {
        Vec3 by = tilt.CameraRestDeltaSmoothed;
        // The clamp limits the shift to the sensitivity: at 0.5, a tilt of 1.4 moves the layer
        // 0.5.
        now = home + Vec3{std::clamp(by.x, -1.0f, 1.0f), std::clamp(by.y, -1.0f, 1.0f), 0} * m_acclerometerSensitivity;
    } else
        now = now + (home - now) * K_COLLAPSE_RATE;
    Object().SetLocalPosition({now.x, now.y, home.z});
}

void GyroscopeEffect_TransformMovement::Enabled() {
    if (!Sensors::hasGyroscope) return SetEnabled(false);
    Sensors::isGyroscopeOn = true;
    // Movement accumulates from the parent's origin, so an earlier local place is given up.
    Object().SetLocalPosition({});
}
void GyroscopeEffect_TransformMovement::Disabled() { Sensors::isGyroscopeOn = false; }
void GyroscopeEffect_TransformMovement::EachFrame() {
    // The rate is in radians a second: 1 for 0.02 s makes about 1.15 degrees.
    Vec3 degrees = Sensors::rotationRate * float(Clock::FrameTime() * 180 / std::numbers::pi);
    // Turning about y shifts x, and turning about x shifts y. The shift has no limit and doesn't
    // return by itself.
    Object().SetLocalPosition(
        Object().LocalPosition() +
        Vec3{-degrees.y * m_xMovementPerDegreeRotation, degrees.x * m_yMovementPerDegreeRotation, 0});
    if (m_rotateAroundZWithYaw) Object().SetLocalAngles(Object().LocalAngles() - Vec3{0, 0, degrees.z});
}
