// A deed that no list of tasks counts, beside a merge while all of them are full.
#include <benchmark/benchmark.h>

#include "game/core/Deeds.h"
#include "tests/game/objects/IslandTest.h"

namespace {

class Home : public IslandTest {
public:
    void TestBody() override {}
};

void Tell(benchmark::State& state, Deed deed) {
    Home home;
    deed.kind = MatchObjectDefinition::Find("Flower_2");
    for (auto _ : state) Deeds::Tell(deed);
}
void TellDeedPlain(benchmark::State& state) { Tell(state, {DeedID::ReviveLand}); }
void TellDeed(benchmark::State& state) { Tell(state, {DeedID::Merge}); }
BENCHMARK(TellDeedPlain);
BENCHMARK(TellDeed);

}  // namespace
