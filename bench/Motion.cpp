// A frame of 1,000 tweens, beside the bare arithmetic on as many numbers.
#include <benchmark/benchmark.h>

#include "engine/host/Clock.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tweens.h"

static void TweensPlain(benchmark::State& state) {
    std::vector<Vec3> places(1000);
    float time = 0;
    for (auto _ : state) {
        time = time > 1 ? 0 : time + 1e-5f;
        for (Vec3& place : places) place = Lerp(Vec3{}, Vec3{1, 2, 3}, Eased(Ease::OutQuad, time));
        benchmark::DoNotOptimize(places.data());
    }
}
BENCHMARK(TweensPlain);

static void TweensOf1000Objects(benchmark::State& state) {
    for (int i = 0; i < 1000; ++i) Tweens::MoveTo(SceneObject::Create("Moving"), {1, 2, 3}, 1e6f);
    Clock::Advance(1.f / 60);
    for (auto _ : state) Tweens::Step();
    Tweens::Reset();
    Scene::Reset();
}
BENCHMARK(TweensOf1000Objects);
