// Saving and loading a level of 1,500 objects. Only the first part costs the player a frame's time; encoding and
// writing happen on a thread of their own.
#include <benchmark/benchmark.h>

#include "engine/io/Files.h"
#include "engine/io/Gzip.h"
#include "engine/io/MainThread.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Scene.h"
#include "game/account/CloudAccount.h"
#include "game/save/records/SmallRecords.h"
#include "game/save/storage/TvSaveLoad.h"
#include "game/save/storage/TvSyncManagerSQLite.h"

namespace {

constexpr int objects = 1500;

// As many fields of each kind as the record of a board object has.
struct SavedObject {
    uint64_t guid = 0;
    std::string name, ball, fish;
    Vec3 place;
    std::array<int, 16> numbers{};
    bool flags[10]{};
    float hitPoints = 0;
    std::optional<SaveData_TimeStamp> recharge, output;
    std::vector<std::string> outputs;
    std::vector<bool> levelled;
    int a = 0, b = 1, c = 2, d = 3, e = 4, f = 5, g = 6, h = 7, i = 8, j = 9, k = 10, l = 11, m = 12, n = 13, o = 14;
    bool p = false, q = true, r = false, s = true, t = false, u = true, v = false, w = true, x = false;
    static const SaveFields<SavedObject> fields;
};
SAVE_FIELDS(SavedObject, Key(0, &R::guid), Key(1, &R::name), Key(2, &R::place), Key(3, &R::a), Key(4, &R::b),
            Key(5, &R::p), Key(18, &R::hitPoints), Key(19, &R::q), Key(20, &R::r), Key(23, &R::c), Key(24, &R::d),
            Key(25, &R::s), Key(26, &R::t), Constant(27, 6), Key(29, &R::e), Key(30, &R::recharge), Key(31, &R::f),
            Key(32, &R::u), Key(33, &R::g), Key(34, &R::h), Key(35, &R::i), Key(36, &R::j), Key(37, &R::output),
            Key(38, &R::k), Key(39, &R::outputs), Key(40, &R::l), Key(41, &R::m), Key(42, &R::n), Key(43, &R::o),
            Key(44, &R::ball), Key(45, &R::v), Key(47, &R::levelled), Key(48, &R::fish), Key(49, &R::w))

struct SavedLevel : SaveFile<SavedLevel> {
    std::vector<SavedObject> things;
    static const SaveFields<SavedLevel> fields;
};
SAVE_FIELDS(SavedLevel, Key(2, &R::things).KeyedBy(&SavedObject::guid))

SavedLevel FullLevel() {
    SavedLevel level;
    for (int i = 0; i < objects; ++i) {
        SavedObject& thing = level.things.emplace_back();
        thing.guid = 100 + i;
        thing.name = fmt::format("Flower_{}_Root", i % 60);
        thing.place = {i * 0.37f, i * -0.211f, i * 0.013f};
        thing.a = i * 31;
        if (i % 5 == 0) thing.recharge = SaveData_TimeStamp{1'700'000'000ull + i};
        if (i % 7 == 0) thing.outputs = {"Coin_1_Root", "Coin_2_Root"}, thing.levelled = {false, true};
    }
    return level;
}

// A manager over a database in a folder of its own.
class Game {
public:
    Game() {
        Files::SetDataFolder(folder);
        Resources::AddText("settings/Deployment",
                           "<deployment><save wordBefore='w' wordAfter='w' filler='x' "
                           "vector='0123456789abcdef'/></deployment>");
        SceneObject::Create("Account").Add<CloudAccount>().user.Uid = "1";
        Scene::RunStarted();
        TvSyncManager::SetEnabled(true);
        TvSyncManager::CreateInstance(std::make_unique<TvSyncManagerSQLite>(), SceneObject::Create("Game"));
        TvSyncManager::Instance()->LoadGameState([](bool) {});
    }
    ~Game() {
        TvSyncManager::DestroyInstance();
        Worker::EndAll();
        Scene::Reset();
        Files::DeleteFolder(folder, true);
    }
    // What one frame has to do for it.
    static void BeginToSave(const SavedLevel& level) {
        TvSyncManager::Instance()->ApplyActionToGameState(SyncType::Asynchronous,
                                                          SyncAction_ReplaceFile("Level_Home", level.Export()));
        Routines::Step(1.0 / 60);
    }

private:
    Files::Path folder = std::filesystem::temp_directory_path() / fmt::format("saving_bench_{}", getpid());
};

void SaveALevel(benchmark::State& state) {
    state.counters["limit"] = 8;  // half a frame; the level's own records cost too
    Game game;
    SavedLevel level = FullLevel();
    for (auto _ : state) {
        game.BeginToSave(level);
        state.PauseTiming();
        TvSyncManager::Instance()->Flush(nullptr);
        state.ResumeTiming();
    }
}
BENCHMARK(SaveALevel)->Unit(benchmark::kMillisecond);

// As when the game is paused: from the records to the disk.
void SaveALevelAndWait(benchmark::State& state) {
    Game game;
    SavedLevel level = FullLevel();
    for (auto _ : state) {
        game.BeginToSave(level);
        TvSyncManager::Instance()->Flush(nullptr);
    }
}
BENCHMARK(SaveALevelAndWait)->Unit(benchmark::kMillisecond)->UseRealTime();

void EncodeALevelPlain(benchmark::State& state) {
    std::string text = FullLevel().Export().WriteToJson();
    for (auto _ : state) benchmark::DoNotOptimize(Gzip::Compress(text));
}
BENCHMARK(EncodeALevelPlain)->Unit(benchmark::kMillisecond);

void EncodeALevel(benchmark::State& state) {
    Game game;
    TvSyncObject level = FullLevel().Export();
    for (auto _ : state) benchmark::DoNotOptimize(TvSaveLoad::Encode("Level_Home", level.WriteToJson()));
    state.counters["bytes"] = double(level.WriteToJson().size());
}
BENCHMARK(EncodeALevel)->Unit(benchmark::kMillisecond);

void LoadALevel(benchmark::State& state) {
    Game game;
    std::string stored = TvSaveLoad::Encode("Level_Home", FullLevel().Export().WriteToJson());
    for (auto _ : state) {
        SavedLevel level;
        level.Import(TvSyncObject(*TvSaveLoad::Decode("Level_Home", stored)));
        benchmark::DoNotOptimize(level.things.size());
    }
}
BENCHMARK(LoadALevel)->Unit(benchmark::kMillisecond);

}  // namespace
