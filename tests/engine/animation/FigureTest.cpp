/*
 * Plays the clips of a small dragon and the states of an animator, and checks what is on and who
 * was told. The figures find their shapes by name among the templates, which each test adds to as
 * text and which SceneTest empties afterwards. The listener gathers what it is told in one string,
 * so that a comparison checks the number of calls and their order as well. Time passes only
 * through Frames, a tenth of a second each, or through a direct Advance.
 */
#include "engine/animation/Figure.h"

#include <gtest/gtest.h>

#include "engine/animation/Animator.h"
#include "engine/host/Clock.h"
#include "engine/host/Log.h"
#include "engine/render/MeshRenderable.h"
#include "engine/resources/Templates.h"
#include "engine/scene/Scene.h"
#include "tests/engine/SceneTest.h"

namespace {

class Listener : public Component {
    DESCRIBED(Listener, Component)
public:
    std::string told;
    Ref<Figure> figure;
    // On "show" it leaves the event while that event is calling it, then starts another clip from
    // within the call. Both must work there, since games go on from one clip to the next in this
    // way.
    void OnClip(std::string clip) {
        told += clip + " ";
        if (clip != "show") return;
        figure->OnClipEnd.Remove(this, &Listener::OnClip);
        figure->Play("idle", true);
    }
    void OnBounceOver() { told += "over "; }
};
// The animator's text names OnBounceOver, so it has to be listed here; OnClip is joined by its
// pointer and needs no entry.
DESCRIBE(Listener, OnBounceOver)

class FigureTest : public SceneTest {
protected:
    void SetUp() override {
        Templates::AddText(R"(<node name="Dragon"><FigureShape>
            <parts>
                <part name="Tail" on="Body" at="10,0"/>
                <part name="Body" at="0,100"/>
            </parts>
            <clips>
                <clip name="show" seconds="1"><moves><move part="Body" at="0,0 0,100"/></moves></clip>
                <clip name="idle" seconds="2"/>
                <clip name="still"/>
            </clips>
        </FigureShape></node>)",
                           "test");
        figure.shape = "Dragon";
        listener.figure = figure;
        figure.OnClipEnd.Add(&listener, &Listener::OnClip);
    }
    // Made before SetUp runs and in this order, since the figure and the listener are added to the
    // object.
    SceneObject& object = SceneObject::Create("Figure");
    Figure& figure = object.Add<Figure>();
    Listener& listener = object.Add<Listener>();
};

TEST_F(FigureTest, TellsWhichClipEndedAndGoesOnFromThere) {
    // The callback given to Play is called before those who joined OnClipEnd, hence "own show "
    // below. Nine frames are 0.9 s, just short of the clip's one second.
    figure.Play("show", false, {&listener, [this] { listener.told += "own "; }});
    Frames(9);
    EXPECT_EQ(listener.told, "");
    Frames(50);
    EXPECT_EQ(listener.told, "own show ");
    EXPECT_EQ(figure.Playing(), "idle");
}

TEST_F(FigureTest, ChangesOfAFigureMadeFromAnotherHoldForEver) {
    Templates::AddText(R"(<node name="Young" from="Dragon"><FigureShape>
        <changes><change part="Body" at="0,-40" scale="0.5" turn="10"/></changes></FigureShape></node>)",
                       "test");
    // The second round shows that the changes aren't applied again: 100 - 40 gives 60, and once
    // more would give 20.
    for (int i = 0; i < 2; ++i) {
        FigureShape& young = *Templates::Find("Young")->Get<FigureShape>();
        young.OuterFirst();
        EXPECT_EQ(young.parts[1].at, Vec2(0, 60));
        EXPECT_EQ(young.parts[1].scale.x, 0.5f);
        EXPECT_EQ(young.parts[1].turn, 10);
    }
    // The younger figure has parts of its own, so the dragon's stay as they were, while clips such
    // as "show" come down to it.
    EXPECT_EQ(Templates::Find("Dragon")->Get<FigureShape>()->parts[1].at, Vec2(0, 100));
    EXPECT_TRUE(Templates::Find("Young")->Get<FigureShape>()->Find("show"));
}

TEST_F(FigureTest, ASkinReplacesThePicturesThatItHas) {
    // The same numbers serve all three pictures. Ember has a wing but no eyes, so only the wing
    // may change.
    const char* place = "\t9\t9\t0.5\t0.5\t100\t0\t0\t0\t0\t0\t0\t9\t9\t0\t0\t0\n";
    Pictures::AddAtlas("pets", fmt::format("Eyes{0}Ember/Wing{0}Willow/Wing{0}", place), {});
    Templates::AddText(R"(<node name="Pet"><FigureShape><parts>
        <part name="Eyes" picture="pets|Eyes"/><part name="Wing" picture="pets|Wing"/></parts></FigureShape></node>)",
                       "test");
    figure.shape = "Pet";
    figure.skin = "Ember";
    // No frame runs in this test, so asking for the bounds is what makes the figure build its
    // shape with the skin. "Pet Ember" can be found only after that.
    figure.WorldBounds();
    const std::vector<FigurePart>& parts = Templates::Find("Pet Ember")->Get<FigureShape>()->parts;
    EXPECT_EQ(parts[0].picture.Name(), "pets|Eyes");
    EXPECT_EQ(parts[1].picture.Name(), "pets|Ember/Wing");
    EXPECT_EQ(Templates::Find("Pet")->Get<FigureShape>()->parts[1].picture.Name(), "pets|Wing");
    // TearDown empties the scene and the templates but not the pictures.
    Pictures::Clear();
}

TEST_F(FigureTest, QueuesTracksAndLengths) {
    // A queued clip waits for the end of the round even if the clip before it loops: idle takes 2
    // s, so it is still on after 1.5 s and gone after 2.1 s.
    figure.Play("idle", true);
    figure.Queue("still");
    Frames(15);
    EXPECT_EQ(figure.Playing(), "idle");
    Frames(6);
    EXPECT_EQ(figure.Playing(), "still");
    Frames(2);
    // A clip without a length ends soon after it starts, but stays the one that is playing until
    // Clear.
    EXPECT_EQ(listener.told, "idle still ");
    EXPECT_EQ(figure.Playing(), "still");
    EXPECT_EQ(figure.Length("show"), 1);
    EXPECT_EQ(figure.Length("still"), 0);
    EXPECT_EQ(figure.Length("nothing"), 0);
    figure.Clear();
    EXPECT_EQ(figure.Playing(), "");
}

// Panels can be closed and rewards are paid only once their title's clip has ended.
TEST_F(FigureTest, ReportsTheEndWithoutClipOrShape) {
    figure.Play("nothing");
    Frames(6);
    EXPECT_EQ(listener.told, "nothing ");
    figure.shape = "Nowhere";
    figure.Play("none");
    Frames(6);
    EXPECT_EQ(listener.told, "nothing none ");
}

TEST_F(FigureTest, StandsStillWhilePausedOrHidden) {
    figure.Play("idle");
    // Thirty frames are 3 s, longer than idle's 2 s, so a clip that went on in spite of the pause
    // would have told its end.
    figure.paused = true;
    Frames(30);
    figure.paused = false;
    object.SetActive(false);
    Frames(30);
    EXPECT_EQ(listener.told, "");
    object.SetActive(true);
    // Three frames at ten times the speed make 3 s, enough for the whole clip.
    figure.timeScale = 10;
    Frames(3);
    EXPECT_EQ(listener.told, "idle ");
}

TEST_F(SceneTest, AnimatorsAnswerTriggersAndCallTheirHandlers) {
    Templates::AddText(R"(<node name="Guide"><Listener/>
        <Animator><states>
            <state name="Rest"/>
            <state name="Bounce" trigger="Bounce" seconds="0.5" next="Rest">
                <moves><move node="Body" at="0,0 0,2 0,0" scale="1 2 1" turn="0 90"/></moves>
                <calls><call at="0.5" handler="Listener.OnBounceOver"/></calls>
            </state>
        </states></Animator>
        <node name="Body" position="1,1" scale="2"/></node>)",
                       "test");
    SceneObject& guide = *Templates::Make("Guide");
    ASSERT_EQ(Templates::Problems(), std::vector<std::string>{});
    SceneObject& body = *guide.Find("Body");
    Animator& animator = *guide.Get<Animator>();
    Frames(3);
    EXPECT_EQ(animator.State(), "Rest");
    animator.Trigger("Bounce");
    // Half of the bounce's 0.5 s, so the middle keys hold. They build on the node's own values:
    // 1,1 plus 0,2 is 1,3, and scale 2 times 2 is 4, while z keeps its 2.
    animator.Advance(0.25f);
    EXPECT_EQ(body.LocalPosition(), Vec3(1, 3));
    EXPECT_EQ(body.LocalScale(), Vec3(4, 4, 2));
    EXPECT_EQ(guide.Get<Listener>()->told, "");
    // 0.25 s and four frames make 0.65 s, past both the call at 0.5 and the change to Rest.
    Frames(4);
    EXPECT_EQ(guide.Get<Listener>()->told, "over ");
    EXPECT_EQ(animator.State(), "Rest");
    EXPECT_EQ(body.LocalPosition(), Vec3(1, 1));
    // Rest moves nothing, so the body keeps the last keys of the bounce: no offset, but a turn of
    // 90.
    EXPECT_EQ(body.LocalAngles().z, 90);
    // The same again starts from the place at rest, not from where it ended.
    animator.Trigger("Bounce");
    Frames(10);
    EXPECT_EQ(body.LocalPosition(), Vec3(1, 1));
    EXPECT_EQ(body.LocalAngles().z, 90);
}

}  // namespace
