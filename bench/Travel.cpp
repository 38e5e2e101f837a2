// The islands beside the home island: what their schedule and their marks cost each second, and the longest frame of
// the second in which the travel map opens.
#include <benchmark/benchmark.h>

#include "features/travel/TravelUtils.h"
#include "game/ui/panels/UIUtil.h"
#include "tests/game/core/GameTest.h"

namespace {

class Home : public GameTest {
public:
    Home() { UntilInLevel(); }
    static void Frame() {
        Clock::Drive(1.0 / 60);
        ::Frame::Run(1.0f / 60);
    }
    void TestBody() override {}
};

void ScheduleOfIslands(benchmark::State& state) {
    state.counters["limit"] = 0.05;
    Home home;
    for (auto _ : state) TravelManager::CheckRefreshAll();
}
BENCHMARK(ScheduleOfIslands)->Unit(benchmark::kMillisecond);

void MarksOfIslands(benchmark::State& state) {
    state.counters["limit"] = 0.05;
    Home home;
    for (auto _ : state)
        for (const Land& land : Lands) benchmark::DoNotOptimize(TravelUtils::HaveRed(land.type));
}
BENCHMARK(MarksOfIslands)->Unit(benchmark::kMillisecond);

void OpenTravelMap(benchmark::State& state) {
    state.counters["limit"] = 8;
    Home home;
    for (auto _ : state) {
        NormalUIPanel* map = nullptr;
        double longest = 0;
        for (int frame = 0; frame < 60; ++frame) {
            auto start = std::chrono::steady_clock::now();
            if (!map) UIUtil::OpenView(map = UIUtil::GetNormalUIPanel("TravelUIPanel"));
            Home::Frame();
            longest =
                std::max(longest, std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
        }
        state.SetIterationTime(longest);
        UIUtil::SceneExitCleanup();
        map->Object().Destroy();
        Home::Frame();
    }
}
BENCHMARK(OpenTravelMap)->UseManualTime()->Unit(benchmark::kMillisecond);

}  // namespace
