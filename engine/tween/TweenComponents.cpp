/*
 * Moves `way` between 0 and 1 by the frame's time and hands its eased share to Apply, which each
 * kind of tween fills in. Play sets the direction, and Advance moves, applies and decides at an
 * end whether to turn, start over or stop.
 */
#include "engine/tween/TweenComponents.h"

#include "engine/host/Clock.h"

DESCRIBE(TweenComponent, duration, ease, loop, playsAtOnce, PlayForward, PlayReverse)
DESCRIBE(PositionTween, from, to)
DESCRIBE(AlphaTween, from, to)

void TweenComponent::Enabled() {
    if (playsAtOnce) Restart();
}

void TweenComponent::Restart() {
    way = 0;
    PlayForward();
}

void TweenComponent::Play(int towards) {
    direction = towards;
    // Applies the present share at once, before the next frame. At the end it's heading for, this
    // already finishes the play.
    Advance(0);
}

void TweenComponent::EachFrame() {
    if (direction != 0) Advance(Clock::FrameTime());
}

void TweenComponent::Advance(float seconds) {
    way += duration > 0 ? seconds / duration * float(direction) : float(direction);
    const bool ends = direction > 0 ? way >= 1 : way <= 0;
    way = std::clamp(way, 0.f, 1.f);
    Apply(Eased(ease, way));
    if (!ends) return;
    if (loop == TweenLoop::PingPong && duration > 0)
        direction = -direction;
    else if (loop == TweenLoop::Restart && duration > 0)
        way = direction > 0 ? 0.f : 1.f;
    else
        direction = 0;
    // Raised at each end, also while looping, and last, so that a handler may start another play.
    OnFinished();
}

void PositionTween::Slide(Vec3 target, float seconds) {
    // Must be read before Restart, which already writes `from` to the object.
    from = Object().LocalPosition();
    to = target;
    duration = seconds;
    Restart();
}

void AlphaTween::Apply(float share) {
    if (Tinted* tinted = Get<Tinted>()) tinted->SetTint(tinted->Tint().WithAlpha(Lerp(from, to, share)));
}
