/*
 * Grows an object a little with each call and shrinks it when the calls cease. GrowTo sets a frame
 * count to zero, and EachFrame waits for that count before it shrinks.
 */
#include "game/ui/motion/GameObjectTouchScale.h"

#include "engine/host/Clock.h"

DESCRIBE(GameObjectTouchScale, maxScaleAddPressed, maxScaleAddHovered)

void GameObjectTouchScale::GrowTo(float added) {
    SetEnabled(true);
    float step = scalePerSecond * Clock::FrameTime();
    // Never shrinks: an object pressed to 1.35 keeps that size when it is then only hovered,
    // though the limit is now 1.16.
    auto grow = [&](float now, float rest) { return std::max(now, std::min(now + step, rest + added)); };
    Vec3 now = Object().LocalScale(), rest = m_originalScale;
    Object().SetLocalScale({grow(now.x, rest.x), grow(now.y, rest.y), grow(now.z, rest.z)});
    m_framesWithNoIncrease = 0;
}

// It rests, and costs nothing, once it has its own size again.
void GameObjectTouchScale::EachFrame() {
    if (++m_framesWithNoIncrease < 4) return;
    float step = scalePerSecond * Clock::FrameTime();
    Vec3 now = Object().LocalScale(), rest = m_originalScale;
    Object().SetLocalScale(
        {std::max(now.x - step, rest.x), std::max(now.y - step, rest.y), std::max(now.z - step, rest.z)});
    // The maximum lands exactly on the resting size, so this comparison holds in the end.
    if (Object().LocalScale() == rest) SetEnabled(false);
}
