// Filling the vertices of a full board beside a bare loop over the same numbers; a whole frame, and what sleepers add.
#include <benchmark/benchmark.h>

#include "engine/host/Frame.h"
#include "engine/render/Camera.h"
#include "engine/render/Renderer.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/UILayout.h"
#include "engine/ui/UIPanel.h"

namespace {

constexpr int boardObjects = 3000, moving = 300, widgets = 500;

// Goes round in a small circle.
class Mover : public Component {
    DESCRIBED(Mover, Component)
protected:
    void EachFrame() override {
        angle += 0.1f;
        Object().SetLocalPosition({std::cos(angle), std::sin(angle), std::sin(angle)});
    }
    float angle = 0;
};
DESCRIBE(Mover)

std::shared_ptr<const Picture> Dot() {
    uint8_t white[] = {255, 255, 255, 255};
    return Pictures::Make(1, 1, white);
}

void MakeCamera() { SceneObject::Create("Camera").Add<Camera>().size = 100; }

// As on the board: a root that stands on its cell, what animations move, and what shows.
SceneObject& MakeObject(int number, const PictureRef& picture) {
    SceneObject& root = SceneObject::Create("Object");
    float x = float(number % 60) - 30, y = float(number / 60) - 25;
    root.SetLocalPosition({x, y, y});
    SceneObject& inner = SceneObject::Create("Picture", &SceneObject::Create("PosAnimTarget", &root));
    inner.Add<SpriteRenderer>().picture = picture;
    return root;
}

// An open list: rows with a button, an icon, a text and an anchored bar each.
void MakeWidgets(const PictureRef& picture) {
    SceneObject& window = SceneObject::Create("Window");
    window.Add<UIPanel>();
    window.Add<Widget>().SetSize(100, 100);
    SceneObject& panel = SceneObject::Create("View", &window);
    panel.Add<UIPanel>().clips = true;
    panel.Add<ScrollView>();
    auto add = [&](const char* name, SceneObject& parent) -> Sprite& {
        auto& sprite = SceneObject::Create(name, &parent).Add<Sprite>();
        sprite.picture = picture;
        sprite.SetSize(10, 10);
        return sprite;
    };
    for (int i = 0; i < widgets / 4; ++i) {
        SceneObject& row = add("Row", panel).Object();
        row.Add<Button>();
        row.SetLocalPosition({0, float(i % 40)});
        add("Icon", row);
        SceneObject::Create("Text", &row).Add<Label>().SetText("1,250");
        Sprite& bar = add("Bar", row);
        bar.left = Anchor(0, 1), bar.right = Anchor(1, -1);
    }
}

void FillAFullBoardPlain(benchmark::State& state) {
    struct Sprite {
        Vec3 place;
        Vec2 size, uvMin, uvMax;
        uint32_t color;
    };
    std::vector<Sprite> sprites(boardObjects, Sprite{{1, 2, 3}, {1, 1}, {0, 0}, {1, 1}, 0xffffffff});
    std::vector<Vertex> vertices;
    for (auto _ : state) {
        vertices.clear();
        for (const Sprite& each : sprites)
            for (auto [x, y] : {std::pair{0, 0}, {1, 0}, {1, 1}, {0, 1}}) {
                Vertex& corner = vertices.emplace_back();
                corner.position = each.place + Vec3(each.size.x * float(x), each.size.y * float(y));
                corner.uv = {x ? each.uvMax.x : each.uvMin.x, y ? each.uvMax.y : each.uvMin.y};
                corner.color = each.color;
            }
        benchmark::DoNotOptimize(vertices.data());
    }
}
BENCHMARK(FillAFullBoardPlain);

void FillAFullBoard(benchmark::State& state) {
    MakeCamera();
    PictureRef dot = Dot();
    for (int i = 0; i < boardObjects; ++i) MakeObject(i, dot);
    Renderer::Sort();
    for (auto _ : state) Renderer::Fill();
    state.counters["renderables"] = Renderer::LastFrame().renderables;
    Scene::Reset();
}
BENCHMARK(FillAFullBoard);

// Looking for what changed, in all 3,000, and putting them in order.
void SortAFullBoard(benchmark::State& state) {
    PictureRef dot = Dot();
    for (int i = 0; i < boardObjects; ++i) MakeObject(i, dot);
    for (auto _ : state) Renderer::Sort();
    Scene::Reset();
}
BENCHMARK(SortAFullBoard);

// A frame without rasterising. As many that sleep may add 0.1 ms.
void FrameOf3000Objects(benchmark::State& state) {
    MakeCamera();
    PictureRef dot = Dot();
    for (int i = 0; i < boardObjects; ++i) {
        SceneObject& root = MakeObject(i, dot);
        if (i < moving) root.Child(0)->Add<Mover>();
    }
    for (int i = 0; i < state.range(0); ++i) {
        SceneObject& root = MakeObject(i, dot);
        root.Child(0)->Add<Mover>().SetEnabled(false);
        root.Child(0)->Child(0)->Get<SpriteRenderer>()->SetEnabled(false);
    }
    MakeWidgets(dot);
    for (auto _ : state) {
        Frame::Run(1.0f / 60);
        Renderer::Sort();
        Renderer::Fill();
    }
    Scene::Reset();
}
// What passes down the trees of the panels, anchors and the order of drawing; twice a frame.
void LayOut500Widgets(benchmark::State& state) {
    MakeWidgets(Dot());
    for (auto _ : state) UILayout::Run();
    Scene::Reset();
}
BENCHMARK(LayOut500Widgets);

BENCHMARK(FrameOf3000Objects)->ArgName("sleeping")->Arg(0)->Arg(3000)->Unit(benchmark::kMillisecond);

}  // namespace
