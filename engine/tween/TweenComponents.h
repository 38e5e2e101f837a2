// Tweens that stand in templates, with both their ends, and are played to and fro: groups of the screen that slide in
// and out, marks that pulse.
#pragma once

#include "engine/tween/Tweens.h"

class TweenComponent : public Component {
    DESCRIBED(TweenComponent, Component)
public:
    float duration = 1;
    ::Ease ease = ::Ease::InOutQuad;
    TweenLoop loop = TweenLoop::None;
    bool playsAtOnce = false;  // whenever its object appears

    // From where it stands, which may be on the way. Without a duration it lands inside the call.
    void PlayForward() { Play(1); }
    void PlayReverse() { Play(-1); }
    void Stop() { direction = 0; }
    bool IsPlaying() const { return direction != 0; }

    Event<> OnFinished;

protected:
    void Restart();
    void Enabled() override;
    void EachFrame() override;
    virtual void Apply(float share) = 0;

private:
    void Play(int towards);
    void Advance(float seconds);

    float way = 0;  // 0 is the start, 1 the end
    int direction = 0;
};

class PositionTween : public TweenComponent {
    DESCRIBED(PositionTween, TweenComponent)
public:
    Vec3 from, to;  // local

    // From the present place to another; a play in reverse comes back.
    void Slide(Vec3 to, float seconds);

protected:
    void Apply(float share) override { Object().SetLocalPosition(Lerp(from, to, share)); }
};

// Of the object's first Tinted component.
class AlphaTween : public TweenComponent {
    DESCRIBED(AlphaTween, TweenComponent)
public:
    float from = 1, to = 0;

protected:
    void Apply(float share) override;
};
