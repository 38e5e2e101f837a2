/*
 * Checks how touches, the mouse and keys reach the controls and what the controls report. Markup
 * connects their events to a Notes component, which appends words to one shared string; a test
 * taps or drags, then compares what Taken returns, so both the set of calls and their order are
 * checked. Input is queued first and takes effect when a frame runs. Positions are given from the
 * middle of the screen.
 */
#include "engine/host/Clock.h"
#include "engine/input/Collider.h"
#include "engine/ui/Button.h"
#include "engine/ui/DropDown.h"
#include "engine/ui/EventTrigger.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"
#include "tests/engine/ui/UITest.h"

// Writes down what it is told.
class Notes : public Component {
    DESCRIBED(Notes, Component)
public:
    // Shared by every Notes in the scene, copies included, so calls to different owners appear in
    // one sequence. It outlives a test, which is why SetUp clears it.
    static inline std::string text;
    void Note(std::string what) { text += what + " "; }
    void NoteSender(Button* sender) { text += sender->Object().Name() + " "; }
    // Lets a test see that an action which throws doesn't stop those after it.
    void Fail() { throw std::runtime_error("broken"); }
};
// Makes these methods known by name, which markup such as Notes.Note(a) depends on.
DESCRIBE(Notes, Note, NoteSender, Fail)

class PointerTest : public UITest {
protected:
    void SetUp() override {
        UITest::SetUp();
        Notes::text.clear();
    }
    // Returns the notes and empties them in one go, so each check sees only what happened since
    // the last one.
    static std::string Taken() { return std::exchange(Notes::text, {}); }
};

TEST_F(PointerTest, FrontMostWidgetIsClicked) {
    SceneObject& made = Make(R"(<Notes/>
        <node name='a'><Widget width='200' height='200'/><Button click='Notes.Note(a)'/></node>
        <node name='b' position='50,0'><Widget width='200' height='200'/><Button click='Notes.NoteSender, Notes.Note(2)'/></node>
        <node name='Window' position='0,-400'><Widget width='100' height='100'/>
            <node name='View'><UIPanel clips='true'/>
                <node name='c' position='0,-20'><Widget width='500' height='100'/><Button click='Notes.Note(c)'/></node></node>
        </node>)");
    // Both widgets cover the centre, and b is in front as the later sibling. Its two actions run
    // in the order written.
    Tap(At(0, 0));
    EXPECT_EQ(Taken(), "b 2 ");
    EXPECT_TRUE(UIEvents::IsPointerOverUI());
    EXPECT_EQ(UIEvents::TouchCount(), 1);  // the finger that was just lifted
    Tap(At(-80, 0));
    EXPECT_EQ(Taken(), "a ");
    Tap(At(300, 0));
    EXPECT_EQ(Taken(), "");
    EXPECT_FALSE(UIEvents::IsPointerOverUI());

    made.Find("a")->Get<Widget>()->depth = 1;
    // The new depth counts for hits once a frame has sorted the widgets again.
    RunFrames(1);
    Tap(At(0, 0));
    EXPECT_EQ(Taken(), "a ");

    // Outside the window nothing is hit.
    Tap(At(40, -420));
    EXPECT_EQ(Taken(), "c ");
    // c is 500 wide and reaches down to -470, but the clipping window ends at x 50 and y -450, so
    // both taps miss.
    Tap(At(60, -420));
    Tap(At(0, -460));
    EXPECT_EQ(Taken(), "");

    // One that is switched off covers what lies behind, and does nothing.
    made.Find("a")->Get<Button>()->SetEnabled(false);
    Tap(At(0, 0));
    EXPECT_EQ(Taken(), "");
    // It is the collider that covers b, not the button: with only the button off, the tap was
    // still caught.
    made.Find("a")->Get<Collider>()->SetEnabled(false);
    Tap(At(0, 0));
    EXPECT_EQ(Taken(), "b 2 ");
}

TEST_F(PointerTest, WhatHasJustChangedTakesNoTap) {
    // The clock is held at 0 so that the rest can't run out while the taps below are handled.
    Clock::Drive(0);
    SceneObject& made =
        Make("<Notes/><node name='a'><Widget width='200' height='200'/><Button click='Notes.Note(a)'/></node>");
    UIEvents::Rest(made);
    Tap(At(0, 0));
    EXPECT_EQ(Taken(), "");
    // Nor one that began meanwhile.
    Input::PutTouch(0, At(0, 0), true);
    RunFrames(1);
    // The rest is over when the finger lifts, but the press fell within it, so there is still no
    // click.
    Clock::Drive(1);
    Input::PutTouch(0, At(0, 0), false);
    RunFrames(1);
    EXPECT_EQ(Taken(), "");
    Tap(At(0, 0));
    EXPECT_EQ(Taken(), "a ");
}

TEST_F(PointerTest, SmallButtonsAreHitFromBesideOverABackground) {
    Make(R"(<Notes/>
        <node name='Back'><Widget width='1000' height='1000'/><BoxCollider/></node>
        <node name='Row'><Widget width='600' height='300'/><Button click='Notes.Note(row)'/>
            <node name='Small'><Widget width='40' height='40'/><Button click='Notes.Note(small)'/></node></node>
        <node name='Left' position='-50,350'><Widget width='80' height='80'/><Button click='Notes.Note(left)'/></node>
        <node name='Right' position='50,350'><Widget width='80' height='80'/><Button click='Notes.Note(right)'/></node>
        <node name='OverNothing' position='-600,0'><Widget width='40' height='40'/><Button click='Notes.Note(alone)'/></node>)");
    // Where to tap, and the notes expected from it. Small's own half width is 20, yet 70 from its
    // centre still hits and 80 falls to the row behind. Right behaves alike: 120 is 70 from its
    // centre at 50, and 130 is too far. Between neighbours, the one actually under the finger
    // wins. OverNothing lies outside Back, so there the tap at 30 from its centre finds nothing.
    struct {
        Vec2 at;
        const char* taken;
    } taps[] = {{{70, 0}, "small "},   {{80, 0}, "row "},      {{-15, 350}, "left "},
                {{15, 350}, "right "}, {{120, 350}, "right "}, {{130, 350}, ""},
                {{-50, 420}, "left "}, {{-600, 0}, "alone "},  {{-570, 0}, ""}};
    for (auto [at, taken] : taps) {
        Tap(At(at.x, at.y));
        EXPECT_EQ(Taken(), taken) << at.x << " " << at.y;
    }
}

TEST_F(PointerTest, ClicksRunBeforeTheStepsAndNeedTheSameObject) {
    SceneObject& made = Make(R"(<Notes/>
        <node name='a'><Widget width='100' height='100'/><Button click='Notes.Note(a)' press='Notes.Note(down)' release='Notes.Note(up)'/></node>
        <node name='b' position='200,0'><Widget width='100' height='100'/><EventTrigger dragStart='Notes.Note(start)' dragEnd='Notes.Note(end)' click='Notes.Note(b)'/></node>)");
    // The finger ends at 300, off the button, so press and release are reported but no click.
    Drag(At(0, 0), {300, 0});
    EXPECT_EQ(Taken(), "down up ");
    // A few units of movement still count as a tap, and release comes before click.
    Drag(At(0, 0), {3, 3});
    EXPECT_EQ(Taken(), "down up a ");
    // Once a drag has begun there is no click at its end.
    Drag(At(200, 0), {300, 0});
    EXPECT_EQ(Taken(), "start end ");
    Tap(At(200, 0));
    EXPECT_EQ(Taken(), "b ");

    // One that vanishes under the finger isn't clicked.
    Input::PutTouch(0, At(0, 0), true);
    RunFrames(1);
    // Destroyed between press and release, so it gets neither the release nor the click.
    made.Find("a")->Destroy();
    Input::PutTouch(0, At(0, 0), false);
    RunFrames(1);
    EXPECT_EQ(Taken(), "down ");
}

TEST_F(PointerTest, ActionsStandOnceAndGoWithTheirOwner) {
    SceneObject& made =
        Make("<Notes/><node name='a'><Widget width='100' height='100'/><Button click='Notes.Fail'/></node>");
    Button& button = *made.Find("a")->Get<Button>();
    Notes& notes = *made.Get<Notes>();
    SceneObject& other = SceneObject::Create("other");
    button.click.Add(&notes, &Notes::Note, "old");
    // The same owner and method stand only once: this replaces the argument "old" and keeps the
    // place. The next line has another owner and so is added.
    button.click.Add(&notes, &Notes::Note, "new");
    button.click.Add(&other.Add<Notes>(), &Notes::Note, "other");
    button.click.Add(&notes, [] { Notes::text += "lambda "; });
    // Emptied just before the tap, so that the count below holds only the error from Fail.
    Log::Clear();
    Tap(At(0, 0));
    EXPECT_EQ(Taken(), "new other lambda ");  // although the first one is broken
    EXPECT_EQ(Log::ErrorCount(), 1);
    // Runs one action by its index, counted from 0: Fail is 0 and "new" is 1.
    button.click.Run(button, 1);
    EXPECT_EQ(Taken(), "new ");

    // A copy calls what its original does, within the copy where the owner is copied too.
    SceneObject& copy = SceneObject::Copy(made);
    other.DestroyNow();
    notes.DestroyNow();
    button.click.Run(button);
    EXPECT_EQ(Taken(), "");
    Button& copied = *copy.Find("a")->Get<Button>();
    copied.click.Run(copied);
    // The copied action calls the Notes inside the copy. Neither "other" nor the lambda is heard,
    // as their owners weren't part of it and are gone.
    EXPECT_EQ(Taken(), "new ");
    copied.click.Remove(copy.Get<Notes>(), &Notes::Note);
    copied.click.Run(copied);
    EXPECT_EQ(Taken(), "");
}

TEST_F(PointerTest, OneToggleOfAGroupIsOn) {
    SceneObject& made = Make(R"(<Notes/>
        <node name='a' position='-200,0'><Widget width='90' height='90'/><Toggle group='1' on='true' shownOn='Mark' change='Notes.Note(a)'/><node name='Mark'/></node>
        <node name='b'><Widget width='90' height='90'/><Toggle group='1' shownOn='Mark' change='Notes.Note(b)'/><node name='Mark'/></node>
        <node name='c' position='200,0'><Widget width='90' height='90'/><Toggle change='Notes.Note(c)'/></node>)");
    EXPECT_TRUE(made.Find("a/Mark")->IsActive());
    EXPECT_FALSE(made.Find("b/Mark")->IsActive());
    Tap(At(0, 0));
    // The one that goes off reports before the one that comes on. Nothing was noted for the state
    // set in markup.
    EXPECT_EQ(Taken(), "a b ");
    EXPECT_TRUE(made.Find("b/Mark")->IsActive());
    // Tapping the one that is on leaves it on and reports nothing, so a group is never without a
    // choice this way.
    Tap(At(0, 0));
    EXPECT_EQ(Taken(), "");
    Tap(At(200, 0));
    // Without a group each tap flips it, so two taps end with it off.
    Tap(At(200, 0));
    EXPECT_EQ(Taken(), "c c ");
    EXPECT_FALSE(made.Find("c")->Get<Toggle>()->IsOn());
}

TEST_F(PointerTest, TheMouseHoversAndTouchesDont) {
    SceneObject& made = Make(
        "<Notes/><node name='a'><Widget width='100' height='100'/><Button click='Notes.Note(a)' hover='Notes.Note(in)' "
        "leave='Notes.Note(out)'/></node>");
    Input::PutMouse(At(0, 0));
    RunFrames(1);
    EXPECT_EQ(UIEvents::Hovered(), made.Find("a"));
    EXPECT_EQ(UIEvents::Scheme(), ControlScheme::Mouse);
    // Press and release both arrive before a frame runs, and must still make a click.
    Input::PutButton(0, true);
    Input::PutButton(0, false);
    RunFrames(2);
    Tap(At(0, 0));
    // The touch ends the mouse's hovering, hence "out" before the second click, and causes no "in"
    // of its own.
    EXPECT_EQ(Taken(), "in a out a ");
    EXPECT_EQ(UIEvents::Hovered(), nullptr);
    EXPECT_EQ(UIEvents::Scheme(), ControlScheme::Touch);
}

TEST_F(PointerTest, TextIsTypedIntoTheFieldThatWasClicked) {
    SceneObject& made = Make(R"(<Notes/>
        <node name='a'><Widget width='300' height='50'/><InputField label='Text' limit='6' change='Notes.Note(change)' submit='Notes.Note(submit)'/>
            <node name='Text'><Label pivot='Left'/></node></node>)");
    InputField& field = *made.Find("a")->Get<InputField>();
    // Presses and releases one key and runs two short frames, so that each key is handled before
    // the next is sent.
    auto key = [](const char* name) {
        Input::PutKey(name, true);
        Input::PutKey(name, false);
        Frame::Run(0.02f);
        Frame::Run(0.02f);
    };
    // No field has been clicked yet, so this text goes nowhere and must not turn up later.
    Input::PutText("lost");
    RunFrames(1);
    EXPECT_EQ(field.Value(), "");
    Tap(At(0, 0));
    Input::PutText("Zoë [b]");
    RunFrames(1);
    // The limit counts characters, not bytes: six are kept although ë takes two bytes in UTF-8.
    EXPECT_EQ(field.Value(), "Zoë [b");  // as much as has room
    // The label shows the bracket as typed and doesn't take it for markup.
    EXPECT_EQ(field.label->Layout().Plain(), "Zoë [b");
    // Backspace leaves "Zoë [", two steps left put the caret behind ë, and the second Backspace
    // removes that whole character. With the typing that makes three changes, then Return submits.
    for (const char* each : {"Backspace", "Left", "Left", "Backspace", "End", "Return"}) key(each);
    EXPECT_EQ(field.Value(), "Zo [");
    EXPECT_EQ(Taken(), "change change change submit ");
    // A tap elsewhere takes the focus away, so the next key changes nothing.
    Tap(At(600, 600));
    key("Backspace");
    EXPECT_EQ(field.Value(), "Zo [");
}

TEST_F(PointerTest, ADropDownOffersItsChoices) {
    SceneObject& made = Make(R"(<Notes/>
        <node name='a'><Widget width='200' height='50'/><DropDown choices='x, y, z' label='Choice' list='List' row='List/Row' change='Notes.Note(change)'/>
            <node name='Choice'><Label/></node>
            <node name='List' position='0,-50'><Grid perLine='1' cellHeight='50'/>
                <node name='Row'><Widget width='200' height='50'/><Button/><Label/></node></node></node>)");
    DropDown& choice = *made.Find("a")->Get<DropDown>();
    EXPECT_EQ(choice.label->Text(), "x");
    Tap(At(0, 0));
    EXPECT_TRUE(choice.IsOpen());
    // The list starts at -50 with rows 50 apart, so x, y and z lie at -50, -100 and -150.
    Tap(At(0, -150));
    EXPECT_EQ(choice.Value(), "z");
    EXPECT_EQ(choice.label->Text(), "z");
    EXPECT_EQ(Taken(), "change ");
    EXPECT_FALSE(choice.IsOpen());
    Tap(At(0, 0));
    // A tap outside closes the list and keeps the choice, without a change being reported.
    Tap(At(600, 600));
    EXPECT_FALSE(choice.IsOpen());
    EXPECT_EQ(Taken(), "");
}

TEST_F(PointerTest, TabsShowTheirPages) {
    SceneObject& made = Make(R"(<Notes/><Tabs tabs='a, b' pages='PageA, PageB' change='Notes.Note(change)'/>
        <node name='a' position='-100,0'><Widget width='90' height='90'/><Toggle/></node>
        <node name='b' position='100,0'><Widget width='90' height='90'/><Toggle/></node>
        <node name='PageA'/><node name='PageB'/>)");
    Tabs& tabs = *made.Get<Tabs>();
    EXPECT_TRUE(made.Find("PageA")->IsActive());
    EXPECT_FALSE(made.Find("PageB")->IsActive());
    // The second tap on the same tab reports nothing. The toggles have no group of their own, so
    // it is Tabs that switches the other one off.
    Tap(At(100, 0));
    Tap(At(100, 0));
    EXPECT_EQ(Taken(), "change ");
    EXPECT_EQ(tabs.Selected(), 1);
    EXPECT_FALSE(made.Find("a")->Get<Toggle>()->IsOn());
    EXPECT_FALSE(made.Find("PageA")->IsActive());
    EXPECT_TRUE(made.Find("PageB")->IsActive());
}

TEST_F(PointerTest, SlidersAreDragged) {
    SceneObject& made =
        Make(R"(<node name='a'><Widget width='400' height='60'/><Slider bar='Bar' knob='Knob' value='0.5'/>
        <node name='Bar'><Sprite width='400' height='20'/></node><node name='Knob'><Widget width='40' height='40'/></node></node>)");
    Slider& slider = *made.Find("a")->Get<Slider>();
    EXPECT_EQ(made.Find("a/Knob")->LocalPosition().x, 0);
    // The bar reaches from -200 to 200, so a finger at 100 gives (100 + 200) / 400 = 0.75. The
    // value follows the finger's place, with nothing lost to the distance at which a drag begins.
    Drag(At(0, 0), {100, 0});
    EXPECT_FLOAT_EQ(slider.Value(), 0.75f);
    EXPECT_NEAR(made.Find("a/Knob")->LocalPosition().x, 100, 0.01f);
    // Ends at 600, far beyond the bar, and the value stops at 1.
    Drag(At(100, 0), {500, 0});
    EXPECT_EQ(slider.Value(), 1);
}
