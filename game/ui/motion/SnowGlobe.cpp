/*
 * Simulates snow in a globe that can be moved about. The system compares its position from frame
 * to frame, decides whether it was shaken, and only then calls Drift on each flake, so that all
 * flakes see the same WasShaken. Flakes have no frame method of their own and move in local space
 * around the centre.
 */
#include "game/ui/motion/SnowGlobe.h"

#include "engine/host/Clock.h"
#include "game/core/Globals.h"

DESCRIBE(SnowGlobeSnowParticle)
DESCRIBE(SnowGlobeSnowSystem, m_sideMarker_left, m_sideMarker_right)

static constexpr float m_velocityCap = 2, k_turnMax = 0.2f;
static Vec2 Any(float most) { return {Globals::Random(-most, most), Globals::Random(-most, most)}; }

void SnowGlobeSnowParticle::Created() {
    m_velocity = Any(m_velocityCap);
    m_turn = Any(k_turnMax);
}

void SnowGlobeSnowParticle::Drift(const SnowGlobeSnowSystem& globe) {
    constexpr float k_gravity = -0.001f;
    float seconds = Clock::FrameTime();
    // The burst can reach 2 * 50 = 100 on an axis; the clamp below brings it back to 2 within the
    // same call.
    if (globe.WasShaken) m_velocity = Any(m_velocityCap) * Globals::Random(10.0f, 50.0f);
    m_velocity.y += seconds * k_gravity;
    Vec2 place = Object().LocalPosition().Flat() + m_velocity;
    m_velocity -= m_velocity * (Globals::Random(0.0f, 0.05f) * seconds);
    m_velocity = {std::clamp(m_velocity.x, -m_velocityCap, m_velocityCap),
                  std::clamp(m_velocity.y, -m_velocityCap, m_velocityCap)};
    place += m_velocity * seconds;
    // Outside the globe the flake returns to its last accepted place. Rejected places are never
    // stored, so that one lies inside.
    if (place.Length() >= globe.GlobeRadius()) {
        place = m_previousLocalPosition.Flat();
        m_velocity = -m_velocity * (Globals::Random(0.3f, 0.6f) * seconds) + m_turn * seconds;
        // Drawn after the bounce has used the old m_turn, so the new one counts from the next hit.
        if (Globals::Chance(0.97f)) m_turn = Any(k_turnMax);
    }
    m_previousLocalPosition = {place.x, place.y, 0};
    Object().SetLocalPosition(m_previousLocalPosition);
}

void SnowGlobeSnowSystem::Started() {
    m_previousPosition = Object().Position();
    // Both markers must be set, the right one at the greater x: -3 and 3 give a radius of 3.
    m_globeRadius = (m_sideMarker_right->LocalPosition().x - m_sideMarker_left->LocalPosition().x) / 2;
    for (auto* each : Object().GetAllInChildren<SnowGlobeSnowParticle>()) m_snow.push_back(each);
}

void SnowGlobeSnowSystem::EachFrame() {
    constexpr float m_moveThreshold = 0.02f;
    constexpr size_t m_moveHistorySize = 3;
    Vec2 moved = (Object().Position() - std::exchange(m_previousPosition, Object().Position())).Flat();
    bool HadMovementLastFrame = std::exchange(
        HasMovement, std::abs(moved.x) >= m_moveThreshold || std::abs(moved.y) >= m_moveThreshold);
    m_moveHistory.push_back(moved);
    if (m_moveHistory.size() > m_moveHistorySize) m_moveHistory.pop_front();
    Vec2 sum;
    for (Vec2 each : m_moveHistory) sum += each;
    ResidualVelocity = sum / float(m_moveHistory.size());
    // The mean of up to three moves becomes a speed: 0.04 a frame at 0.02 s is 2 units a second. A
    // frame without time skips the division.
    if (Clock::FrameTime() != 0) ResidualVelocity = ResidualVelocity / Clock::FrameTime();
    // Needs two moving frames in a row and is never true twice running: steady movement gives
    // false, true, false, true.
    WasShaken = !WasShaken && HadMovementLastFrame && HasMovement;
    for (SnowGlobeSnowParticle* each : m_snow)
        if (each) each->Drift(*this);
}
