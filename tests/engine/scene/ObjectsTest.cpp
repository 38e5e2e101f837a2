// Hooks, references, activity, the end of objects, copies and scene changes.
#include <gtest/gtest.h>

#include "engine/host/Log.h"
#include "engine/resources/Templates.h"
#include "engine/scene/Event.h"
#include "engine/scene/Scene.h"

// Shared by the tests of this file: each Teller hook and the routines below append to it in the
// order they run, so its content is the order of calls. SetUp empties it, or one test would read
// what another left.
static std::vector<std::string> told;
// Reading also empties, so each expectation sees just what happened since the last call, and a
// bare call throws earlier entries away. {"a-created", "a-enabled"} gives "a-created a-enabled".
static std::string Told() {
    std::string text = fmt::format("{}", fmt::join(told, " "));
    told.clear();
    return text;
}

struct Cell {
    RECORD(Cell)
    Ref<SceneObject> icon;
    int count = 0;
};
DESCRIBE(Cell, icon, count)

class IBell {
public:
    virtual ~IBell() = default;
    virtual void Ring() = 0;
};

// Tells each of its hooks, and does in them what the test asks.
class Teller : public Component, public IBell {
    DESCRIBED(Teller, Component)
public:
    std::string label;
    std::vector<Ref<Teller>> friends;
    std::vector<Cell> cells;
    // Left out of DESCRIBE below, so that the copy test can show that such a field keeps its
    // default of 1.
    int undescribed = 1;
    // Run by Tell after the hook has noted itself, so what they cause appears behind the hook's
    // own entry.
    std::function<void()> inCreated, inDisabled, inDestroyed, inEachFrame;

    void Ring() override { Tell("rings"); }
    void Press(int times) { Tell(fmt::format("pressed{}", times)); }
    // Runs up to its first wait before giving control back, so "0" is told at the start and each
    // later number takes a further frame.
    Routine Count() {
        for (int i = 0; i < 3; ++i) {
            Tell(std::to_string(i));
            co_await NextFrame();
        }
    }

protected:
    void Created() override { Tell("created", inCreated); }
    void Enabled() override { Tell("enabled"); }
    void Started() override { Tell("started"); }
    void EachFrame() override { Tell("frame", inEachFrame); }
    void Disabled() override { Tell("disabled", inDisabled); }
    void Destroyed() override { Tell("destroyed", inDestroyed); }
    void SceneLoaded(const std::string& scene) override { Tell("in:" + scene); }

private:
    // Reads the label at the moment of the call. A hook that runs before the label is set
    // therefore tells "-created". The entry is written before `then` runs, so it remains even if
    // `then` throws or ends the object.
    void Tell(const std::string& what, const std::function<void()>& then = {}) {
        told.push_back(label + "-" + what);
        if (then) then();
    }
};
DESCRIBE(Teller, label, friends, cells, Press, Count)

// Ends another object when its own memory goes.
class LastWill : public Component {
    DESCRIBED(LastWill, Component)
public:
    Ref<SceneObject> heir;
    // Ends the heir while memory is being freed, which is later than the usual hooks. A reference
    // whose object has already ended tests false, so nothing is ended twice.
    ~LastWill() override {
        if (heir) heir->DestroyNow();
    }
};
DESCRIBE(LastWill)

namespace {

class ObjectsTest : public testing::Test {
protected:
    void SetUp() override { told.clear(); }
    void TearDown() override {
        Scene::Reset();
        Templates::Clear();
    }
    // Plays one whole frame by hand, and the expected texts depend on this order. RunStarted comes
    // a second time so that what EachFrame or a routine made is started before LateFrame. Delayed
    // ends run after that, then an asked-for scene change, and memory is freed last, when no step
    // of the frame still works with the objects.
    static void Frame() {
        Scene::RunStarted();
        Scene::EachFrame();
        Routines::Step(1.0 / 60);
        Scene::RunStarted();
        Scene::LateFrame();
        Scene::EndDestroyed();
        Routines::StepFrameEnd();
        Scene::ChangeIfAsked();
        Scene::FreeEnded();
    }
    // Sets activity before adding the component, so an inactive object's created hook waits. The
    // label comes after Add, which runs the hooks of an active object at once. These tell
    // "-created -enabled" without a name, as many expected texts below show.
    static Teller& Make(std::string label, SceneObject* parent = nullptr, bool active = true) {
        SceneObject& object = SceneObject::Create(label, parent);
        object.SetActive(active);
        Teller& teller = object.Add<Teller>();
        teller.label = label;
        return teller;
    }
};

TEST_F(ObjectsTest, HooksRunInOrderAndCreatedWaitsForTheFirstActivation) {
    Teller& teller = Make("a", nullptr, false);
    Frame();
    EXPECT_EQ(Told(), "");
    teller.Object().SetActive(true);
    EXPECT_EQ(Told(), "a-created a-enabled");
    Frame();
    EXPECT_EQ(Told(), "a-started a-frame");
    teller.SetEnabled(false);
    Frame();
    teller.SetEnabled(true);
    Frame();
    // Switching back on brings neither a second "created" nor a second "started". The first of the
    // two frames adds nothing because the component was off.
    EXPECT_EQ(Told(), "a-disabled a-enabled a-frame");
    Ref<Teller> kept = teller;
    teller.Object().Destroy();
    // A repeated call must not run the last hooks twice.
    teller.Object().Destroy();
    EXPECT_EQ(Told(), "");
    EXPECT_TRUE(kept);
    // Between Destroy and the end of the frame the object is already hidden from Find, while a
    // reference to it still holds.
    EXPECT_EQ(Scene::Find("a"), nullptr);
    Frame();
    EXPECT_EQ(Told(), "a-disabled a-destroyed");
    EXPECT_FALSE(kept);
    // Use of an ended reference throws instead of reaching into freed memory.
    EXPECT_THROW(kept->Ring(), std::runtime_error);
}

TEST_F(ObjectsTest, AnObjectThatSwitchesItselfOffWhileItIsCreatedNeverStarts) {
    Teller& teller = Make("a", nullptr, false);
    // Activity is taken back between created and enabled, so neither enabled, disabled nor started
    // may follow.
    teller.inCreated = [&] { teller.Object().SetActive(false); };
    teller.Object().SetActive(true);
    Frame();
    EXPECT_EQ(Told(), "a-created");
}

TEST_F(ObjectsTest, TheEndGoesFromParentToChildAndAChildMovedOutLivesOn) {
    Teller& parent = Make("p");
    Teller& child = Make("c", &parent.Object());
    Teller& saved = Make("s", &parent.Object());
    Frame();
    Told();
    // Moves one child out while the end of its parent is already under way. It must escape, so "s"
    // shows no last hooks here and still has its frame afterwards.
    parent.inDisabled = [&] { saved.Object().SetParent(nullptr); };
    child.inDestroyed = [&] { Make("n"); };
    parent.Object().Destroy();
    EXPECT_TRUE(child.Object().IsDoomed());
    Frame();
    // Both disabled hooks run before the first destroyed one, and the parent goes before the child
    // in each round. The nameless pair at the end is "n", made inside the child's last hook.
    EXPECT_EQ(Told(), "p-disabled c-disabled p-destroyed c-destroyed -created -enabled");
    Frame();
    // "n" came after this frame's starts, so it starts in the next one, before the frame hooks.
    // "s" had started long before.
    EXPECT_EQ(Told(), "n-started s-frame n-frame");
}

TEST_F(ObjectsTest, DestroyNowRunsTheHooksInsideTheCallEvenFromAHook) {
    Teller& teller = Make("a");
    Frame();
    Told();
    Ref<Teller> kept = teller;
    // The component is removed while the scene is going through its frame hooks, so that walk has
    // to bear the loss of the entry it stands on.
    teller.inEachFrame = [&] { teller.Object().DestroyNow(); };
    Frame();
    EXPECT_EQ(Told(), "a-frame a-disabled a-destroyed");
    EXPECT_FALSE(kept);
}

TEST_F(ObjectsTest, WhatEndsAfterTheLastHooksOfAFrameIsFreedOnce) {
    Make("late");
    SceneObject& first = SceneObject::Create("first");
    // Links the two ends: when the memory of `first` goes, LastWill ends `late` in the middle of
    // the freeing.
    first.Add<LastWill>().heir = Scene::Find("late");
    // The component is marked for its end and then its object ends at once. Both ways lead to the
    // same hooks, yet "-disabled -destroyed" may appear once.
    first.Add<Teller>().Destroy();
    first.DestroyNow();
    Scene::FreeEnded();  // without the frame's other steps in between, as after drawing
    Frame();
    Frame();
    EXPECT_EQ(Told(), "-created -enabled -created -enabled -disabled -destroyed late-disabled late-destroyed");
    EXPECT_TRUE(Scene::Roots().empty());
}

TEST_F(ObjectsTest, ADoomedComponentIsSkippedByLookUps) {
    Teller& first = Make("1");
    // The component stays in the object until the end of the frame, so look-ups by class and by
    // interface both have to pass over it to reach the second one.
    first.Destroy();
    Teller& second = first.Object().Add<Teller>();
    EXPECT_EQ(first.Object().Get<Teller>(), &second);
    EXPECT_EQ(first.Object().Get<IBell>(), &second);
    Frame();
    EXPECT_EQ(second.Object().Components().size(), 1u);
}

TEST_F(ObjectsTest, WhatIsMissingIsFoundAsSoonAsItAppears) {
    // The same question is asked again and again, so an earlier miss must not be remembered as the
    // answer.
    auto found = [] { return Scene::FindFirst<Teller>(); };
    EXPECT_FALSE(found());
    Teller& teller = Make("a", nullptr, false);
    EXPECT_FALSE(found());
    // The look-up has to succeed already inside the created hook, before enabled has run.
    teller.inCreated = [&] { EXPECT_EQ(found(), &teller); };
    teller.Object().SetActive(true);
    EXPECT_EQ(found(), &teller);

    SceneObject& parent = SceneObject::Create("p");
    parent.SetActive(false);
    // An inactive or doomed parent hides the component although nothing was changed on the teller
    // itself. Moving it out before the frame ends brings it back.
    teller.Object().SetParent(&parent);
    EXPECT_FALSE(found());
    parent.SetActive(true);
    EXPECT_EQ(found(), &teller);
    parent.Destroy();
    EXPECT_FALSE(found());
    teller.Object().SetParent(nullptr);
    EXPECT_EQ(found(), &teller) << "it was saved";
}

TEST_F(ObjectsTest, ABrokenHookDoesNotStopItsNeighbours) {
    Teller& broken = Make("a");
    Make("b");
    broken.inEachFrame = [] { throw std::runtime_error("broken"); };
    Frame();
    // "a-frame" is there because Tell notes the hook before the throw. "b-frame" shows that the
    // walk went on.
    EXPECT_EQ(Told(), "-created -enabled -created -enabled a-started b-started a-frame b-frame");
    EXPECT_EQ(Log::ErrorCount(), 1);
}

TEST_F(ObjectsTest, ARoutineStartsAtOnceAndEndsWithItsObjectsActivity) {
    Teller& teller = Make("a");
    // Keeps "a-frame" out of the texts below. A disabled component can still run a routine,
    // because it is the object's activity that ends it.
    teller.SetEnabled(false);
    Told();
    RoutineHandle running = teller.Run(teller.Count());
    EXPECT_EQ(Told(), "a-0");
    Frame();
    EXPECT_EQ(Told(), "a-1");
    teller.Object().SetActive(false);
    // Back on within the same frame, yet the routine has ended for good and doesn't go on from
    // where it was.
    teller.Object().SetActive(true);
    EXPECT_TRUE(running.IsDone());
    Frame();
    EXPECT_EQ(Told(), "");
    // Finds the method by its described name. The count begins again at 0, as this is a new
    // routine.
    EXPECT_TRUE(teller.Send("Count"));
    EXPECT_EQ(Told(), "a-0");
}

// Parameters are taken by value because a coroutine keeps copies of them in its own frame, while
// references could dangle after the first wait. The count told is 3: the test's pointer, Outer's
// copy and this one.
static Routine Inner(std::string text, std::shared_ptr<int> held) {
    co_await WaitSeconds(1.0 / 60);
    told.push_back(text + std::to_string(held.use_count()));
    if (text == "long enough to live on the heap") throw std::runtime_error("inner");
}
static Routine Outer(std::shared_ptr<int> held) {
    co_await Inner("x", held);
    int frames = 0;
    // The condition is asked anew until it holds: 1 and 2 fail, 3 passes, so "3" is told.
    // Capturing `frames` by reference works because it lives in the coroutine's frame, which
    // outlasts the waits.
    co_await Until([&frames] { return ++frames > 2; });
    told.push_back(std::to_string(frames));
    try {
        // What the inner routine throws comes out at this co_await, so an ordinary catch handles
        // it.
        co_await Inner("long enough to live on the heap", held);
    } catch (const std::exception& error) {
        told.push_back(error.what());
    }
    co_await EndOfFrame();
    told.push_back("end");
}

TEST_F(ObjectsTest, RoutinesWaitForEachOtherAndFreeWhatTheyHeldOnce) {
    auto held = std::make_shared<int>(1);
    RoutineHandle running = Routines::Run(Outer(held));
    for (int i = 0; i < 10; ++i) Frame();
    EXPECT_EQ(Told(), "x3 3 long enough to live on the heap3 inner end");
    EXPECT_TRUE(running.IsDone());
    EXPECT_EQ(held.use_count(), 1);
    running = Routines::Run(Outer(held));
    // Stopped before it could finish. Both the outer routine and the inner one it waits for must
    // let go of their copies, which brings the count back to 1.
    running.Stop();
    EXPECT_EQ(held.use_count(), 1);
}

TEST_F(ObjectsTest, ACopysInnerReferencesPointIntoItAndOuterOnesStay) {
    Teller& outside = Make("o");
    Teller& original = Make("a", nullptr, false);
    Teller& inner = Make("i", &original.Object());
    // One reference into the copied tree and one out of it. The first must lead to the copy's own
    // child, the second must stay as it is. The same holds inside the nested Cell below.
    original.friends = {inner, outside};
    original.cells.push_back({inner.Object(), 5});
    original.undescribed = 2;
    SceneObject& copy = SceneObject::Copy(original.Object());
    Teller& copied = *copy.Get<Teller>();
    EXPECT_FALSE(copy.IsActive());
    EXPECT_EQ(copied.friends[0], copy.Child(0)->Get<Teller>());
    EXPECT_EQ(copied.friends[1], &outside);
    EXPECT_EQ(copied.cells[0].icon, copy.Child(0));
    EXPECT_EQ(copied.cells[0].count, 5);
    EXPECT_EQ(copied.undescribed, 1);
}

TEST_F(ObjectsTest, AListenerMayLeaveOrEndWhileTheEventIsRaised) {
    Event<int> event;
    Teller& first = Make("1");
    Teller& second = Make("2");
    Told();
    event.Add(&first, &Teller::Press);
    // Removes a listener that is still to be called. Of the two equal entries for `second` one
    // goes, so "2-pressed4" appears once.
    event.Add(CallOwner(&first), [&](int) { event.Remove(&second, &Teller::Press); });
    event.Add(&second, &Teller::Press);
    event.Add(&second, &Teller::Press);
    event(4);
    EXPECT_EQ(Told(), "1-pressed4 2-pressed4");
    // Takes both listeners owned by `first` with it. Had the lambda run again, it would have
    // removed the last entry of `second` and "2-pressed5" would be missing.
    first.Object().DestroyNow();
    Told();
    event(5);
    EXPECT_EQ(Told(), "2-pressed5");
}

TEST_F(ObjectsTest, AListenerThatFailsDoesntStopTheOthers) {
    Event<> event;
    int heard = 0;
    // A null owner ties the listener to no object. The throw is caught and counted, and the next
    // listener is still called.
    event.Add(nullptr, [] { throw std::runtime_error("broken"); });
    event.Add(nullptr, [&] { ++heard; });
    event();
    EXPECT_EQ(heard, 1);
    EXPECT_EQ(Log::CaughtCount(), 1);
}

TEST_F(ObjectsTest, ASceneChangeKeepsSurvivorsAndTakesWhatLastHooksCreate) {
    Templates::AddText(R"(<templates><node name="Second"><node name="x"><Teller label="x"/></node></node></templates>)",
                       "test");
    Teller& old = Make("old");
    Make("kept").Object().SurviveScenes();
    old.inDestroyed = [&] { Make("late"); };
    Frame();
    Told();
    Scene::Load("Second");
    // Load merely asks for the change. The old scene stays until Frame reaches ChangeIfAsked.
    EXPECT_NE(Scene::Find("old"), nullptr);
    Frame();
    // Both old objects still have their frame first. "late", made by the last hook of "old", is
    // nameless when created and ends within the same change. "x" has its label before its created
    // hook, unlike objects from Make. The survivor sees no disabled, just the news of the scene.
    EXPECT_EQ(Told(),
              "old-frame kept-frame old-disabled old-destroyed -created -enabled late-disabled late-destroyed "
              "x-created x-enabled kept-in:Second x-in:Second");
    EXPECT_EQ(Scene::Name(), "Second");
    EXPECT_EQ(Scene::Find("late"), nullptr);
}

TEST_F(ObjectsTest, ReparentingKeepsTheWorldPlaceOrTheLocalOne) {
    SceneObject& parent = SceneObject::Create("p");
    parent.SetLocalPosition({10, 20, 0});
    parent.SetLocalScale({2, 2, 1});
    parent.SetLocalAngles({0, 0, 90});
    SceneObject& child = SceneObject::Create("c");
    child.SetLocalPosition({4, 6, 1});
    child.SetParent(&parent);
    EXPECT_NEAR(child.Position().x, 4, 1e-4);
    EXPECT_NEAR(child.Position().y, 6, 1e-4);
    // Keeping the size of 1 under a parent scaled by 2 means that the local scale had to become a
    // half.
    EXPECT_NEAR(child.WorldScale().x, 1, 1e-5);
    child.SetParent(nullptr);
    // With false the local numbers stay and the world place follows from the parent, which is
    // moved next to show it.
    child.SetParent(&parent, false);
    parent.SetLocalPosition({0, 0, 0});
    EXPECT_NEAR((child.Position() - parent.World().Point(child.LocalPosition())).Length(), 0, 1e-5);
}

// Counting goes on from 4, so the third member is 5. Last shares the value of Apple, so two names
// lead to the same number.
ENUMERATION(Fruit, None, Apple = 4, 苹果, Last = Apple)

TEST_F(ObjectsTest, EnumerationsCarryTheirNamesBothWays) {
    EXPECT_EQ(ToText(Fruit::苹果), "苹果");
    EXPECT_EQ(FromText<Fruit>("苹果"), Fruit(5));
    // Case counts unless the third argument says otherwise, and an unknown name gives the
    // fallback. Digits are taken as the number itself, even where no member has that value, as
    // with 77.
    EXPECT_EQ(FromText<Fruit>("apple"), Fruit::None);
    EXPECT_EQ(FromText<Fruit>("apple", Fruit::None, true), Fruit::Apple);
    EXPECT_EQ(FromText<Fruit>("Last"), Fruit::Apple);
    EXPECT_EQ(FromText<Fruit>("77"), Fruit(77));
}

}  // namespace
