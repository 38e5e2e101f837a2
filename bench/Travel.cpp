// The islands beside the home island, and its events: what their schedules and marks cost each second, and the longest
// frame of the second in which the travel map or an event's panel opens.
#include <benchmark/benchmark.h>

#include "features/activities/schedule/MainlandActivityManager.h"
#include "features/activities/tallies/Consume.h"
#include "features/passes/vip/VipBattlePass.h"
#include "features/race/Race.h"
#include "features/travel/TravelUtils.h"
#include "game/core/time/SyncTime.h"
#include "game/ui/panels/UIUtil.h"
#include "tests/game/core/GameTest.h"

namespace {

// Measures recurring checks of islands, events, passes and races, and the slowest frame while a
// panel opens. Each benchmark first makes a Home, which brings the game into a level. The checks
// are timed as plain loops, whereas Open drives 60 frames itself and reports the longest. Races
// and events are shared globals, so benchmarks that need a certain state set it before they
// measure.
class Home : public GameTest {
public:
    Home() { UntilInLevel(); }
    static void Frame() {
        // The clock moves first, so the frame already sees the new time. The leading colons are
        // needed because this method hides the global Frame.
        Clock::Drive(1.0 / 60);
        ::Frame::Run(1.0f / 60);
    }
    void TestBody() override {}
};

void ScheduleOfIslands(benchmark::State& state) {
    Home home;
    for (auto _ : state) TravelManager::CheckRefreshAll();
}
BENCHMARK(ScheduleOfIslands)->Unit(benchmark::kMillisecond);

void MarksOfIslands(benchmark::State& state) {
    Home home;
    for (auto _ : state)
        for (const Land& land : Lands) benchmark::DoNotOptimize(TravelUtils::HaveRed(land.type));
}
BENCHMARK(MarksOfIslands)->Unit(benchmark::kMillisecond);

// As long as nothing is due.
void EventsEachSecond(benchmark::State& state) {
    Home home;
    for (auto _ : state) {
        MainlandActivityManager::CheckRefresh();
        for (TrackedEvent* each : TrackedEvent::All()) benchmark::DoNotOptimize(each->HaveRed());
    }
}
BENCHMARK(EventsEachSecond)->Unit(benchmark::kMillisecond);

void PassesAndRacesEachSecond(benchmark::State& state) {
    Home home;
    for (auto _ : state) {
        for (BattlePass* each : BattlePass::All()) each->CheckRefresh();
        for (Race& each : Race::All()) each.CheckRefresh();
    }
}
BENCHMARK(PassesAndRacesEachSecond)->Unit(benchmark::kMillisecond);

// What neighbours have scored while the player was away.
const Date thursday{2024, 1, 4, 8, 0, 0};
// The date must be set before CheckRefresh, which brings the race up to that moment.
void Begin(Date date) {
    Date::SetNow(date);
    SyncTime::Reset();
    Race::home.CheckRefresh();
}
void FourDaysOfARace(benchmark::State& state) {
    Home home;
    Begin(thursday);
    Race::home.AddScore(500);
    // Kept as the starting point, since catching up changes the race.
    const SaveData_EventRace begun = Race::home.Save();
    for (auto _ : state) {
        // Without this, passes after the first would find the four days already played.
        Race::home.Restore(begun);
        // 95.5 hours after Thursday 8:00 is Monday 7:30, half an hour short of four full days.
        Begin(thursday.AddHours(95.5));
    }
}
BENCHMARK(FourDaysOfARace)->Unit(benchmark::kMillisecond);

void Open(benchmark::State& state, const char* panel) {
    for (auto _ : state) {
        NormalUIPanel* map = nullptr;
        double longest = 0;
        for (int frame = 0; frame < 60; ++frame) {
            auto start = std::chrono::steady_clock::now();
            // Fetching the panel happens inside the first timed frame, so its cost counts along
            // with that of opening it.
            if (!map) UIUtil::OpenView(map = UIUtil::GetNormalUIPanel(panel));
            Home::Frame();
            longest =
                std::max(longest, std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
        }
        // The maximum of 60 frames, which make up one second of game time. The cleanup below stays
        // out of it, as only this value is reported.
        state.SetIterationTime(longest);
        UIUtil::SceneExitCleanup();
        // Destroys the panel so that the next pass has to fetch it afresh instead of reopening
        // this one.
        map->Object().Destroy();
        Home::Frame();
    }
}
void OpenTravelMap(benchmark::State& state) {
    Home home;
    Open(state, "TravelUIPanel");
}
void OpenEvent(benchmark::State& state) {
    Home home;
    const RewardDataItem gems{RewardDataType::Currency, 3, "", 5}, tree{RewardDataType::Object, 0, "Tree_3", 2};
    // Twelve levels at 10, 20 and so on up to 120, each with both rewards, give the panel a full
    // track to show.
    for (int i = 1; i <= 12; ++i) Consume::consume.track.levels.push_back({.at = i * 10, .normalItems = {gems, tree}});
    // The temporary string lives until Open returns, so the pointer stays valid throughout.
    Open(state, Consume::consume.PanelName().c_str());
    Consume::consume.OnClear();
}
void OpenRace(benchmark::State& state) {
    Home home;
    Begin(thursday);
    Race::home.AddScore(500);
    Open(state, "BuildRacePanel");
}
BENCHMARK(OpenRace)->UseManualTime()->Unit(benchmark::kMillisecond);
void OpenVipPass(benchmark::State& state) {
    Home home;
    VipBattlePass& vip = VipBattlePass::vip;
    // The name is set before LoadLevels, which is given no other hint of what to load.
    vip.running.name = "Level_Activity_43";
    vip.running.LoadLevels();
    vip.AddScore(300);
    Open(state, "VipBattlePassUIPanel");
    // Clears the shared pass, so that its levels and score do not reach later benchmarks.
    vip.running.OnClear();
}
BENCHMARK(OpenVipPass)->UseManualTime()->Unit(benchmark::kMillisecond);
BENCHMARK(OpenEvent)->UseManualTime()->Unit(benchmark::kMillisecond);
BENCHMARK(OpenTravelMap)->UseManualTime()->Unit(benchmark::kMillisecond);

}  // namespace
