/*
 * Once a frame the place is compared with that of the frame before, and the sign of the difference
 * chooses the side. ContinueFlip then turns the figure about y, to 180 for right and 0 for left.
 */
#include "game/ui/motion/TvRotator.h"

#include "engine/host/Clock.h"

DESCRIBE(TvRotator)

using enum TvRotator::FacingDirectionID;

void TvRotator::Started() {
    m_previousPosition = Place();
    m_unflippedRotation = Object().LocalAngles();
}

void TvRotator::FlipIfNeeded() {
    float way = Way();
    if (way > 0 && m_facing != Right) m_facing = FlippingRight;
    if (way < 0 && m_facing != Left) m_facing = FlippingLeft;
}

void TvRotator::ContinueFlip() {
    bool toRight = m_facing == FlippingRight;
    float step = k_degreesPerSecond * Clock::FrameTime();
    // A frame of 0.02 s turns by 18 degrees. The clamp makes the last step land exactly on the
    // end, which the comparison below needs.
    float turn = std::clamp(Object().LocalAngles().y + (toRight ? step : -step), 0.0f, 180.0f);
    Object().SetLocalAngles({m_unflippedRotation.x, turn, m_unflippedRotation.z});
    if (turn == (toRight ? 180 : 0)) m_facing = toRight ? Right : Left;
}

void TvRotator::LateFrame() {
    FlipIfNeeded();
    if (InTheMiddleOfAFlip()) ContinueFlip();
    m_previousPosition = Place();
}
