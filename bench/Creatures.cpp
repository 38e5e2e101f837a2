// 150 dragons and 150 grubbets that fight and work among 1,000 things, beside the things alone.
#include <benchmark/benchmark.h>

#include "engine/render/Renderer.h"
#include "features/creatures/Enemy.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "tests/game/objects/IslandTest.h"

namespace {

// Sets up an island with things and, if asked for, creatures, lets it run for a while, and then
// measures one frame after the other of the same battle. The frames aren't repeats: each goes on
// from where the last one ended. Both benchmarks go through FrameOf and differ in the number of
// creatures alone, so the difference between them is what the creatures cost.
class Battle : public IslandTest {
public:
    explicit Battle(int creatures) {
        // Set before creatures are made. The destructor sets it to true again, while the level is
        // still there.
        Game::CurrentLevel()->Data().IsAHomeArea = false;
        int things = 1000;
        Board& board = *Board::Instance();
        for (int x = 0; x < board.m_widthInCells; ++x)
            for (int y = 0; y < board.m_heightInCells && things > 0; ++y) {
                Cell* cell = board.GetCellWithBoard(x, y);
                // Leaves each sixth diagonal empty, for example 0, 0 and 2, 4, so that free ground
                // runs through the things.
                if ((x + y) % 6 == 0 || !cell || cell->m_occupant) continue;
                const char* kind = x % 2 ? "Rock_3" : "Flower_3";
                // Counts down only if a thing was really made. A board with too little room ends
                // up with fewer, without a message.
                if (MatchObjectDefinition::Find(kind)->CreateInMetaCell(MetaCell(*cell), true)) --things;
            }
        for (int i = 0; i < creatures; ++i) {
            // Even numbers are grubbets and odd ones dragons, so 300 gives 150 of each.
            DrawnObject* made = DrawnObject::Create(i % 2 ? "Dragon_Meadow_1_Root" : "Grubbet_4_Root");
            made->SetRootPosition(board.GetRandomPointOnOpenLand());
        }
        // These frames go by before the measuring, so that the making of so many objects and their
        // first steps don't count.
        Frames(900);
    }
    ~Battle() override { Game::CurrentLevel()->Data().IsAHomeArea = true; }
    void Frame() {
        Clock::Drive(1.0 / 60);
        ::Frame::Run(1.0f / 60);
        // Puts what shows in order and then fills the vertices from it, so this work is part of
        // the frame.
        Renderer::Sort();
        Renderer::Fill();
    }
    void TestBody() override {}
};

void FrameOf(benchmark::State& state, int creatures) {
    Battle battle(creatures);
    for (auto _ : state) battle.Frame();
}
void FrameOfABattleOf300Plain(benchmark::State& state) { FrameOf(state, 0); }
void FrameOfABattleOf300(benchmark::State& state) { FrameOf(state, 300); }
BENCHMARK(FrameOfABattleOf300Plain)->Unit(benchmark::kMillisecond);
BENCHMARK(FrameOfABattleOf300)->Unit(benchmark::kMillisecond);

}  // namespace
