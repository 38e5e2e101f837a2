// What is seen, by the pixels of small pictures.
#include <gtest/gtest.h>
#include <zstd.h>

#include <fstream>

#include "engine/host/Screen.h"
#include "engine/render/Camera.h"
#include "engine/render/Clips.h"
#include "engine/render/MeshRenderable.h"
#include "engine/render/Renderer.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/render/TextMesh.h"
#include "engine/scene/Layers.h"
#include "engine/scene/Scene.h"

// Each test places objects in front of one camera and reads single pixels back. No test asks for a
// drawing: Screen::Pixels shows the scene as it stands at the call, so a changed field is visible
// in the next ColorAt.
class DrawingTest : public testing::Test {
protected:
    void SetUp() override {
        Screen::Open("test", 64, 64, Screen::Offscreen);
        SortingLayer::SetOrder({"Ground", "Default", "Above"});
        camera = SceneObject::Create("Camera").Add<Camera>();
        camera->background = {0, 0, 0, 1};
        // The size is half the height seen: 64 units on 64 pixels.
        camera->size = 32;  // a pixel is a unit
        uint8_t white[] = {255, 255, 255, 255};
        // One white pixel, stretched by slicedSize and tinted by the sprite's colour, makes a
        // plain square.
        dot = Pictures::Make(1, 1, white);
    }
    void TearDown() override {
        Scene::Reset();
    }
    // A square of 20 pixels.
    SpriteRenderer& Square(Color color, Vec3 place = {}) {
        SceneObject& object = SceneObject::Create("Square");
        object.SetLocalPosition(place);
        auto& sprite = object.Add<SpriteRenderer>();
        sprite.picture = dot;
        sprite.slicedSize = {20, 20};
        sprite.color = color;
        return sprite;
    }
    // As "rrggbb", counted from the middle.
    std::string ColorAt(int x, int y) {
        // The rows run from the top down. (0, 0) is row 31, column 32, so index 2016, the pixel
        // just above and to the right of the middle.
        uint32_t pixel = Screen::Pixels()[size_t((31 - y) * 64 + 32 + x)];
        // Red sits in the lowest byte, so 0xff0000ff is an opaque red.
        return fmt::format("{:02x}{:02x}{:02x}", pixel & 255, pixel >> 8 & 255, pixel >> 16 & 255);
    }
    Ref<Camera> camera;
    PictureRef dot;
};

const Color red{1, 0, 0, 1}, green{0, 1, 0, 1}, blue{0, 0, 1, 1};

TEST_F(DrawingTest, OneOrderHoldsForAll) {
    // Each rule overrides those below it.
    SpriteRenderer &one = Square(red), &other = Square(green);
    EXPECT_EQ(ColorAt(0, 0), "00ff00");  // the younger
    other.Object().SetLocalPosition({0, 0, 1});
    EXPECT_EQ(ColorAt(0, 0), "ff0000");  // the nearer
    // The render queue outranks nearness; below, the sorting order outranks the queue, and the
    // sorting layer outranks them all.
    other.renderQueue = 3001;
    EXPECT_EQ(ColorAt(0, 0), "00ff00");
    one.sortingOrder = 1;
    EXPECT_EQ(ColorAt(0, 0), "ff0000");
    other.sortingLayer = "Above";
    EXPECT_EQ(ColorAt(0, 0), "00ff00");
    other.sortingLayer = "Ground";
    EXPECT_EQ(ColorAt(0, 0), "ff0000");
    other.sortingLayer = "never listed";  // counts as Default
    // In the same layer as the other square again, so 2 against 1 decides.
    other.sortingOrder = 2;
    EXPECT_EQ(ColorAt(0, 0), "00ff00");
    // Both squares share picture and material and so fit in one draw call.
    EXPECT_EQ(Renderer::LastFrame().calls, 1);
}

TEST_F(DrawingTest, CamerasSeeTheirLayersAndDrawInTurn) {
    Square(red);
    // This one spans x 5 to 25 and the red one -10 to 10, so each sampled pixel belongs to one
    // square.
    Square(green, {15, 0}).Object().layer = Layers::Number("Panels");
    camera->layers = {"Default"};
    EXPECT_EQ(ColorAt(15, 0), "000000");
    auto& second = SceneObject::Create("Second camera").Add<Camera>();
    second.order = -1;
    second.size = 32;
    second.layers = {"Panels"};
    EXPECT_EQ(ColorAt(15, 0), "000000");  // the first one clears what was drawn before it
    // Now it draws last, and the red square staying visible shows that it adds to the picture of
    // the first.
    second.order = 1;
    EXPECT_EQ(ColorAt(15, 0), "00ff00");
    EXPECT_EQ(ColorAt(0, 0), "ff0000");
}

TEST_F(DrawingTest, NothingShowsOutsideAClip) {
    SpriteRenderer& square = Square(red);
    int outer = Clips::Take(), inner = Clips::Take();
    Clips::Set(outer, {{-5, -32, 0}, {32, 32, 0}});
    // The inner clip names the outer one as its parent, so just their overlap shows, x -5 to 5. Of
    // the square, 7 is cut by the inner clip and -7 by the outer.
    Clips::Set(inner, {{-32, -32, 0}, {5, 32, 0}}, outer);
    square.clip = inner;
    EXPECT_EQ(ColorAt(0, 0), "ff0000");
    EXPECT_EQ(ColorAt(7, 0), "000000");
    EXPECT_EQ(ColorAt(-7, 0), "000000");
    // Zero stands for no clip. It is set before the releases, so the square no longer refers to a
    // clip that has been given back.
    square.clip = 0;
    EXPECT_EQ(ColorAt(-7, 0), "ff0000");
    Clips::Release(outer);
    Clips::Release(inner);
}

TEST_F(DrawingTest, MaterialsChangeColours) {
    SpriteRenderer& square = Square(red);
    Material& material = square.OwnMaterial();
    material.gray = 1;
    // Gray weighs the channels by brightness: red counts 0.299, and 0.299 * 255 is 76, hex 4c.
    EXPECT_EQ(ColorAt(0, 0), "4c4c4c");
    material.gray = 0;
    material.color = {0.5f, 1, 1, 1};
    // The material's colour multiplies the sprite's: half of 255 rounds to 128, hex 80.
    EXPECT_EQ(ColorAt(0, 0), "800000");
    material.color = {};
    // Turning red by 120 degrees leads to green. The exact shade is left open; two lowercase hex
    // digits compare as text just as they do as numbers.
    material.hue = 120;
    std::string turned = ColorAt(0, 0);
    EXPECT_EQ(turned.substr(0, 2), "00") << turned;
    EXPECT_GT(turned.substr(2, 2), "60") << turned;
    material.hue = 0;
    material.value = 0.5f;
    EXPECT_EQ(ColorAt(0, 0), "800000");
}

TEST_F(DrawingTest, OwnMaterialsLeaveSharedOnesAlone) {
    Material::Define({.name = "Test/Gray", .gray = 1, .shiftsColors = true});
    SpriteRenderer &one = Square(red), &other = Square(red);
    one.material = other.material = Material::Find("Test/Gray");
    EXPECT_EQ(one.material, other.material);
    // OwnMaterial gives this sprite a copy the first time it is needed, so the change reaches
    // neither the other sprite nor the defined material.
    one.OwnMaterial().SetFloat("_Hue", 90);
    EXPECT_NE(one.material, other.material);
    EXPECT_EQ(one.material->GetFloat("_Hue"), 90);
    EXPECT_EQ(Material::Find("Test/Gray")->GetFloat("_Hue"), 0);
}

TEST_F(DrawingTest, AlphaAndGlowBlend) {
    Square(blue);
    SpriteRenderer& above = Square({1, 0, 0, 0.5f});
    // Alpha 0.5 is stored as 128: red gives 128, hex 80, and blue keeps the remaining 127, hex 7f.
    EXPECT_EQ(ColorAt(0, 0), "80007f");
    above.SetEnabled(false);
    auto& light = SceneObject::Create("Light").Add<MeshRenderable>();
    for (Vec2 corner : {Vec2{-20, -20}, {20, -20}, {0, 20}}) {
        Vertex& vertex = light.corners.emplace_back();
        vertex.position = corner;
        vertex.color = PackColor(red);
        // Full glow adds the colour instead of covering: red on blue gives both at full strength.
        vertex.glow = 255;
    }
    light.indices = {0, 1, 2};
    EXPECT_EQ(ColorAt(0, 0), "ff00ff");
}

TEST_F(DrawingTest, SpritesFlipFillAndKeepTheirBorders) {
    // Four columns of 8 pixels: red, green, green, blue.
    std::vector<uint32_t> pixels;
    for (uint32_t color : {0xff0000ff, 0xff00ff00, 0xff00ff00, 0xffff0000}) pixels.insert(pixels.end(), 8, color);
    auto striped = Pictures::Make(32, 1, reinterpret_cast<uint8_t*>(pixels.data()));
    Picture bordered = *striped;
    // Borders of 8 pixels at 2 pixels a unit are 4 units wide, whatever the sprite's width. On 40
    // units red spans -20 to -16; plain stretching would carry it to -10, and -14 would be red
    // instead of green.
    bordered.left = bordered.right = 8;
    bordered.pixelsPerUnit = 2;
    SpriteRenderer& sprite = Square({});
    sprite.picture = std::make_shared<const Picture>(bordered);
    sprite.slicedSize = {40, 20};
    EXPECT_EQ(ColorAt(-19, 0), "ff0000");
    EXPECT_EQ(ColorAt(-14, 0), "00ff00");
    EXPECT_EQ(ColorAt(19, 0), "0000ff");
    sprite.flipX = true;
    EXPECT_EQ(ColorAt(-19, 0), "0000ff");
    sprite.flipX = false;
    sprite.fill = 0.5f;
    // Half filled from the bottom: y -10 to 0 shows, and 5 is empty. With fillsAcross the left
    // half shows instead.
    EXPECT_EQ(ColorAt(0, 5), "000000");
    EXPECT_EQ(ColorAt(0, -5), "00ff00");
    sprite.fillsAcross = true;
    EXPECT_EQ(ColorAt(-10, 5), "00ff00");
    EXPECT_EQ(ColorAt(10, 5), "000000");
}

TEST_F(DrawingTest, ImagesThatComeLaterAreReadAndWritten) {
    Square(red);
    std::filesystem::path file = testing::TempDir() + "kessary_drawing.png";
    ASSERT_TRUE(Screen::Save(file));
    std::ifstream stream(file, std::ios::binary);
    std::string png(std::istreambuf_iterator<char>(stream), {}), jpg = Pictures::Encode(png, Pictures::Jpg);
    std::filesystem::remove(file);
    // The red square has to go, or it could stand in for a picture that failed to show.
    Scene::Reset();
    SetUp();
    for (const std::string& bytes : {png, jpg, Pictures::Encode(jpg, Pictures::Png)}) {
        auto read = Pictures::Read(bytes);
        ASSERT_TRUE(read);
        EXPECT_EQ(read->size, Vec2(64, 64));
        SpriteRenderer& shown = Square({});
        shown.picture = read;
        // As large as the screen, so each pixel returns to its place. Each round covers the one
        // before, as the younger sprite is drawn on top.
        shown.slicedSize = {64, 64};
        // JPEG loses a little, so the test asks for nearly full red here and nearly black outside
        // the square.
        EXPECT_GE(ColorAt(0, 0), "f80000");
        EXPECT_LE(ColorAt(20, 0), "0a0a0a");
    }
    EXPECT_FALSE(Pictures::Read("no image"));
    std::vector<uint8_t> line(4 * 3000);
    EXPECT_FALSE(Pictures::Make(3000, 1, line.data()));  // too long for a page, and too thin to shrink
    EXPECT_EQ(Pictures::Encode(png.substr(0, 20), Pictures::Png), "");
}

TEST_F(DrawingTest, WhatStillShowsIsReadAgainOnceThePagesWereFreed) {
    // Two drawings of three by three pixels, one after the other.
    std::string red = {'\xff', 0, 0, '\xff'}, green = {0, '\xff', 0, '\xff'}, pixels;
    std::string index;
    for (auto [name, pixel] : {std::pair{"Red", &red}, {"Green", &green}}) {
        std::string whole, packed(200, 0);
        for (int i = 0; i < 9; ++i) whole += *pixel;
        // The buffer of 200 bytes is more than the 36 bytes of pixels need; afterwards it is cut
        // to the size really used.
        packed.resize(ZSTD_compress(packed.data(), packed.size(), whole.data(), whole.size(), 3));
        index += fmt::format("{}\t3\t3\t0.5\t0.5\t1\t0\t0\t0\t0\t0\t0\t3\t3\t3\t3\t{}\n", name, packed.size());
        // The index line holds the packed size but no offset, so the pieces must follow one
        // another in the order of the index.
        pixels += packed;
    }
    int reads = 0;
    Pictures::AddAtlas("tiny", index, [&](size_t start, size_t size) { return ++reads, pixels.substr(start, size); });
    SpriteRenderer& sprite = Square({1, 1, 1, 1});
    sprite.picture = "tiny|Green";
    EXPECT_EQ(ColorAt(0, 0), "00ff00");
    SpriteRenderer& other = Square({1, 1, 1, 1}, {0, 0, -1});
    other.picture = "tiny|Red";
    EXPECT_EQ(ColorAt(0, 0), "ff0000");
    // Each drawing was read once, though Green was drawn in two frames.
    EXPECT_EQ(reads, 2);
    other.Object().Destroy();
    // The destruction has to be completed before the pages are freed, or Red would still count as
    // shown.
    Scene::EndDestroyed();
    Pictures::FreePages();
    EXPECT_EQ(ColorAt(0, 0), "00ff00");
    // Just Green is read again: two reads before and one now.
    EXPECT_EQ(reads, 3);
    // The atlas keeps a reader that refers to the local variables reads and pixels, so it must be
    // gone before they are.
    Pictures::Clear();
}

TEST_F(DrawingTest, CamerasConvertPlaces) {
    camera->Object().SetLocalPosition({100, 50, -20});
    camera->size = 16;
    // The right half of the screen: 32 by 64 pixels showing 16 by 32 units, so a pixel is half a
    // unit.
    camera->viewportMin = {0.5f, 0};
    camera->viewportMax = {1, 1};
    EXPECT_EQ(camera->Aspect(), 0.5f);
    EXPECT_EQ(camera->ScreenToWorld({48, 32}), Vec3(100, 50));
    // The lower left corner of the viewport: 100 - 8 and 50 - 16. Screen y counts upwards.
    EXPECT_EQ(camera->ScreenToWorld({32, 0}), Vec3(92, 34));
    EXPECT_EQ(camera->WorldToScreen({108, 66, 7}), Vec2(64, 64));
    EXPECT_EQ(camera->WorldToViewport({100, 34}), Vec2(0.5f, 0));
    EXPECT_EQ(camera->ViewportToWorld({1, 0.5f}), Vec3(108, 50));
}

TEST_F(DrawingTest, BoundsHoldWhatIsDrawn) {
    SpriteRenderer& square = Square(red, {10, 0});
    // False keeps the child's local place, so it sits on its parent and grows with it. Had it kept
    // its world place, it would reach to x -30.
    Square(red).Object().SetParent(&square.Object(), false);
    square.Object().SetLocalScale(2);
    Box whole = Renderable::BoundsOfTree(square.Object());
    // 20 units scaled by 2 around x 10 give -10 to 30.
    EXPECT_EQ(whole.min, Vec3(-10, -20));
    EXPECT_EQ(whole.max, Vec3(30, 20));
}

TEST_F(DrawingTest, TextsAreDrawnInTheirColours) {
    auto& text = SceneObject::Create("Text").Add<TextMesh>();
    // The marked colour replaces the text's own instead of multiplying it, as red times green
    // would be black. [-] returns to the text's green.
    text.text = "[ff0000]■[-]■";
    text.size = 20;
    text.pivot = {0.5f, 0.5f};
    text.color = green;
    std::vector<uint32_t> pixels = Screen::Pixels();
    EXPECT_TRUE(std::count(pixels.begin(), pixels.end(), 0xff0000ff));
    EXPECT_TRUE(std::count(pixels.begin(), pixels.end(), 0xff00ff00));
}
