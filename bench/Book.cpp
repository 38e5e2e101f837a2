// The book with 100 chains of eight: its first opening, frame by frame, and what its marks cost each second.
#include <benchmark/benchmark.h>

#include "features/collection/AtlasRedUtils.h"
#include "game/objects/definitions/DiscoveryChainManager.h"
#include "game/ui/panels/UIUtil.h"
#include "tests/game/objects/IslandTest.h"

namespace {

// Measures the book on an island whose kinds are replaced by 800 of its own. The constructor
// prepares the definitions before a panel is made. One benchmark then opens the book, runs a
// second of frames and destroys it again in each iteration, and the other asks again and again
// whether there is a mark to show. The definitions are global, so both build an Island of their
// own first.
class Island : public IslandTest {
public:
    Island() {
        // The kinds that IslandTest brought stay but lose their categories, so that the new ones
        // are the only kinds with a category when the book opens.
        for (auto [name, kind] : MatchObjectDefinition::Definitions) kind->Categories.clear();
        DiscoveryChainManager::Clear();
        for (int chain = 0; chain < 100; ++chain)
            for (int step = 1; step <= 8; ++step) {
                auto kind = std::make_unique<DrawnObjectDefinition>();
                // The prefab name is the key and differs for all 800, from Test_0_1 to Test_99_8.
                // The eight of a chain share the chain's text and differ in ChainPosition, 1 to 8.
                kind->PrefabName = fmt::format("Test_{}_{}", chain, step);
                kind->m_locKey_Chain = kind->EnglishChainName = fmt::format("Chain {}", chain);
                kind->m_locKey_Name = fmt::format("Flower number {}", step);
                kind->ChainPosition = step;
                kind->Categories = {CategoryID::ResourcesObject};
                kind->LevelName = {"Level_Home"};
                MatchObjectDefinition::AddDefinitionToDictionary(std::move(kind));
            }
    }
    void Frame() {
        // The clock moves by the same sixtieth that the frame is told, so game time doesn't depend
        // on how fast the machine is. The leading :: below is needed because this method hides the
        // namespace of the same name.
        Clock::Drive(1.0 / 60);
        ::Frame::Run(1.0f / 60);
    }
    // The test fixture is abstract without it; nothing calls it here.
    void TestBody() override {}
};

// The longest frame of the second in which it opens.
void OpenBookOf100Chains(benchmark::State& state) {
    Island island;
    for (auto _ : state) {
        NormalUIPanel* book = nullptr;
        double longest = 0;
        for (int frame = 0; frame < 60; ++frame) {
            auto start = std::chrono::steady_clock::now();
            // The panel is fetched and opened within the time taken for frame 0, so that building
            // it counts.
            if (!book) UIUtil::OpenView(book = UIUtil::GetNormalUIPanel("AtlasUIPanel"));
            island.Frame();
            longest =
                std::max(longest, std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
        }
        // In seconds. What follows isn't measured: the book is destroyed, and one more frame runs
        // before the next iteration has to build it anew.
        state.SetIterationTime(longest);
        UIUtil::SceneExitCleanup();
        book->Object().Destroy();
        island.Frame();
    }
}
BENCHMARK(OpenBookOf100Chains)->UseManualTime()->Unit(benchmark::kMillisecond);

void MarksOf100Chains(benchmark::State& state) {
    Island island;
    for (auto _ : state) benchmark::DoNotOptimize(AtlasRedUtils::HaveRed());
}
BENCHMARK(MarksOf100Chains)->Unit(benchmark::kMillisecond);

}  // namespace
