/*
 * Plays an endless loop in which the finger appears, presses, travels, lifts and vanishes.
 * MoveFinger starts it over with a new goal; the child image is scaled and hidden while the object
 * itself moves.
 */
#include "features/guides/GuideFingerMono.h"

#include "engine/tween/Tweens.h"

DESCRIBE(GuideFingerMono, moveTime, delayTime)

void GuideFingerMono::MoveFinger(Vec3 to, bool isLocal) {
    moving.Stop();
    // Stopping the routine alone would leave a tween under way, which would pull against the new
    // path.
    Tweens::Stop(Object());
    // The start is read once, so each round begins at the same place.
    moving = Run(Move(Object().LocalPosition(), to, isLocal));
}

Routine GuideFingerMono::Move(Vec3 from, Vec3 to, bool isLocal) {
    SceneObject* image = Object().Child(0);
    if (!image) co_return;
    constexpr float touch = 0.25f;
    // Hidden at the start and after each round, so the jump back isn't seen.
    for (image->SetActive(false);; image->SetActive(false)) {
        co_await WaitSeconds(delayTime);
        Object().SetLocalPosition(from);
        image->SetActive(true);
        // It comes down on the thing first.
        image->SetLocalScale(1.25f);
        co_await Tweens::ScaleTo(*image, 1, touch);
        TweenHandle way = Tweens::MoveTo(Object(), to, moveTime).Ease(Ease::InOutQuad);
        // The start is in any case a local position; the flag concerns the goal alone.
        co_await (isLocal ? way : way.InWorld());
        co_await Tweens::ScaleTo(*image, 1.25f, touch);
    }
}
