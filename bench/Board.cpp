// Searches on a board of 60 by 60 cells, each beside the same over a bare array of numbers.
#include <benchmark/benchmark.h>

#include <array>

#include "engine/resources/Templates.h"
#include "engine/scene/Scene.h"
#include "game/board/Board.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"

// Times two searches on a crowded board, for a free place and for partners that touch, and does
// the same on flat arrays. The board, the templates and the definitions are held globally, so
// FullBoard fills them in its constructor and empties them in its destructor, and two of them
// can't live at once. Numbers repeats the board's layout as bytes, so that both searches for a
// place go equally far. FindPlace and FindPlacePlain set this up before their timed loops, and the
// short functions below them fix the size.
static constexpr int side = 60;

namespace {

// Full of stones, but for a free row at the upper edge; ten trees hang together in the middle.
class FullBoard {
public:
    // The order matters: the template has to be there before cells are made from "Ground", the
    // cells before their links are set, and the two kinds before Find looks them up for the
    // objects.
    FullBoard() {
        Templates::AddText(R"(<node name="Ground"><SpriteRenderer/><Cell groundPicture="."/></node>)", "benchmark");
        board.InitCell(side, side);
        for (int x = 0; x < side; ++x)
            for (int y = 0; y < side; ++y) board.CreateCell("Ground", x, y);
        board.SetAllCellDirectionalLinks();
        for (const char* name : {"Stone", "Tree"}) {
            auto kind = std::make_unique<DrawnObjectDefinition>();
            kind->PrefabName = name;
            MatchObjectDefinition::AddDefinitionToDictionary(std::move(kind));
        }
        // y ends at 57, so rows 58 and 59 stay free in their full width. That leaves room for a
        // place of 2 by 2 too.
        for (int x = 0; x < side; ++x)
            for (int y = 0; y < side - 2; ++y) {
                // y / 2 == 15 holds for rows 30 and 31, and x runs from 30 to 34: two rows of five
                // trees.
                bool isTree = y / 2 == 15 && x >= 30 && x < 35;
                DrawnObject& object = SceneObject::Create("Thing").Add<DrawnObject>();
                object.SetDefinition(MatchObjectDefinition::Find(isTree ? "Tree" : "Stone"));
                object.OccupyMetaCell(MetaCell(x, y, 1, 1));
                // x is the outer loop, so trees.front() is the tree at 30, 30, in a corner of the
                // group. PartnersOf9 starts from it.
                if (isTree) trees.push_back(&object);
            }
    }
    // The objects go first, while the definitions they were given still exist.
    ~FullBoard() {
        Scene::Reset();
        DrawnObject::SceneChangeCleanup();
        MatchObjectDefinition::Clear();
        Templates::Clear();
    }
    Vec2 Middle() const { return board.CenterOf(30, 30, Enums::BoardPointType::Ground); }

    // Bound before the constructor's body runs, which already needs it for InitCell.
    Board& board = *Board::Instance();
    std::vector<DrawnObject*> trees;
};

struct Numbers {
    std::array<uint8_t, side * side> taken{};
    Numbers() {
        // Row by row, 60 * 58 = 3480 cells are taken and the last 120 are free, as on the full
        // board.
        for (int i = 0; i < side * (side - 2); ++i) taken[size_t(i)] = 1;
    }
    // x, y is the corner with the lowest numbers. The tests for the edges come before the array is
    // read, so that a place that juts out counts as taken and isn't looked up in the next row.
    bool Free(int x, int y, int size) const {
        for (int row = y; row < y + size; ++row)
            for (int column = x; column < x + size; ++column)
                if (column < 0 || row < 0 || column >= side || row >= side || taken[size_t(row * side + column)])
                    return false;
        return true;
    }
    // Goes outwards from 30, 30 in square rings and ends after the first ring with a free place;
    // -1 means that there is none. The upper and lower row of a ring are walked cell by cell, the
    // rows between jump by 2 * radius from the left edge to the right one. Here ring 28 is the
    // first to reach row 58, and the answer is 58 * 60 + 30 = 3510 for both sizes.
    int Nearest(int size) const {
        int least = INT_MAX, found = -1;
        for (int radius = 0; radius < side && found < 0; ++radius)
            for (int y = 30 - radius; y <= 30 + radius; ++y)
                for (int x = 30 - radius; x <= 30 + radius;
                     x += y == 30 - radius || y == 30 + radius ? 1 : std::max(2 * radius, 1)) {
                    int distance = (x - 30) * (x - 30) + (y - 30) * (y - 30);
                    // The cheap comparison comes first and spares most calls of Free. Of two
                    // places equally far away the earlier one stays.
                    if (distance < least && Free(x, y, size)) least = distance, found = y * side + x;
                }
        return found;
    }
};

}  // namespace

static void FindPlace(benchmark::State& state, int size) {
    FullBoard full;
    Vec2 middle = full.Middle();
    for (auto _ : state)
        benchmark::DoNotOptimize(
            full.board.GetEmptyMetaCellNearWithVec2(middle, 1, 1, {.width = size, .height = size}));
}
static void FindPlacePlain(benchmark::State& state, int size) {
    Numbers numbers;
    for (auto _ : state) benchmark::DoNotOptimize(numbers.Nearest(size));
}
static void FreePlaceFarAway(benchmark::State& state) { FindPlace(state, 1); }
static void FreePlaceFarAwayPlain(benchmark::State& state) { FindPlacePlain(state, 1); }
static void FreePlaceOf2x2FarAway(benchmark::State& state) { FindPlace(state, 2); }
static void FreePlaceOf2x2FarAwayPlain(benchmark::State& state) { FindPlacePlain(state, 2); }
BENCHMARK(FreePlaceFarAwayPlain);
BENCHMARK(FreePlaceFarAway);
BENCHMARK(FreePlaceOf2x2FarAwayPlain);
BENCHMARK(FreePlaceOf2x2FarAway);

// ---- ten trees that touch ----

static void PartnersOf9Plain(benchmark::State& state) {
    std::array<uint8_t, side * side> kind{};
    for (int x = 30; x < 35; ++x) kind[size_t(30 * side + x)] = kind[size_t(31 * side + x)] = 1;
    std::vector<int> found;
    // A lambda can't name itself, so it is handed to itself as `self`. There is no test for the
    // edges: the group lies far enough inside that its neighbours are within the array.
    auto walk = [&](auto& self, int at) -> void {
        for (int next : {at - 1, at + 1, at + side, at - side})
            if (kind[size_t(next)] == 1) {
                // Marked before going deeper, or two neighbours would call each other without end.
                kind[size_t(next)] = 2;
                found.push_back(next);
                self(self, next);
            }
    };
    for (auto _ : state) {
        found.clear();
        walk(walk, 30 * side + 30);
        // Back from 2 to 1, so that the next pass finds the same group.
        for (int each : found) kind[size_t(each)] = 1;
    }
}
BENCHMARK(PartnersOf9Plain);

static void PartnersOf9(benchmark::State& state) {
    FullBoard full;
    DrawnObject& held = *full.trees.front();
    std::vector<Ref<DrawnObject>> partners;
    for (auto _ : state) {
        partners.clear();
        held.m_metaCell.FindAvailableMatchesFor_Recursive(*held.Definition, partners, held);
        // Puts the partners back to Idle, so that each pass starts from the same state.
        for (DrawnObject* partner : partners) partner->SetMatchState(MatchStateID::Idle);
    }
    // Ten trees less the held one. With another number the time would be that of a different
    // search, so the benchmark is reported as failed.
    if (partners.size() != 9) state.SkipWithError("there are nine partners");
}
BENCHMARK(PartnersOf9);
