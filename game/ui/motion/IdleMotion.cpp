/*
 * Moves, scales, turns and fades parts of the screen, mostly by looping tweens. These carry the
 * class name, by which they are stopped without touching others on the same object; the floating
 * motion is computed each frame instead.
 */
#include "game/ui/motion/IdleMotion.h"

#include "engine/host/Clock.h"
#include "engine/ui/Widget.h"

DESCRIBE(IdleMotion, tweenTr)
DESCRIBE(Tween_Scale, initScale, toScale, scaleTime, ShowTween, StopTween)
DESCRIBE(HintTween, showTime, toScale, interval, showEase)
DESCRIBE(UpDownTween, addOffset, upTime, upEase, ShowTween, StopTween)
DESCRIBE(BubbleTween, offset, speed)
DESCRIBE(SandglassTwen, delayTime, rotateAddValue, rotateTime, waitTime)
DESCRIBE(FadeTween, fadeValue, eachTweenTime, delayTime, fadeCount, ease)

void Tween_Scale::ShowTween() {
    isShowing = true;
    // Set first, because the loop swings between the size at its start and toScale.
    Target().SetLocalScale(initScale);
    Tweens::ScaleTo(Target(), toScale, scaleTime).Name(className).Loop(TweenLoop::PingPong);
}
void Tween_Scale::StopTween() {
    isShowing = false;
    Tweens::Stop(Target(), {.name = className});
    Target().SetLocalScale(initScale);
}

void HintTween::Pulse() {
    isShowTeen = true;
    // The end puts the size straight back to 1 and starts the pause, so with the usual values a
    // pulse comes about every 1.05 seconds.
    Tweens::ScaleTo(Target(), toScale, showTime).Ease(showEase).OnEnd(this, [this] {
        isShowTeen = false;
        rest = interval;
        Target().SetLocalScale(1);
    });
}
void HintTween::EachFrame() {
    if (!isShowTeen && (rest -= Clock::FrameTime()) <= 0) Pulse();
}

void UpDownTween::Started() {
    initPos = Target().LocalPosition();
    ShowTween();
}
void UpDownTween::ShowTween() {
    // Without this a second call would lay another loop over the first.
    StopTween();
    Tweens::MoveTo(Target(), initPos + Vec3{0, addOffset}, upTime, Axes::Y)
        .Name(className)
        .Ease(upEase)
        .Loop(TweenLoop::PingPong);
}
void UpDownTween::StopTween() { Tweens::Stop(Target(), {.name = className}); }

void BubbleTween::EachFrame() {
    time += Clock::FrameTime();
    // Speed changes the height and not the pace: offset 5 and speed 2 swing 10 each way.
    Target().SetLocalPosition(initPos + Vec3{0, offset * std::sin(time) * speed});
}

Routine SandglassTwen::Turn() {
    // Finishes a turn that was cut off, so that the next begins from a full one.
    Tweens::Complete(Target(), {.name = className});
    co_await WaitSeconds(delayTime);
    for (;;) {
        co_await Tweens::RotateBy(Target(), {0, 0, rotateAddValue}, rotateTime).Name(className);
        co_await WaitSeconds(waitTime);
    }
}

void FadeTween::Enabled() {
    Object().GetOrAdd<Widget>().color.a = 1;
    Tweens::Stop(Object(), {.name = className});
    // Eight ways of 0.8 seconds take 6.4 and end opaque; an odd count would end at fadeValue, and
    // the last step sets it back to 1.
    Tweens::FadeTo(Object(), fadeValue, eachTweenTime)
        .Name(className)
        .Ease(ease)
        .Delay(delayTime)
        .Loop(TweenLoop::PingPong, fadeCount)
        .OnEnd(this, [this] { Get<Widget>()->color.a = 1; });
}
