// The slowest frame of ten draws at once: paid, given, saved and shown as they pop up; beside it that of one.
#include <benchmark/benchmark.h>

#include "features/rewards/lottery/LotteryRewardPanel.h"
#include "features/shops/state/ShopSaveManager.h"
#include "game/economy/Currencies.h"
#include "tests/game/objects/IslandTest.h"

namespace {

// Runs a draw and the frames that show its rewards, and reports the slowest of these frames as the
// time of the iteration. Between iterations the lottery's state and the tickets are set back and
// the panels closed, so that no draw builds on the one before. Both benchmarks share this path and
// differ in the number of draws.
class Home : public IslandTest {
public:
    void TestBody() override {}
    using IslandTest::Frames;
};

void Draw(benchmark::State& state, int count) {
    Home home;
    const LotteryBase& lottery = LotteryBase::Of(LotteryType::Premium_Draw);
    for (auto _ : state) {
        ShopSaveManager::state.lottery_Premium = {};
        // Exactly as many tickets as draws, so that paying always succeeds and leaves none over.
        Currencies::SetCurrencyAmount(lottery.ticket, count, true);
        double slowest = 0;
        // 150 frames of a sixtieth are 2.5 seconds of game time. The draw itself falls into the
        // first, inside the measured span.
        for (int frame = 0; frame < 150; ++frame) {
            const auto start = std::chrono::steady_clock::now();
            if (frame == 0) LotteryRewardDefinition::Show(lottery.Draw(count));
            Clock::Drive(1.0 / 60);
            Frame::Run(1.0f / 60);
            slowest =
                std::max(slowest, std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
        }
        state.SetIterationTime(slowest);
        // Closing isn't measured. Thirty frames follow so that it can finish before the next draw.
        for (auto* each : Scene::FindAll<LotteryRewardPanel>()) each->OnClickClose();
        home.Frames(30);
    }
}
void DrawTenPlain(benchmark::State& state) { Draw(state, 1); }
void DrawTen(benchmark::State& state) { Draw(state, 10); }
BENCHMARK(DrawTenPlain)->UseManualTime()->Unit(benchmark::kMillisecond);
BENCHMARK(DrawTen)->UseManualTime()->Unit(benchmark::kMillisecond);

}  // namespace
