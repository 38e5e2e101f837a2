/*
 * Drives tweens frame by frame with a clock set by hand and checks where objects end up and which
 * callbacks run. The fixture's Frames moves the clock, routines and tweens on, and afterwards ends
 * and frees destroyed objects. Callbacks append to `told`, whose text gives their order. Other
 * tests cover tween components, which the scene's own frame drives, and the easing functions and
 * key curves, which need no running tween.
 */
#include "engine/tween/Tweens.h"

#include <gtest/gtest.h>

#include "engine/host/Clock.h"
#include "engine/host/Log.h"
#include "engine/resources/TemplateValue.h"
#include "engine/scene/Scene.h"
#include "engine/tween/TweenComponents.h"

namespace {

class Lamp : public Component, public Tinted {
    DESCRIBED(Lamp, Component)
public:
    Color Tint() const override { return color; }
    void SetTint(Color to) override { color = to; }
    Color color{1, 0.5f, 0, 1};
};
DESCRIBE(Lamp)

class TweensTest : public testing::Test {
protected:
    // Tweens, scene and clock outlive a single test, so all three are put back, or a time scale of
    // 0 would stop the tweens of the next one.
    void TearDown() override {
        Tweens::Reset();
        Scene::Reset();
        Clock::Reset();
    }
    // The clock must move first, because the steps after it use its new time. Scene::EachFrame
    // isn't called, so components don't get their frame hook here.
    void Frames(int count, float seconds = 1.f / 60) {
        for (int i = 0; i < count; ++i) {
            Clock::Advance(seconds);
            Routines::Step(Clock::FrameTime());
            Tweens::Step();
            Scene::EndDestroyed();
            Scene::FreeEnded();
        }
    }
    SceneObject& object = SceneObject::Create("Object");
    std::string told;
    // The closure owns a copy of the text and writes into this fixture. Nothing separates the
    // entries, so "(" and ")" come out as "()".
    auto Tell(std::string what) {
        return [this, what] { told += what; };
    }
};

TEST_F(TweensTest, TakesTheGivenTimeAndEndsExactly) {
    TweenHandle move = Tweens::MoveTo(object, {3, 4, 5}, 0.5f).Ease(Ease::InOutBack).OnEnd(nullptr, Tell("end"));
    // Half a second is 30 frames. 29 is just short of it and 31 leaves room for rounding in the
    // summed times.
    Frames(29);
    EXPECT_FALSE(move.IsDone());
    EXPECT_EQ(told, "");
    Frames(2);
    EXPECT_TRUE(move.IsDone());
    EXPECT_EQ(object.LocalPosition(), Vec3(3, 4, 5));
    EXPECT_EQ(told, "end");
}

TEST_F(TweensTest, AxesRunSideBySide) {
    object.SetLocalPosition({0, 0, 7});
    Tweens::MoveTo(object, {10, 0, 0}, 0.2f, Axes::X).Ease(Ease::Linear);
    Tweens::MoveTo(object, {0, 10, 0}, 0.4f, Axes::Y).Ease(Ease::Linear);
    Frames(12, 1.f / 60);
    EXPECT_NEAR(object.LocalPosition().x, 10, 0.01f);
    EXPECT_NEAR(object.LocalPosition().y, 5, 0.01f);
    // The target's z is 0, but neither tween was given that axis, so the 7 has to stay.
    EXPECT_EQ(object.LocalPosition().z, 7);
}

TEST_F(TweensTest, StartIsReadAfterTheDelay) {
    Tweens::MoveBy(object, {1, 0, 0}, 0.1f).Delay(0.1f);
    Frames(3);
    // After 3 frames, 0.05 of the 0.1 seconds of delay have passed. The step of 1 counts from the
    // place found when the delay ends, so the result is 6 and not 1.
    object.SetLocalPosition({5, 0, 0});
    Frames(20);
    EXPECT_EQ(object.LocalPosition(), Vec3(6, 0, 0));
}

TEST_F(TweensTest, StoppedOnesAndThoseOfEndedObjectsStaySilent) {
    Tweens::MoveTo(object, {1, 0, 0}, 0.1f).OnEnd(nullptr, Tell("stopped"));
    Tweens::Stop(object);
    SceneObject& other = SceneObject::Create("Other");
    TweenHandle ended = Tweens::MoveTo(other, {1, 0, 0}, 0.1f).OnEnd(nullptr, Tell("destroyed"));
    other.Destroy();
    Component& owner = object.Add<Lamp>();
    Tweens::Value(&owner, 0, 1, 0.1f, [](float) { FAIL(); });
    owner.DestroyNow();
    // The callback's owner has ended, the moved object hasn't. The tween runs to its end at 2, and
    // just the call is left out.
    Tweens::MoveTo(object, {2, 0, 0}, 0.1f).OnEnd(&owner, Tell("owner gone"));
    Frames(20);
    EXPECT_TRUE(ended.IsDone());
    EXPECT_EQ(told, "");
    EXPECT_EQ(object.LocalPosition().x, 2);
}

TEST_F(TweensTest, GoesOnWhileItsObjectIsHidden) {
    object.SetActive(false);
    Tweens::ScaleTo(object, 2, 0.1f).OnEnd(nullptr, Tell("end"));
    Frames(10);
    EXPECT_EQ(told, "end");
    EXPECT_EQ(object.LocalScale(), Vec3(2, 2, 2));
}

TEST_F(TweensTest, LoopsTellEachPass) {
    Tweens::MoveBy(object, {4, 0, 0}, 0.1f)
        .Loop(TweenLoop::PingPong, 3)
        .OnStart(nullptr, Tell("("))
        .OnPass(nullptr, Tell(")"))
        .OnEnd(nullptr, Tell("."));
    Frames(60);
    // Out, back and out again: each pass tells its start and its end, and the full stop comes
    // once. The odd number of passes leaves the object at the far end, x = 4.
    EXPECT_EQ(told, "()()().");
    EXPECT_EQ(object.LocalPosition().x, 4);
    TweenHandle endless = Tweens::MoveBy(object, {4, 0, 0}, 0.1f).Loop(TweenLoop::PingPong);
    Frames(600);
    EXPECT_FALSE(endless.IsDone());
    EXPECT_LE(object.LocalPosition().x, 8);
    // Ends even a loop that has no last pass of its own.
    endless.Complete();
    EXPECT_TRUE(endless.IsDone());
}

TEST_F(TweensTest, FindsByNameAndKind) {
    Tweens::MoveBy(object, {1, 0, 0}, 1).Name("Lean");
    Tweens::MoveTo(object, {1, 0, 0}, 1).Name("Home");
    Tweens::ScaleBy(object, 1.15f, 1).Name("Lean");
    Tweens::PunchScale(object, {0.5f, 0.5f}, 1);
    SceneObject& child = SceneObject::Create("Child", &object);
    Tweens::MoveBy(child, {1, 0, 0}, 1).Name("Lean");
    EXPECT_EQ(Tweens::Count(object), 4);
    EXPECT_EQ(Tweens::Count(object, {.name = "Lean"}), 2);
    // "Move" takes in both MoveTo and MoveBy, while the full kind picks one of them. The child's
    // tween isn't counted with its parent's.
    EXPECT_EQ(Tweens::Count(object, {.kind = "Move"}), 2);
    EXPECT_EQ(Tweens::Count(object, {.kind = "MoveBy"}), 1);
    EXPECT_EQ(Tweens::Count(object, {.kind = "PunchScale"}), 1);
    Tweens::Stop(object, {.name = "Lean"});
    EXPECT_EQ(Tweens::Count(object), 2);
    EXPECT_EQ(Tweens::Count(child), 1);
}

// Objects would grow if a second punch took the swollen size for the resting one.
TEST_F(TweensTest, PunchesComeBackToRest) {
    Tweens::PunchScale(object, {0.5f, 0.5f}, 0.5f);
    Frames(4);
    EXPECT_GT(object.LocalScale().x, 1.1f);
    // Begins while the first punch still holds the object above 1.1. Both have to return to the
    // scale from before the first.
    Tweens::PunchScale(object, {0.5f, 0.5f}, 0.5f);
    Tweens::ShakePosition(object, {1, 1}, 0.5f);
    Frames(60);
    EXPECT_EQ(object.LocalScale(), Vec3(1, 1, 1));
    EXPECT_EQ(object.LocalPosition(), Vec3());
}

TEST_F(TweensTest, NumbersEndExactlyAndWithoutDurationToo) {
    std::vector<int> steps;
    // The target has more digits than a float can hold exactly, so the last value must not come
    // from float arithmetic.
    Tweens::IntValue(nullptr, 3, 1234567891, 0.1f, [&](int value) { steps.push_back(value); });
    Frames(10);
    EXPECT_EQ(steps.back(), 1234567891);
    EXPECT_TRUE(std::is_sorted(steps.begin(), steps.end()));
    steps.clear();
    // Without a duration there is one call, with the final value, and the end is still told.
    Tweens::IntValue(nullptr, 0, 5, 0, [&](int value) { steps.push_back(value); }).OnEnd(nullptr, Tell("end"));
    Frames(1);
    EXPECT_EQ(steps, std::vector{5});
    EXPECT_EQ(told, "end");
}

TEST_F(TweensTest, PausesFromItsOwnStep) {
    TweenHandle tween = Tweens::MoveTo(object, {1, 0, 0}, 0.1f);
    // Thirty frames would finish the tween five times over, so a single "step " shows that the
    // pause took hold from inside the callback.
    tween.OnStep(nullptr, [&] {
        told += "step ";
        tween.Pause();
    });
    Frames(30);
    EXPECT_EQ(told, "step ");
    // The empty callback has to replace the old one before the tween resumes, or the next step
    // would pause it again.
    tween.OnStep(nullptr, {}).Resume();
    Frames(10);
    EXPECT_TRUE(tween.IsDone());
}

TEST_F(TweensTest, EndsItselfAndStartsTheNextFromItsCallBack) {
    Tweens::MoveTo(object, {1, 0, 0}, 0.1f).OnEnd(nullptr, [&] {
        // In its own end call the tween no longer counts as running.
        EXPECT_EQ(Tweens::Count(object), 0);
        // Adds many tweens while the list of them is being stepped, so that list has to bear
        // growing under the walk.
        for (int i = 0; i < 100; ++i) Tweens::MoveTo(object, {2, 0, 0}, 0.1f);
    });
    TweenHandle loop = Tweens::RotateBy(object, {0, 0, 90}, 0.05f).Loop(TweenLoop::Restart);
    // The pass has ended exactly at 90 degrees when the loop stops itself, so the angle stays
    // there.
    loop.OnPass(nullptr, [&] { loop.Stop(); });
    Frames(30);
    EXPECT_EQ(object.LocalPosition().x, 2);
    EXPECT_EQ(object.LocalAngles().z, 90);
    EXPECT_EQ(Tweens::Count(object), 0);
}

TEST_F(TweensTest, BearsTheEndOfItsObjectInItsOwnCalls) {
    SceneObject& other = SceneObject::Create("Other");
    // The object is gone before the tween first moves it. The tween must then drop out without an
    // end call or a logged error, and its neighbour goes on.
    Tweens::MoveTo(other, {1, 0, 0}, 0.1f).OnStart(nullptr, [&] { other.DestroyNow(); }).OnEnd(nullptr, Tell("end"));
    Tweens::MoveTo(object, {1, 0, 0}, 0.1f);
    Frames(10);
    EXPECT_EQ(told, "");
    EXPECT_EQ(object.LocalPosition().x, 1);
    EXPECT_EQ(Log::ErrorCount(), 0);
}

TEST_F(TweensTest, SpeedRealTimeAndTheShortestTurn) {
    // Game time stands still, so these tweens move just because of RealTime.
    Clock::SetTimeScale(0);
    object.SetLocalAngles({0, 0, 350});
    // With AtSpeed the 20 is units per second, not a duration: 15 frames are 0.25 seconds and give
    // x = 5.
    Tweens::MoveTo(object, {10, 0, 0}, 20).AtSpeed().Ease(Ease::Linear).RealTime();
    Tweens::RotateTo(object, {0, 0, 10}, 0.5f).Ease(Ease::Linear).RealTime();
    Frames(15);
    EXPECT_NEAR(object.LocalPosition().x, 5, 0.01f);
    // From 350 to 10 the short way is 20 degrees forward. Half of it gives 360, not a turn back
    // through 180.
    EXPECT_NEAR(object.LocalAngles().z, 360, 0.1f);
}

TEST_F(TweensTest, FollowsACurveAndTurnsAlongIt) {
    // Two end points with two control points between them. At the middle x = (3 * 4 + 4) / 8 = 2
    // and y = (3 * 2 + 3 * 2) / 8 = 1.5. The path sets out upwards, near 90 degrees, and is level
    // at the middle.
    Tweens::MoveAlong(object, {{{0, 0}, {0, 2}, {4, 2}, {4, 0}}}, 1).Ease(Ease::Linear).FacePath();
    Frames(1);
    EXPECT_GT(object.LocalAngles().z, 75);
    Frames(29);
    EXPECT_NEAR(object.Position().x, 2, 0.01f);
    EXPECT_NEAR(object.Position().y, 1.5f, 0.01f);
    EXPECT_NEAR(object.LocalAngles().z, 0, 3);
    Frames(31);
    EXPECT_EQ(object.Position(), Vec3(4, 0));
}

TEST_F(TweensTest, FadesWithoutTouchingTheColour) {
    Lamp& lamp = object.Add<Lamp>();
    Tweens::FadeTo(object, 0, 0.1f);
    Frames(2);
    // Changes the colour during the fade but keeps the alpha reached so far. The fade may write
    // alpha alone, or the blue would be lost.
    lamp.color = {0, 0, 1, lamp.color.a};
    Frames(10);
    EXPECT_EQ(lamp.color, (Color{0, 0, 1, 0}));
    Tweens::TintTo(object, {1, 1, 1, 1}, 0.1f);
    Frames(10);
    EXPECT_EQ(lamp.color, Color());
}

// A frame spent on loading a panel mustn't swallow the panel's entrance.
TEST_F(TweensTest, StartsGentlyAfterALongFrame) {
    Tweens::MoveTo(object, {1, 0, 0}, 0.2f).Ease(Ease::Linear);
    // This one frame is longer than the whole tween, which would be over at once if the full time
    // counted.
    Frames(1, 0.5f);
    EXPECT_LT(object.LocalPosition().x, 0.1f);
}

// A group of the screen that is called back while it still slides out.
TEST_F(TweensTest, ComponentsTurnRoundOnTheWay) {
    PositionTween& slide = object.Add<PositionTween>();
    slide.to = {0, 100, 0};
    slide.ease = Ease::Linear;
    int finished = 0;
    slide.OnFinished.Add(nullptr, [&] { ++finished; });
    // The component moves in its frame hook, so this drives the scene instead of Tweens::Step as
    // the fixture does.
    auto frames = [](int count) {
        for (int i = 0; i < count; ++i) {
            Clock::Advance(0.1f);
            Scene::RunStarted();
            Scene::EachFrame();
        }
    };
    slide.PlayForward();
    frames(6);
    EXPECT_NEAR(object.LocalPosition().y, 60, 0.01f);
    // Turns round at 60, not from the far end: two frames of 0.1 seconds lead back to 40. Since no
    // end was reached, OnFinished is still silent.
    slide.PlayReverse();
    frames(2);
    EXPECT_NEAR(object.LocalPosition().y, 40, 0.01f);
    EXPECT_EQ(finished, 0);
    frames(10);
    EXPECT_EQ(object.LocalPosition().y, 0);
    EXPECT_EQ(finished, 1);
    // Without a duration the place is set and OnFinished told inside the call, before any frame.
    slide.Slide({0, 100, 0}, 0);
    EXPECT_EQ(object.LocalPosition().y, 100);
    EXPECT_EQ(finished, 2);
}

bool waited = false;
Routine WaitFor(TweenHandle tween) {
    // Waiting on a handle holds the routine until that tween is done. The flag lies outside the
    // routine so that the test can read it.
    co_await tween;
    waited = true;
}
TEST_F(TweensTest, RoutinesWaitForThem) {
    waited = false;
    Routines::Run(WaitFor(Tweens::MoveTo(object, {1, 0, 0}, 0.1f)));
    Frames(3);
    EXPECT_FALSE(waited);
    Frames(10);
    EXPECT_TRUE(waited);
}

TEST(Ease, StartsAt0AndEndsAt1) {
    for (const auto& member : NamesOf(Ease{}).Members()) {
        const Ease ease = Ease(member.value);
        EXPECT_EQ(Eased(ease, 0), 0) << member.name;
        EXPECT_EQ(Eased(ease, 1), 1) << member.name;
        EXPECT_NEAR(Eased(ease, 0.001f), 0, 0.05f) << member.name;
        EXPECT_NEAR(Eased(ease, 0.999f), 1, 0.05f) << member.name;
        // The in-and-out curves pass through the middle at half time. The others have no such
        // rule, so they are skipped.
        if (!member.name.starts_with("InOut")) continue;
        EXPECT_NEAR(Eased(ease, 0.5f), 0.5f, 0.01f) << member.name;
    }
    // The Back curves go beyond their ends on the way, which the checks near 0 and 1 above allow.
    EXPECT_GT(Eased(Ease::OutBack, 0.7f), 1);
    EXPECT_LT(Eased(Ease::InBack, 0.3f), 0);
    EXPECT_FLOAT_EQ(Eased(Ease::OutQuad, 0.5f), 0.75f);
}

struct Shape {
    RECORD(Shape)
    Keys<float> timed, closed;
    Keys<Vec2> even;
    Keys<Color> colors;
};
DESCRIBE(Shape, timed, closed, even, colors)

TEST(Keys, PassThroughTheirValuesAndNeverBeyond) {
    pugi::xml_document document;
    document.load_string(
        R"(<s timed="0:0 0.6:1.2 1:1" closed="0 5 0 -5 0" even="0,0 4,8" colors="#ffffff #ff000000"/>)");
    Shape shape;
    SceneObject& node = SceneObject::Create("Node");
    EXPECT_TRUE(ReadRecord({document.first_child(), node}, Description::Of<Shape>(), &shape));
    EXPECT_EQ(WriteValue(shape.timed), "0:0 0.6:1.2 1:1");
    EXPECT_NEAR(shape.timed.At(0.6f), 1.2f, 1e-5f);
    // Past the last key its value holds.
    EXPECT_EQ(shape.timed.At(2), 1);
    // The curve is smooth, yet may not swing above its highest key of 1.2 on the way through it.
    for (float time = 0; time < 1; time += 0.01f) EXPECT_LE(shape.timed.At(time), 1.2001f);
    // The second argument is the whole length, so 5 of 10 is halfway between (0,0) and (4,8).
    EXPECT_EQ(shape.even.At(5, 10), Vec2(2, 4));
    // The eight-digit colour has its alpha last: red with none. Halfway from opaque white that
    // gives 1, 0.5, 0.5 and an alpha of 0.5.
    EXPECT_EQ(shape.colors.At(0.5f), (Color{1, 0.5f, 0.5f, 0.5f}));
    // No halt in the middle of a swing, nor where it begins anew.
    EXPECT_NEAR(shape.closed.At(0.01f), -shape.closed.At(0.99f), 1e-4f);
    EXPECT_GT(shape.closed.At(0.01f), 0.15f);

    // A time given twice, keys with and without times mixed, and a value that is no number are
    // each refused.
    EXPECT_FALSE(ReadValue(TemplateValue(std::string_view("0:0 0:1"), node), shape.timed));
    EXPECT_FALSE(ReadValue(TemplateValue(std::string_view("0:0 1"), node), shape.timed));
    EXPECT_FALSE(ReadValue(TemplateValue(std::string_view("0:a"), node), shape.timed));
    // These tests have no fixture, so the node made above is cleared away here.
    Scene::Reset();
}

}  // namespace
