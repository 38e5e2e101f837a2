// Small endless motions for parts of the screen: they breathe, bob, float, turn and fade by themselves. Each moves its
// own object unless its template names another.
#pragma once

#include "engine/tween/Tweens.h"
#include "game/core/time/Timer.h"

class IdleMotion : public Component {
    DESCRIBED(IdleMotion, Component)
public:
    Ref<SceneObject> tweenTr;

protected:
    SceneObject& Target() const { return tweenTr ? *tweenTr : Object(); }
};

// Swells and shrinks, from ShowTween on.
class Tween_Scale : public IdleMotion {
    DESCRIBED(Tween_Scale, IdleMotion)
public:
    float initScale = 1, toScale = 1.1f, scaleTime = 1;
    bool isShowing = false;

    void ShowTween();
    void StopTween();
};

// Swells now and then.
class HintTween : public IdleMotion {
    DESCRIBED(HintTween, IdleMotion)
public:
    float showTime = 0.35f, toScale = 1.2f;
    float interval = 0.7f;  // from the end of one time to the next
    Ease showEase = Ease::InOutQuad;

protected:
    void Started() override { Pulse(); }
    void EachFrame() override;

private:
    void Pulse();
    bool isShowTeen = false;
    float rest = 0;
};

// Bobs up and down.
class UpDownTween : public IdleMotion {
    DESCRIBED(UpDownTween, IdleMotion)
public:
    float addOffset = 10, upTime = 0.5f;
    Ease upEase = Ease::InOutSine;

    void ShowTween();
    void StopTween();

protected:
    void Started() override;

private:
    Vec3 initPos;
};

// Floats softly, one swing in about six seconds.
class BubbleTween : public IdleMotion {
    DESCRIBED(BubbleTween, IdleMotion)
public:
    float offset = 0, speed = 2;  // it rises by their product

protected:
    void Started() override { initPos = Target().LocalPosition(); }
    void EachFrame() override;

private:
    Vec3 initPos;
    float time = 0;
};

// An hourglass that turns over.
class SandglassTwen : public IdleMotion {
    DESCRIBED(SandglassTwen, IdleMotion)
public:
    float delayTime = 0, rotateAddValue = 180, rotateTime = 0.5f;
    float waitTime = 1.6f;  // between two turns

protected:
    void Enabled() override { Run(Turn()); }

private:
    Routine Turn();
};

// Fades to and fro some times whenever it appears.
class FadeTween : public Component {
    DESCRIBED(FadeTween, Component)
public:
    float fadeValue = 0.5f, eachTweenTime = 0.8f, delayTime = 0;
    int fadeCount = 8;  // each way counts
    Ease ease = Ease::InOutSine;

protected:
    void Enabled() override;
};
