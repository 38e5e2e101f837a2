/*
 * Builds objects from XML templates and compares them with what the text says. Slot and Shelf are
 * made up for this: their descriptions tell the templates which fields and methods can be named.
 * AddText takes in the text, Make or Find yields an object, and mistakes are gathered in
 * Templates::Problems rather than thrown. Templates and scene are static, so the fixture empties
 * both after each test.
 */
#include <gtest/gtest.h>

#include "engine/resources/Style.h"
#include "engine/resources/Templates.h"
#include "engine/scene/Scene.h"

struct Slot {
    RECORD(Slot)
    Ref<SceneObject> node;
    // The default has to survive for a slot that doesn't name a count.
    int count = 1;
};
DESCRIBE(Slot, node, count)

class Shelf : public Component {
    DESCRIBED(Shelf, Component)
public:
    Ref<Shelf> other;
    std::vector<Ref<SceneObject>> nodes;
    std::vector<Slot> slots;
    Color color;
    BoundCall click;
    int taken = 0;
    void Take(int number) { taken = number; }
};
// Names are matched against this list. Take is in it so that a click can call it; taken is left
// out, so a template cannot set it.
DESCRIBE(Shelf, other, nodes, slots, color, click, Take)

class TemplatesTest : public testing::Test {
protected:
    void TearDown() override {
        Scene::Reset();
        Templates::Clear();
    }
};

TEST_F(TemplatesTest, ATemplateReferencesItsNodesAndChangesWhatItPlaces) {
    Templates::AddText(R"x(<templates>
        <node name="Part" position="1,2"><Shelf color="#ff000080"/><node name="Inner"><node name="Deep"/></node></node>
        <node name="folder/Whole">
            <Shelf other="A" nodes="A, A/Inner"><slots><slot node="A" count="7"/><slot/></slots></Shelf>
            <node name="A" from="Part" scale="2"><Shelf click="Shelf.Take(3)"/><node name="Inner" active="false"/>
                <node name="Inner/Deep" tag="changed"><node name="New"/></node></node>
        </node>
    </templates>)x",
                       "test");
    SceneObject* whole = Templates::Make("folder/Whole");
    ASSERT_TRUE(whole);
    EXPECT_EQ(Templates::Problems(), std::vector<std::string>{});
    // The path before the last slash serves to find the template and is not part of the object's
    // name.
    EXPECT_EQ(whole->Name(), "Whole");
    Shelf& shelf = *whole->Get<Shelf>();
    SceneObject& part = *whole->Find("A");
    // "A" is a node, but the field wants a Shelf, so the reference resolves to the component on
    // that node.
    EXPECT_EQ(shelf.other, part.Get<Shelf>());
    EXPECT_EQ(shelf.nodes[1], part.Find("Inner"));
    EXPECT_EQ(shelf.slots[0].node, &part);
    EXPECT_EQ(shelf.slots[0].count, 7);
    EXPECT_EQ(shelf.slots[1].count, 1);
    // A component named again where a template is placed changes the one that is there and adds no
    // second.
    EXPECT_EQ(part.Components().size(), 1u);
    // The last two digits are alpha: hex 80 is 128 of 255.
    EXPECT_EQ(part.Get<Shelf>()->color, (Color{1, 0, 0, 128 / 255.0f}));
    EXPECT_EQ(part.LocalPosition(), Vec3(1, 2));
    EXPECT_FALSE(part.Find("Inner")->IsActive());
    EXPECT_EQ(part.Find("Inner/Deep")->tag, "changed");
    EXPECT_TRUE(part.Find("Inner/Deep/New"));
    EXPECT_TRUE(part.Get<Shelf>()->click.Run(*part.Get<Shelf>()));
    EXPECT_EQ(part.Get<Shelf>()->taken, 3);
    // The call went to the shelf it was run on and not to the one of the enclosing object.
    EXPECT_EQ(shelf.taken, 0);
}

TEST_F(TemplatesTest, WhatAClassDoesNotKnowIsReported) {
    // Each text goes wrong in a way of its own, such as an unknown class, field, colour, node or
    // method, a missing argument, or an element left open. The template made from itself has to
    // end in a report and not in endless recursion.
    const char* wrong[] = {
        R"x(<node name="T"><Shelff/></node>)x",
        R"x(<node name="T"><Shelf colour="#ffffff"/></node>)x",
        R"x(<node name="T"><Shelf color="red"/></node>)x",
        R"x(<node name="T"><Shelf other="Missing"/></node>)x",
        R"x(<node name="T"><Shelf click="Shelf.Take()"/><Shelf click="Shelf.Give"/></node>)x",
        R"x(<node name="T" from="T"/>)x",
        R"x(<node name="T" from="Nowhere"/>)x",
        R"x(<node name="T" color="#ffffff"/>)x",
        R"x(<node name="T"><Shelf color="Nameless"/></node>)x",
        R"x(<node name="T"><node name="Missing/Inner"/></node>)x",
        R"x(<node name="T">)x",
    };
    for (const char* text : wrong) {
        // The texts share the name T, so the former one must be gone before the next is added.
        Templates::Clear();
        Templates::AddText(text, "test");
        Templates::Find("T");
        EXPECT_FALSE(Templates::Problems().empty()) << text;
    }
}

TEST_F(TemplatesTest, SizesAndColoursHaveNames) {
    // A named size stands wherever a number may: here as one part of a position and as the count
    // of a slot.
    Style::Define("Many", "12");
    Style::Define("Loud", "#ff0000");
    Templates::AddText(
        R"x(<node name="T" position="Many,1"><Shelf color="Loud"><slots><slot count="Many"/></slots></Shelf></node>)x",
        "test");
    const SceneObject& made = *Templates::Find("T");
    EXPECT_EQ(Templates::Problems(), std::vector<std::string>{});
    EXPECT_EQ(made.LocalPosition(), Vec3(12, 1));
    EXPECT_EQ(made.Get<Shelf>()->slots[0].count, 12);
    EXPECT_EQ(made.Get<Shelf>()->color, Style::ColorOf("Loud"));
    EXPECT_EQ(Style::SizeOf("Many"), 12);
}
