/*
 * Builds small objects in the global scene and asks which colliders lie under a point.
 * Picking::AllAt returns the hits in drawing order, front first, and NamesAt joins their
 * one-letter names so that a whole order is one short string. The later tests skip Picking and put
 * points to Contains on single colliders, to pin down the shapes themselves. The scene is shared
 * state, so the fixture resets it after each test.
 */
#include "engine/input/Picking.h"

#include <gtest/gtest.h>

#include "engine/input/Collider.h"
#include "engine/render/Camera.h"
#include "engine/render/MeshRenderable.h"
#include "engine/scene/Layers.h"
#include "engine/scene/Scene.h"

class PickingTest : public testing::Test {
protected:
    void TearDown() override { Scene::Reset(); }

    // A drawn square of one unit with a collider as large.
    BoxCollider& Square(const char* name, Vec3 place) {
        SceneObject& object = SceneObject::Create(name);
        object.SetLocalPosition(place);
        auto& mesh = object.Add<MeshRenderable>();
        mesh.corners.resize(4);
        mesh.corners[0].position = {-0.5f, -0.5f};
        mesh.corners[1].position = {0.5f, -0.5f};
        mesh.corners[2].position = {0.5f, 0.5f};
        mesh.corners[3].position = {-0.5f, 0.5f};
        mesh.indices = {0, 1, 2, 0, 2, 3};
        auto& box = object.Add<BoxCollider>();
        box.size = {1, 1};
        return box;
    }
    static std::string NamesAt(Vec2 point, const Camera* seenBy = nullptr) {
        std::string names;
        for (Collider* each : Picking::AllAt(point, seenBy)) names += each->Object().Name();
        return names;
    }
};

TEST_F(PickingTest, FrontMostAsDrawnComesFirst) {
    BoxCollider& a = Square("a", {0, 0, 0});
    BoxCollider& b = Square("b", {0.25f, 0, -1});
    BoxCollider& c = Square("c", {0, 0, 5});
    // A smaller z is nearer: b at -1, then a at 0, then c at 5. At x 0.7 just b is hit, as it
    // spans -0.25 to 0.75 while the others end at 0.5.
    EXPECT_EQ(NamesAt({0.1f, 0}), "bac");
    EXPECT_EQ(NamesAt({0.7f, 0}), "b");
    EXPECT_EQ(NamesAt({2, 0}), "");

    c.Get<Renderable>()->sortingOrder = 1;
    // The sorting order outranks nearness, and pickDepth, set below, outranks the sorting order.
    EXPECT_EQ(NamesAt({0.1f, 0}), "cba");
    a.pickDepth = -1;
    EXPECT_EQ(NamesAt({0.1f, 0}), "acb");
    b.SetEnabled(false);
    a.Object().SetActive(false);
    EXPECT_EQ(NamesAt({0.1f, 0}), "c");
    c.Destroy();
    EXPECT_EQ(NamesAt({0.1f, 0}), "");
}

TEST_F(PickingTest, CamerasPickWhatTheySee) {
    auto& camera = SceneObject::Create("camera").Add<Camera>();
    camera.layers = {"Panels"};
    Square("a", {}).Object().layer = Layers::Number("Panels");
    Square("b", {});
    EXPECT_EQ(NamesAt({0, 0}, &camera), "a");
}

TEST_F(PickingTest, WhatIsAsLargeAsItsPictureIsNoSmallerThanAFinger) {
    BoxCollider& box = Square("a", {5, 0});
    // With no size of its own the box takes that of the mesh: one unit, doubled and mirrored in x,
    // so 4 to 6 across and 0.5 up. A negative scale or a half turn must not empty it.
    box.size = {};
    box.Object().SetLocalScale(Vec3{-2, 1, 1});
    for (float angle : {0.0f, 180.0f}) {
        SCOPED_TRACE(angle);
        box.Object().SetLocalAngles({0, 0, angle});
        box.leastReach = 0;
        EXPECT_TRUE(box.Contains({5.9f, 0.4f}));
        EXPECT_FALSE(box.Contains({5.9f, 0.6f}));
        // The least side counts before scaling: 2 units become x 3 to 7 and y -1 to 1.
        box.leastReach = 2;
        EXPECT_TRUE(box.Contains({6.9f, 0.9f}));
        EXPECT_FALSE(box.Contains({6.9f, 1.1f}));
    }
}

TEST_F(PickingTest, ShapesFollowTheirObject) {
    SceneObject& object = SceneObject::Create("shape");
    auto& polygon = object.Add<PolygonCollider>();
    // The notch at (2, 1) leaves (2, 2) outside, although it is within the bounds.
    polygon.path = {{0, 0}, {4, 0}, {4, 4}, {2, 1}, {0, 4}};  // a crown
    EXPECT_TRUE(polygon.Contains({0.5f, 2}));
    EXPECT_FALSE(polygon.Contains({2, 2}));
    object.SetLocalPosition({10, 0});
    object.SetLocalScale(Vec3{2, 2, 0});  // a flat object is hit all the same
    // (11, 4) is the earlier local point (0.5, 2): doubled, then moved by 10.
    EXPECT_TRUE(polygon.Contains({11, 4}));
    EXPECT_EQ(polygon.Bounds().max, (Vec3{18, 8, 0}));

    auto& circle = object.Add<CircleCollider>();
    circle.radius = 1;
    // The radius grows to 2 around (10, 0). The second point is about 2.12 away.
    EXPECT_TRUE(circle.Contains({11.9f, 0}));
    EXPECT_FALSE(circle.Contains({11.5f, 1.5f}));
    object.SetLocalAngles({0, 0, 90});
    auto& box = object.Add<BoxCollider>();
    box.size = {4, 1};
    // Scaled to 8 by 2 and turned upright, the box reaches up to y 4 but sideways just to x 11.
    EXPECT_TRUE(box.Contains({10, 3.9f}));
    EXPECT_FALSE(box.Contains({13.9f, 0}));
}
