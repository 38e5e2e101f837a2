/*
 * Checks scrolling content, lists that reuse their rows, and the range of sliders. The scroll view
 * is moved by its own calls, by drags or by the wheel, and the test then runs enough frames for
 * throws and springs to settle before it compares positions. Content hangs down from its origin,
 * so a larger y of the view means further along, and 150, half the window's height, is the start.
 */
#include "engine/ui/Button.h"
#include "engine/ui/Grid.h"
#include "engine/ui/RecyclingList.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "tests/engine/ui/UITest.h"

class ListTest : public UITest {
protected:
    // A window of 200 x 300 in the middle of the screen.
    SceneObject& MakeView(const std::string& inside, const std::string& movement = "Vertical") {
        // The view is shifted by -90 so that rows 180 wide, which the table lays out from x 0,
        // stand in the middle of the window.
        return *Make(
                    "<node name='Window'><Widget width='200' height='300'/><node name='View' position='-90,0'>"
                    "<UIPanel clips='true'/><ScrollView movement='" +
                    movement + "'/>" + inside + "</node></node>")
                    .Find("Window/View");
    }
    static std::string Rows(int count, int height) {
        std::string rows = "<node name='Rows'><Table perLine='1'/>";
        for (int i = 0; i < count; ++i)
            rows += fmt::format("<node name='r{}'><Widget width='180' height='{}'/></node>", i, height);
        return rows + "</node>";
    }
};

TEST_F(ListTest, ScrollViewStaysWithinItsContent) {
    SceneObject& object = MakeView(Rows(10, 100));
    ScrollView& view = *object.Get<ScrollView>();
    EXPECT_EQ(object.LocalPosition(), Vec3(-90, 150));  // begins at the start; the other axis stays
    view.SetDragAmount(0, 1);
    // Ten rows are 1000 high and the window shows 300, so y can go from 150 to 150 + 700.
    EXPECT_EQ(object.LocalPosition(), Vec3(-90, 850));
    view.SetDragAmount(0, 0.5f);
    EXPECT_EQ(object.LocalPosition(), Vec3(-90, 500));
    EXPECT_FLOAT_EQ(view.DragAmount().y, 0.5f);

    // Dragging moves it along, throws it, and beyond the end it springs back.
    Drag(At(0, 0), {0, 100}, 5);
    float lifted = object.LocalPosition().y;
    EXPECT_NEAR(lifted, 590, 20);  // from where a tap becomes a drag
    RunFrames(20);
    EXPECT_GT(object.LocalPosition().y, lifted + 50);
    RunFrames(200);
    EXPECT_FALSE(view.IsMoving());
    view.ResetPosition();
    // At the start a pull downwards goes past the limit while the finger is down; the frames after
    // it bring the view back to 150.
    Drag(At(0, 0), {0, -140});
    EXPECT_LT(object.LocalPosition().y, 140);
    RunFrames(100);
    EXPECT_EQ(object.LocalPosition().y, 150);
    Drag(At(0, 0), {100, 0});
    EXPECT_EQ(object.LocalPosition(), Vec3(-90, 150));
    // A thumb goes more sideways than up.
    Drag(At(0, 0), {100, 60});
    EXPECT_GT(object.LocalPosition().y, 190);
    EXPECT_EQ(object.LocalPosition().x, -90);

    view.CenterOn(*object.Find("Rows/r5"));
    RunFrames(100);
    // The middle of r5 is 5 * 100 + 50 below the top, so y 550 brings it to the centre of the
    // window.
    EXPECT_EQ(object.LocalPosition().y, 550);
    // A target beyond the content is held to the end, 850.
    view.SpringTo({-90, 5000});
    RunFrames(100);
    EXPECT_EQ(object.LocalPosition().y, 850);

    // It follows when there is less to show.
    for (int i = 2; i < 10; ++i) object.Find(fmt::format("Rows/r{}", i))->Destroy();
    RunFrames(100);
    // Two rows of 100 no longer fill the window, so the view returns to its start.
    EXPECT_EQ(object.LocalPosition().y, 150);
}

TEST_F(ListTest, RowsInAViewAreClickedUnlessItMoves) {
    SceneObject& object = MakeView(Rows(10, 100));
    int clicks = 0;
    object.Find("Rows/r1")->Add<Button>().click.Add(nullptr, [&] { ++clicks; });
    // With the content at y 150, r1 reaches from 50 to -50 and lies under the centre.
    Tap(At(0, 0));
    EXPECT_EQ(clicks, 1);
    Drag(At(0, 0), {0, 40});
    EXPECT_EQ(clicks, 1);
    object.Get<ScrollView>()->ResetPosition();
    // The mouse must be over the view before the wheel turns. One notch then moves it by 160, from
    // 150 to 310.
    Input::PutMouse(At(0, 0));
    RunFrames(1);
    Input::PutWheel(-1);
    RunFrames(100);
    EXPECT_EQ(object.LocalPosition().y, 310);
}

TEST_F(ListTest, RowsWithinRowsScrollTheirOwnWay) {
    SceneObject& object = MakeView(
        "<node name='Rows'><Table perLine='1'/><node name='a'><Widget width='180' height='900'/>"
        "<node name='Inner'><UIPanel clips='true'/><ScrollView movement='Horizontal'/>"
        "<node name='long'><Widget width='1000' height='900'/></node></node></node></node>");
    SceneObject& inner = *object.Find("Rows/a/Inner");
    Vec3 outerStart = object.LocalPosition(), innerStart = inner.LocalPosition();
    Drag(At(0, 0), {-60, 10});
    EXPECT_LT(inner.LocalPosition().x, innerStart.x);
    EXPECT_EQ(object.LocalPosition(), outerStart);
    innerStart = inner.LocalPosition();
    // Lets the throw of the first drag run out, so that any later movement of the inner view could
    // only come from the second one.
    RunFrames(100);
    innerStart = inner.LocalPosition();
    Drag(At(0, 0), {10, 60});
    EXPECT_GT(object.LocalPosition().y, outerStart.y);
    EXPECT_EQ(inner.LocalPosition(), innerStart);
}

TEST_F(ListTest, ALongListKeepsFewRows) {
    SceneObject& object = MakeView(
        "<node name='List' position='-10,0'><RecyclingList perLine='2' cellWidth='100' cellHeight='100'/></node>"
        "<node name='Row' active='false'><Widget width='100' height='100' pivot='TopLeft'/><Button/></node>");
    RecyclingList& list = *object.Find("List")->Get<RecyclingList>();
    // Which index each row was last refreshed for. Its size is also the number of different rows
    // ever used.
    std::map<const SceneObject*, int> shown;
    int refreshed = 0, clicked = -1;
    list.SetRefreshCallback({nullptr, [&](SceneObject& row, int index) { shown[&row] = index, ++refreshed; }});
    list.SetClickCallback({nullptr, [&](SceneObject&, int index) { clicked = index; }});
    // An index counts as visible only if it has a row and that row was last filled for this very
    // index.
    auto visible = [&](int index) { return list.RowOf(index) && shown[list.RowOf(index)] == index; };

    list.Spawn(*object.Find("Row"), 4001);
    RunFrames(1);
    EXPECT_EQ(shown.size(), 16u);  // (3 + 5) lines
    EXPECT_TRUE(visible(0) && visible(7));
    EXPECT_EQ(refreshed, 16);
    EXPECT_EQ(list.RowOf(100), nullptr);
    // An index without a row is passed over, with no callback.
    list.Refresh(100);
    EXPECT_EQ(refreshed, 16);
    // The list begins at x -100, so 60 lies in the second column of the first line, index 1.
    Tap(At(60, 100));
    EXPECT_EQ(clicked, 1);

    for (int y = 0; y <= 100; ++y) {
        // Each step moves 1998 units, about 20 lines, more than the 8 lines there are rows for. So
        // the whole pool has to be filled anew within one frame.
        object.Get<ScrollView>()->SetDragAmount(0, float(y) / 100);
        RunFrames(1);
        // Lines scrolled past, times two per line. Halfway y is 100050, so 999 lines are gone and
        // index 1998 is at the top.
        int top = int((object.LocalPosition().y - 150) / 100) * 2;
        for (int i = top; i < std::min(top + 6, 4001); ++i) ASSERT_TRUE(visible(i)) << i;
    }
    EXPECT_EQ(shown.size(), 16u);
    // 4001 entries need 2001 lines, the last with a single entry, index 4000.
    EXPECT_EQ(object.LocalPosition().y, 2001 * 100 - 150);
    EXPECT_TRUE(visible(4000));
    Tap(At(-40, -100));
    EXPECT_EQ(clicked, 4000);

    list.Resize(3);
    RunFrames(200);
    EXPECT_EQ(object.LocalPosition().y, 150);
    EXPECT_TRUE(visible(2));
    int active = 0;
    // Spare rows stay as inactive children, so only the active ones are counted.
    for (const SceneObject* each : object.Find("List")->Children()) active += each->IsActive() && each->Get<Button>();
    EXPECT_EQ(active, 3);
    list.Resize(0);
    EXPECT_EQ(list.RowOf(0), nullptr);
    for (const SceneObject* each : object.Find("List")->Children()) EXPECT_FALSE(each->IsActive());
}

TEST_F(ListTest, SlidersShowSharesAlone) {
    Slider& slider = SceneObject::Create("slider").Add<Slider>();
    for (auto [given, shown] :
         {std::pair{0.25f, 0.25f}, {-1.0f, 0.0f}, {7.0f, 1.0f}, {std::nanf(""), 0.0f}, {INFINITY, 1.0f}}) {
        // NaN compares false with both limits, so a plain clamp would let it through; it has to
        // become 0.
        slider.SetValue(given);
        EXPECT_EQ(slider.Value(), shown);
    }
}
