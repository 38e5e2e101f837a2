// Values that move over time: places, scales, turns, colours, numbers.
//
//     Tweens::MoveTo(icon, {0, 40}, 0.3f).Ease(Ease::OutBack).Delay(0.1f).OnEnd(this, [this] { Land(); });
//     Tweens::ScaleBy(partner, 1.15f, 0.3f).Name("PotentialMatch").Loop(TweenLoop::PingPong);
//     co_await Tweens::FadeTo(panel, 0, 0.2f);
//     Tweens::Stop(partner, {.name = "PotentialMatch"});
//
// The start is read when the tween begins, after its delay. A tween goes on while its object is hidden. One that is
// stopped, or whose object is destroyed, ends without its call-backs. One of no duration runs its step and its end.
#pragma once

#include <array>
#include <functional>
#include <string>
#include <string_view>

#include "engine/render/Tinted.h"
#include "engine/scene/Event.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Ease.h"

// Forth and back again and again, or from the start each time.
ENUMERATION(TweenLoop, None, Restart, PingPong)

// Which axes a tween writes; several that write different axes run side by side.
enum class Axes { X = 1, Y = 2, Z = 4, XY = 3, XYZ = 7 };

// A running tween, to set it up, to wait for it, or to end it. It may be kept and copied; once the tween has ended,
// nothing happens.
class TweenHandle {
public:
    TweenHandle Name(std::string_view name);
    TweenHandle Ease(::Ease ease);  // OutQuad unless told otherwise
    TweenHandle Ease(Curve curve);
    TweenHandle Delay(float seconds);
    TweenHandle Loop(TweenLoop loop, int passes = endless);  // forth is one pass, back another
    TweenHandle InWorld();                                   // moves and turns are local unless told otherwise
    TweenHandle AtSpeed();                                   // the duration given is a speed, in units a second
    TweenHandle RealTime();                                  // the time scale doesn't matter
    TweenHandle FacePath();                                  // turns the x axis along the way, in the plane

    // A later call-back of the same kind replaces the earlier one.
    TweenHandle OnStart(CallOwner owner, std::function<void()> call);  // as each pass begins
    TweenHandle OnStep(CallOwner owner, std::function<void()> call);   // after each change
    TweenHandle OnPass(CallOwner owner, std::function<void()> call);   // as each pass ends, the last one too
    TweenHandle OnEnd(CallOwner owner, std::function<void()> call);

    bool IsDone() const;
    void Stop();      // leaves the value where it is
    void Complete();  // goes to the end at once and runs OnEnd; an endless one goes to the end of its pass
    void Pause();
    void Resume();

    static constexpr int endless = -1;

private:
    friend class Tweens;
    template <class Change>
    TweenHandle Set(Change&& change);

    uint32_t place = 0, generation = 0;
};

// Picks tweens by name and by the beginning of their kind: "Move" finds MoveTo, MoveBy and MoveAlong.
struct TweenFilter {
    std::string_view name = {};
    std::string_view kind = {};
};

class Tweens {
public:
    static TweenHandle MoveTo(SceneObject& object, Vec3 to, float seconds, Axes axes = Axes::XYZ);
    static TweenHandle MoveBy(SceneObject& object, Vec3 by, float seconds);
    // Along a cubic curve: start, two points that pull, end; in the world.
    static TweenHandle MoveAlong(SceneObject& object, const std::array<Vec3, 4>& curve, float seconds);
    static TweenHandle ScaleTo(SceneObject& object, Vec3 to, float seconds, Axes axes = Axes::XYZ);
    static TweenHandle ScaleTo(SceneObject& object, float to, float seconds);
    static TweenHandle ScaleBy(SceneObject& object, float factor, float seconds, Axes axes = Axes::XY);
    static TweenHandle RotateTo(SceneObject& object, Vec3 angles, float seconds,
                                Axes axes = Axes::XYZ);  // shortest way
    static TweenHandle RotateBy(SceneObject& object, Vec3 angles, float seconds);
    // Jumps out by the amount and wobbles back to where it was.
    static TweenHandle PunchPosition(SceneObject& object, Vec3 amount, float seconds);
    static TweenHandle PunchScale(SceneObject& object, Vec3 amount, float seconds);
    // Trembles by up to the amount, less and less.
    static TweenHandle ShakePosition(SceneObject& object, Vec3 amount, float seconds, int swingsPerSecond = 20);
    // The colour of the object's first Tinted component.
    static TweenHandle TintTo(SceneObject& object, Color to, float seconds);
    static TweenHandle FadeTo(SceneObject& object, float alpha, float seconds);
    // Numbers, handed to `step`; it ends with its owner. The last step has the exact end.
    static TweenHandle Value(CallOwner owner, float from, float to, float seconds, std::function<void(float)> step);
    static TweenHandle IntValue(CallOwner owner, int from, int to, float seconds, std::function<void(int)> step);

    // Those on exactly this object, not on its children; numbers belong to no object.
    static void Stop(const SceneObject& object, TweenFilter which = {});
    static void Complete(const SceneObject& object, TweenFilter which = {});
    static int Count(const SceneObject& object, TweenFilter which = {});

    static void Step();  // the frame's share
    static void Reset();

private:
    static TweenHandle HandleOf(uint32_t place);
};
