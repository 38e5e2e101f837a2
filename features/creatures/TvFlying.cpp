/*
 * Waits a random delay, then hands the object to an endless up-and-down tween.
 */
#include "features/creatures/TvFlying.h"

#include "engine/tween/Tweens.h"

DESCRIBE(TvFlying)

void TvFlying::Init(float displacementY, float animationDuration, RangeF animationDelayRange) {
    this->displacementY = displacementY;
    this->animationDuration = animationDuration;
    this->animationDelayRange = animationDelayRange;
}

void TvFlying::StartFlying() {
    // A start during the wait drops the earlier routine, so only one tween comes of it.
    flight.Stop();
    SetEnabled(true);
    flight = Run(FlyingLoop());
}
void TvFlying::StopFlying() {
    SetEnabled(false);
    flight.Stop();
}

Routine TvFlying::FlyingLoop() {
    co_await WaitSeconds(animationDelayRange.Random());
    // Measured after the wait, so it starts from wherever the object is by then.
    Vec3 up = Object().LocalPosition() + Vec3{0, displacementY, 0};
    Tweens::MoveTo(Object(), up, animationDuration, Axes::Y).Ease(Ease::InOutQuad).Loop(TweenLoop::PingPong);
}
