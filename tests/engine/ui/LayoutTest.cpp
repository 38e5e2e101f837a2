/*
 * Checks where the UI places things, how large they become and in which order they are drawn. A
 * scene is built from markup or by hand, changed, and compared with positions, sizes or render
 * queues that can be worked out on paper. Some changes show at once and others only after
 * RunFrames or an explicit Reposition or UpdateAnchors, so the place of those calls is part of
 * what is tested. Y grows upwards, which is why lower rows have negative y.
 */
#include "engine/render/TextMesh.h"
#include "engine/text/Terms.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "tests/engine/ui/UITest.h"

class LayoutTest : public UITest {};

// Lists the active direct children in sibling order. Each entry ends in a space, so the expected
// strings do too.
static std::string Places(const SceneObject& object) {
    std::string text;
    for (const SceneObject* child : object.Children())
        if (child->IsActive())
            text += fmt::format("{}({:g},{:g}) ", child->Name(), child->LocalPosition().x, child->LocalPosition().y);
    return text;
}

TEST_F(LayoutTest, GridSkipsWhatIsHiddenOrDying) {
    SceneObject& made = Make(R"(<node name='Grid'><Grid cellWidth='100' cellHeight='50' perLine='2'/>
        <node name='a'/><node name='b'/><node name='c'/><node name='d'/></node>)");
    SceneObject& object = *made.Find("Grid");
    Grid& grid = *object.Get<Grid>();
    EXPECT_EQ(Places(object), "a(0,0) b(100,0) c(0,-50) d(100,-50) ");

    object.Find("a")->SetActive(false);
    object.Find("b")->Destroy();
    SceneObject::Create("e", &object);
    RunFrames(1);
    EXPECT_EQ(Places(object), "c(0,-50) d(100,-50) e(0,0) ");  // only when told
    // Packs the three that are left without gaps: c takes cell 0, d cell 1, and e cell 2, which
    // begins the second line at y -50.
    grid.Reposition();
    EXPECT_EQ(Places(object), "c(0,0) d(100,0) e(0,-50) ");

    for (int again = 0; again < 2; ++again) {  // works every time it is asked
        object.Find("e")->SetSiblingIndex(again == 0 ? 0 : 3);
        // Enabling asks for a new layout in the next frame even if the grid is already enabled,
        // and asking twice does no harm.
        grid.SetEnabled(true);
        grid.SetEnabled(true);
        RunFrames(1);
        EXPECT_EQ(Places(object), again == 0 ? "e(0,0) c(100,0) d(0,-50) " : "c(0,0) d(100,0) e(0,-50) ");
    }
    grid.pivot = Pivot::Center;
    // The cells' origins span 100 by 50, so centring moves each by (-50,25): d goes from (100,0)
    // to (50,25).
    grid.Reposition();
    EXPECT_EQ(Places(object), "c(-50,25) d(50,25) e(-50,-25) ");
    grid.arrangement = Arrangement::Vertical;
    grid.pivot = Pivot::TopLeft;
    grid.byName = true;
    // Sorted by name the order is d, e, z. Vertical fills a column of two first, so z starts the
    // second column, yet Places still prints it first because its sibling index is unchanged.
    object.Find("c")->SetName("z");
    grid.Reposition();
    EXPECT_EQ(Places(object), "z(100,0) d(0,0) e(0,-50) ");
}

TEST_F(LayoutTest, TableTakesTheSizesOfItsChildren) {
    SceneObject& made = Make(R"(<node name='Table'><Table perLine='2' gap='10,20'/>
        <node name='a'><Widget width='100' height='30'/></node>
        <node name='b'><Widget width='40' height='60' pivot='TopLeft'/></node>
        <node name='c'><Widget width='200' height='10'/>
            <node name='hidden' active='false'><Widget width='999' height='999'/></node></node>
    </node>)");
    SceneObject& object = *made.Find("Table");
    // The first column is as wide as c, 200, so b starts at 200 + 10. The first row is as high as
    // b, 60, so c has its centre at -(60 + 20 + 5) = -85. The inactive 999 child doesn't count.
    EXPECT_EQ(Places(object), "a(50,-15) b(210,0) c(100,-85) ");
    // On an object that was never shown, rows are measured all the same.
    SceneObject& hidden = SceneObject::Copy(object);
    hidden.Find("c")->Get<Widget>()->SetWidth(300);
    hidden.SetActive(false);
    hidden.Get<Table>()->Reposition();
    EXPECT_EQ(Places(hidden), "a(50,-15) b(310,0) c(150,-85) ");
}

TEST_F(LayoutTest, AnchorsFollowTheirTargets) {
    SceneObject& made = Make(R"(<node name='Frame' position='100,0'><Widget width='400' height='200'/>
            <node name='Fill'><Widget left='10' right='-10' bottom='0' top='50%'/></node>
            <node name='Plain' scale='0.5'>
                <node name='Icon'><Widget width='50' height='50' right='-20' pivot='Right'/></node></node>
            <node name='Next'><Widget width='30' height='30' left='../Plain/Icon 100%+8' pivot='Left'/></node>
        </node>
        <node name='Edge'><Widget width='60' height='60' left='0' top='0' pivot='TopLeft'/></node>)");
    Widget& frame = *made.Find("Frame")->Get<Widget>();
    Widget& fill = *made.Find("Frame/Fill")->Get<Widget>();
    SceneObject& icon = *made.Find("Frame/Plain/Icon");
    SceneObject& next = *made.Find("Frame/Next");
    // Frame reaches from -200 to 200, so Fill lies between -190 and 190. Its top is at half of
    // Frame's height, which leaves it the lower 100 with the centre at -50.
    EXPECT_EQ(fill.Width(), 380);
    EXPECT_EQ(fill.Height(), 100);
    EXPECT_EQ(fill.Object().LocalPosition(), Vec3(0, -50));
    // 200 in Frame is 400 within Plain, and the offset of -20 counts in Plain's units: 400 - 20 =
    // 380.
    EXPECT_EQ(icon.LocalPosition().x, 380);  // the side lies at 200, where units are half as large
    // Icon's right side is at 380 * 0.5 = 190 in Frame, and 8 more gives 198. Next depends on
    // Icon, so Icon has to be placed first.
    EXPECT_EQ(next.LocalPosition().x, 198);
    EXPECT_EQ(made.Find("Edge")->LocalPosition(), Vec3(-720, 720));

    frame.SetSize(600, 200);
    fill.left.offset = 20;
    RunFrames(1);
    // From -300 + 20 to 300 - 10 makes 570.
    EXPECT_EQ(fill.Width(), 570);
    EXPECT_EQ(next.LocalPosition().x, 298);

    // A tween may move it until its target changes, and a shrunken panel changes nothing.
    fill.Object().SetLocalPosition({0, 500});
    made.SetLocalScale(0);
    RunFrames(1);
    EXPECT_EQ(fill.Object().LocalPosition().y, 500);
    EXPECT_EQ(fill.Width(), 570);
    // An explicit call places it again although no target has changed and the scale is still 0.
    fill.UpdateAnchors();
    EXPECT_EQ(fill.Object().LocalPosition().y, -50);
}

TEST_F(LayoutTest, LabelsFitAndKeepTheirWholeText) {
    SceneObject& made = Make("<Label text='Hello [FF0000]world[-]' size='40'/>");
    Label& label = *made.Get<Label>();
    int width = label.Width();
    // One line at size 40 is 48 high, which makes the two lines below 96.
    EXPECT_EQ(label.Height(), 48);
    label.SetText("Hello world moon");
    EXPECT_GT(label.Width(), width);  // at once
    label.SetWidth(width);
    EXPECT_EQ(label.Width(), width);
    EXPECT_EQ(label.Height(), 96);
    // With both sides fixed the text has to shrink to fit. The extra unit in the limits leaves
    // room for rounding.
    label.SetHeight(48);
    EXPECT_LE(label.Layout().Size().x, width + 1);
    EXPECT_LE(label.Layout().Size().y, 49);
    EXPECT_EQ(label.Layout().Plain(), "Hello world moon");
    // Without shrinking the layout is cut, but Text() still returns what was set.
    label.shrinks = false;
    EXPECT_TRUE(label.Layout().IsCut());
    EXPECT_EQ(label.Text(), "Hello world moon");

    std::string language = "en";
    Terms::SetSource([&](std::string_view key) { return language + ":" + std::string(key); });
    label.SetTerm("Okay");
    EXPECT_EQ(label.Text(), "en:Okay");
    language = "de";
    Terms::OnChange();
    EXPECT_EQ(label.Text(), "de:Okay");
    // Plain text replaces the term, so a later change of language must leave it alone.
    label.SetText("fixed");
    Terms::OnChange();
    EXPECT_EQ(label.Text(), "fixed");
    // The source holds a reference to the local language, so it must be gone before this test
    // returns.
    Terms::SetSource(nullptr);
}

TEST_F(LayoutTest, PicturesKeepTheirProportions) {
    std::vector<uint8_t> pixels(40 * 20 * 4, 255);
    Sprite& sprite = SceneObject::Create("sprite").Add<Sprite>();
    sprite.picture = Pictures::Make(40, 20, pixels.data());
    auto size = [&] { return fmt::format("{}x{}", sprite.Width(), sprite.Height()); };
    EXPECT_EQ(size(), "40x20");
    // A side of 0 is worked out from the 40 x 20 picture: 100 wide gives 50 high. Two given sides
    // are taken as they are, even out of proportion.
    sprite.SetSize(100, 0);
    EXPECT_EQ(size(), "100x50");
    sprite.SetSize(0, 100);
    EXPECT_EQ(size(), "200x100");
    sprite.SetSize(30, 30);
    EXPECT_EQ(size(), "30x30");
}

TEST_F(LayoutTest, DrawingOrderAndColoursPassDown) {
    SceneObject& made = Make(R"(
        <node name='Low'><UIPanel depth='5' alpha='0.5'/>
            <node name='a'><Widget width='9' height='9' color='#ffffff80'/>
                <node name='b'><Widget width='9' height='9' depth='-1'/></node></node>
            <node name='c'><Widget width='9' height='9'/>
                <node name='Inner'><UIPanel/><node name='d'><Widget width='9' height='9'/></node></node></node>
            <node name='e'><Widget width='9' height='9'/></node>
            <node name='High'><UIPanel depth='6'/><node name='f'><Widget width='9' height='9' depth='-100'/></node></node>
        </node>
        <node name='g'><Widget width='9' height='9' depth='1000'/></node>)");
    // Sorted by render queue, so the names come out in drawing order.
    std::map<int, std::string> order;
    for (Widget* each : made.GetAllInChildren<Widget>()) {
        EXPECT_EQ((each->renderQueue - UILayout::firstQueue) % UILayout::queueStep, 0);
        order[each->renderQueue] += each->Object().Name();
    }
    std::string names;
    for (auto& [queue, name] : order) names += name;
    // Panels go before widget depth: g comes first despite its 1000, and f last despite its -100,
    // as its panel is the highest. Within Low, b goes under its parent with -1, and d, whose panel
    // has no depth of its own, stays between c and e.
    EXPECT_EQ(names, "gbacdef");
    // The panel's 0.5 times a's 0x80 / 255, about 0.502, gives 0.251 for b, which has no colour of
    // its own.
    EXPECT_NEAR(made.Find("Low/a/b")->Get<Widget>()->ShownColor().a, 0.25f, 0.01f);
}

TEST_F(LayoutTest, OtherThingsStandBetweenWidgets) {
    SceneObject& made = Make(R"(
        <node name='a'><Widget width='9' height='9'/></node>
        <node name='b'><TextMesh text='x'/></node>
        <node name='c'><Widget width='9' height='9'/></node>
        <node name='d'><TextMesh text='x'/></node>)");
    auto queue = [&](const char* name) { return made.Find(name)->Get<Renderable>()->renderQueue; };
    EXPECT_LT(queue("a"), queue("b"));
    EXPECT_LT(queue("b"), queue("c"));
    // One that is told its place keeps it.
    made.Find("d")->Get<Renderable>()->renderQueue = queue("a") - 1;
    // Moving b to the end makes the next frame assign queues again, which must not overwrite the
    // one set by hand on d.
    made.Find("b")->SetSiblingIndex(3);
    RunFrames(1);
    EXPECT_EQ(queue("d"), queue("a") - 1);
    EXPECT_GT(queue("b"), queue("c"));
}

TEST_F(LayoutTest, WidgetsInTheWorldStandAmongTheBoard) {
    SceneObject& world = SceneObject::Create("World");
    world.Add<UIPanel>().inWorld = true;
    auto add = [&](float z, int depth) -> Renderable& {
        SceneObject& object = SceneObject::Create("widget", &world);
        object.SetLocalPosition({0, 0, z});
        auto& widget = object.Add<Widget>();
        widget.depth = depth;
        return widget;
    };
    Renderable &front = add(-1, 1), &back = add(2, 9), &foremost = add(-1, 5);
    auto& object = SceneObject::Create("board object").Add<TextMesh>();
    RunFrames(2);
    // Distance goes before depth: back has depth 9 but z 2, so it is drawn before the board object
    // at 0. Depth decides only between front and foremost, which share z -1.
    EXPECT_LT(back.Order(), object.Order());
    EXPECT_LT(object.Order(), front.Order());
    EXPECT_LT(front.Order(), foremost.Order());
}
