// 1,500 things at rest on the home island beside the island without them, and one more that is dragged over them.
#include <benchmark/benchmark.h>

#include "engine/render/Renderer.h"
#include "features/shops/purchases/PaidGoods.h"
#include "game/save/storage/TvSaveLoad.h"
#include "game/save/storage/TvSyncManager.h"
#include "tests/game/objects/IslandTest.h"

namespace {

class Island : public IslandTest {
public:
    explicit Island(int things) {
        Kind("Test_Stone");
        Kind("Test_Seed", {}, {{"Default Output", "Test_Stone"}});
        for (int x = 0; x < 5; ++x) Put("Test_Seed", x, 0);
        const MatchObjectDefinition& stone = *MatchObjectDefinition::Find("Test_Stone");
        Board& board = *Board::Instance();
        for (int x = 0; x < board.m_widthInCells; ++x)
            for (int y = 0; y < board.m_heightInCells && things > 0; ++y) {
                Cell* cell = board.GetCellWithBoard(x, y);
                if (cell && !cell->m_occupant && stone.CreateInMetaCell(MetaCell(*cell), true)) --things;
            }
        // What has no room on cells lies between them.
        const MatchObjectDefinition& feather = Kind("Test_Feather", {{"Off-Grid", "x"}});
        for (; things > 0; --things) feather.CreateInstance()->SetRootPosition(board.GetRandomPointOnOpenLand());
        UntilRest();
    }
    void Frame() {
        Clock::Drive(1.0 / 60);
        ::Frame::Run(1.0f / 60);
        Renderer::Sort();
        Renderer::Fill();
    }
    void TestBody() override {}

    using IslandTest::First;
    using IslandTest::Place;
};

void FrameOf(benchmark::State& state, int things) {
    Island island(things);
    for (auto _ : state) island.Frame();
}
void FrameOf1500ThingsPlain(benchmark::State& state) { FrameOf(state, 0); }
void FrameOf1500Things(benchmark::State& state) { FrameOf(state, 1500); }
BENCHMARK(FrameOf1500ThingsPlain);
BENCHMARK(FrameOf1500Things);

// Onto its kind, where four answer, and off it again.
void DragOntoFourAlike(benchmark::State& state) {
    Island island(1500);
    DrawnObject& seed = Island::First("Test_Seed");
    bool onto = false;
    for (auto _ : state) {
        onto = !onto;
        seed.UpdateDragOrClickTargetCell(island.Place(onto ? 1 : 3, onto ? 0 : 3));
        if (onto && seed.MatchPartners().size() != 4) state.SkipWithError("there are four partners");
    }
}
BENCHMARK(DragOntoFourAlike);

// What the save of each minute takes from the frame in which it begins. The rest is done by a thread of its own.
void BeginToSave3000Things(benchmark::State& state) {
    Island island(3000);
    for (auto _ : state) {
        TvSaveLoad::AutoSaveLevel();
        state.PauseTiming();
        TvSyncManager::Instance()->Flush(nullptr);
        state.ResumeTiming();
    }
}
BENCHMARK(BeginToSave3000Things)->Unit(benchmark::kMillisecond);

// What was paid for is given and noted in one frame.
void GiveAPackBeside3000Things(benchmark::State& state) {
    Island island(3000);
    for (auto _ : state) {
        if (!PaidGoods::GivePack("Fast_Build_Bundle")) state.SkipWithError("the pack can't be given");
        TvSaveLoad::AutoSaveLevel();
        state.PauseTiming();
        TvSyncManager::Instance()->Flush(nullptr);
        state.ResumeTiming();
    }
}
BENCHMARK(GiveAPackBeside3000Things)->Unit(benchmark::kMillisecond)->Iterations(20);

}  // namespace
