// A frame of tweens, beside the bare arithmetic on as many numbers; of particles; of figures.
#include <benchmark/benchmark.h>

#include "engine/animation/Figure.h"
#include "engine/host/Clock.h"
#include "engine/render/Particles.h"
#include "engine/resources/Templates.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tweens.h"

// Measures the cost of one step of motion for three systems, each filled with a fixed number of
// moving things. Tweens, particles and figures are given lives or clips that don't run out while
// measuring, so each pass has the same amount of work. Before a loop the clock moves on by a frame
// and RunStarted lets the new components start; the loop then takes the steps alone. Scene, tweens
// and templates are global and are emptied at the end for the next benchmark.
static void TweensOf1000ObjectsPlain(benchmark::State& state) {
    std::vector<Vec3> places(1000);
    float time = 0;
    for (auto _ : state) {
        // Creeps from 0 to 1 in about 100,000 passes and begins again, so that the result changes
        // from pass to pass and can't be worked out beforehand.
        time = time > 1 ? 0 : time + 1e-5f;
        // At time 0.5 OutQuad gives 0.75, and the place is 0.75, 1.5, 2.25.
        for (Vec3& place : places) place = Lerp(Vec3{}, Vec3{1, 2, 3}, Eased(Ease::OutQuad, time));
        benchmark::DoNotOptimize(places.data());
    }
}
BENCHMARK(TweensOf1000ObjectsPlain);

static void TweensOf1000Objects(benchmark::State& state) {
    // A duration of a million seconds: no tween ends, however many passes are made.
    for (int i = 0; i < 1000; ++i) Tweens::MoveTo(SceneObject::Create("Moving"), {1, 2, 3}, 1e6f);
    Clock::Advance(1.f / 60);
    Scene::RunStarted();
    for (auto _ : state) Tweens::Step();
    // The tweens go before the objects that they move.
    Tweens::Reset();
    Scene::Reset();
}
BENCHMARK(TweensOf1000Objects);

static void ParticlesOf500(benchmark::State& state) {
    Templates::AddText(
        "<node name='Effect'><Particles burst='500' life='1e6' spin='90' speed='1' sizeOverLife='0 1 0' "
        "alphaOverLife='1 0'/></node>",
        "benchmark");
    // Belongs to the scene and may be used until Scene::Reset.
    Particles& particles = *Templates::Make("Effect")->Get<Particles>();
    Clock::Advance(1.f / 60);
    Scene::RunStarted();
    for (auto _ : state) {
        Scene::EachFrame();
        // A new canvas in each pass, or the drawn particles of earlier passes would pile up in it.
        Canvas drawn;
        benchmark::DoNotOptimize(particles.WorldBounds());
        particles.Draw(drawn);
        benchmark::DoNotOptimize(drawn);
    }
    Scene::Reset();
    Templates::Clear();
}
BENCHMARK(ParticlesOf500);

static void FiguresOf100(benchmark::State& state) {
    std::string parts, moves;
    for (int i = 0; i < 10; ++i) {
        // P0 hangs on nothing and the nine others hang on P0, so its turn has to be passed on to
        // them.
        parts += fmt::format("<part name='P{}' on='{}' at='1,2'/>", i, i ? "P0" : "");
        moves += fmt::format("<move part='P{}' turn='0 5 0 -5 0' at='0,0 1,1 0,0'/>", i);
    }
    Templates::AddText("<node name='Shape'><FigureShape><parts>" + parts +
                           "</parts><clips><clip name='idle' seconds='2'><moves>" + moves +
                           "</moves></clip></clips></FigureShape></node>",
                       "benchmark");
    std::vector<Figure*> figures;
    for (int i = 0; i < 100; ++i) {
        figures.push_back(&SceneObject::Create("Figure").Add<Figure>());
        // Named before Play, which asks for a clip of this shape. All hundred figures share the
        // one shape.
        figures.back()->shape = "Shape";
        figures.back()->Play("idle", true);
    }
    Clock::Advance(1.f / 60);
    Scene::RunStarted();
    for (auto _ : state) {
        Scene::EachFrame();
        // Asking for the bounds after the step includes the work that a figure may put off until
        // its bounds are needed.
        for (Figure* each : figures) benchmark::DoNotOptimize(each->WorldBounds());
    }
    Scene::Reset();
    Templates::Clear();
}
BENCHMARK(FiguresOf100);
