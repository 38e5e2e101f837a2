// Saving and loading a level of 1,500 objects on 2,500 cells, from their records on. Saves of each minute do it on a
// thread of their own; what they take from a frame is measured in Objects.cpp.
#include <benchmark/benchmark.h>

#include <thread>

#include "engine/io/Files.h"
#include "engine/io/Gzip.h"
#include "engine/io/MainThread.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Scene.h"
#include "features/account/CloudAccount.h"
#include "game/save/records/LevelRecords.h"
#include "game/save/storage/TvSaveLoad.h"
#include "game/save/storage/TvSyncManagerSQLite.h"
#include "game/sdk/results/UserAPI.h"

namespace {

// Builds one artificial level and times its way to storage and back: export to JSON, encoding, the
// save itself, decoding and import, and an upload to the cloud. FullLevel makes the same data on
// each call, so runs compare. Where a manager or account is needed, a Game sets it up before the
// timed loop and takes it down afterwards.
SaveData_Level FullLevel(int things = 1500) {
    SaveData_Level level;
    for (int i = 0; i < things; ++i) {
        SaveData_DrawnObject& thing = *level.m_drawnObjectsData.emplace_back(std::make_shared<SaveData_DrawnObject>());
        thing.m_guid = 100 + i;
        thing.m_prefabName = fmt::format("Flower_{}_Root", i % 60);
        thing.m_position = Vec3(i * 0.37f, i * -0.211f, i * 0.013f);
        thing.m_AllTapNum = i * 31;
        // With 1,500 objects, 300 get a time stamp and 215 get further fields, so the level mixes
        // short and long records.
        if (i % 5 == 0) thing.m_tapRechargeTimeStamp = SaveData_TimeStamp{1'700'000'000ull + i};
        if (i % 7 == 0)
            thing.others = TvSyncObject(R"({"39":{"0":"Coin_1_Root","1":"Coin_2_Root"},"47":{"0":false,"1":true}})");
    }
    level.m_boardData.emplace();
    for (int i = 0; i < 2500; ++i) {
        SaveData_Cell& cell = level.m_boardData->m_cellsData.emplace_back();
        // Numbers the cells of a 50 by 50 board: i = 127 gives x 2 and y 27.
        cell.m_xIndex = i / 50, cell.m_yIndex = i % 50;
        // 834 cells are dead. As i is a multiple of 3 here, i % 9 yields just the levels 0, 3 and
        // 6.
        if (i % 3 == 0) cell.m_deathSaveData.emplace().m_deadLevel = i % 9;
    }
    return level;
}

// A manager over a database in a folder of its own.
class Game {
public:
    // The folder is already named here, as member initializers run before this body. Folder,
    // settings and account are in place before the manager is created and loads its state.
    Game() {
        Files::SetDataFolder(folder);
        Resources::AddText("settings/Deployment",
                           "<deployment><save wordBefore='w' wordAfter='w' filler='x' "
                           "vector='0123456789abcdef'/></deployment>");
        SceneObject::Create("Account").Add<CloudAccount>().user.Uid = std::string("1");
        Scene::RunStarted();
        TvSyncManager::SetEnabled(true);
        TvSyncManager::CreateInstance(std::make_unique<TvSyncManagerSQLite>(), SceneObject::Create("Game"));
        TvSyncManager::Instance()->LoadGameState([](bool) {});
    }
    // Deletes the folder last, once the manager is gone and the workers have ended, since either
    // could still be using the files in it.
    ~Game() {
        TvSyncManager::DestroyInstance();
        Worker::EndAll();
        Scene::Reset();
        Files::DeleteFolder(folder, true);
    }
    // What one frame has to do for it.
    static void BeginToSave(const SaveData_Level& level) {
        // The export runs on the calling thread, so its cost falls on the frame that asks for the
        // save.
        TvSyncManager::Instance()->ApplyActionToGameState(SyncType::Asynchronous,
                                                          SyncAction_ReplaceFile("Level_Home", level.Export()));
        Routines::Step(1.0 / 60);
    }

private:
    // The process id keeps two runs at the same time apart. Two Games in one process would share
    // the folder, so they must not overlap.
    Files::Path folder = std::filesystem::temp_directory_path() / fmt::format("saving_bench_{}", getpid());
};

// As when the game is paused: from the records to the disk.
void SaveALevelAndWait(benchmark::State& state) {
    Game game;
    SaveData_Level level = FullLevel();
    for (auto _ : state) {
        game.BeginToSave(level);
        TvSyncManager::Instance()->Flush(nullptr);
    }
}
// Real time, because CPU time of this thread would leave out what it spends waiting in Flush.
BENCHMARK(SaveALevelAndWait)->Unit(benchmark::kMillisecond)->UseRealTime();

void EncodeALevelPlain(benchmark::State& state) {
    // The JSON is written before the loop, so this times compression alone, while EncodeALevel
    // also writes the JSON in each pass.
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
        // A new level for each pass, so that Import starts from an empty one.
        SaveData_Level level;
        level.Import(TvSyncObject(*TvSaveLoad::Decode("Level_Home", stored)));
        benchmark::DoNotOptimize(level.m_drawnObjectsData.size());
    }
}
BENCHMARK(LoadALevel)->Unit(benchmark::kMillisecond);

// Others may keep the machine busy.
double SecondsOfThisThread() {
    timespec time;
    // Counts CPU time of the calling thread only; sleeping and the work of other threads do not
    // add to it.
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) + double(time.tv_nsec) * 1e-9;
}

// The longest frame while 3,000 things are copied to the cloud, once they are saved.
void UploadALevel(benchmark::State& state) {
    Game game;
    CloudAccount& account = *CloudAccount::Instance();
    UserAPI::DoLogin(true, [&](const LoginResult& result) { account.user = result.User; });
    int changes = 0;
    for (auto _ : state) {
        SaveData_Level level = FullLevel(3000);
        // Makes each level differ from the one saved before it: 1, 2, 3 and so on.
        level.m_drawnObjectsData[0]->m_AllTapNum = ++changes;
        game.BeginToSave(level);
        TvSyncManager::Instance()->Flush(nullptr);
        account.StopAll();  // so that it fetches the copy first, as after each start
        bool isUnderWay = true;
        auto end = [&] { isUnderWay = false; };
        // Failure has to call end too, or the loop below would never finish.
        account.SetCloudStorage(true, end, [&] { state.SkipWithError("the upload has failed"), end(); });
        double longest = 0;
        while (isUnderWay) {
            double start = SecondsOfThisThread();
            MainThread::Deliver();
            Routines::Step(1.0 / 60);
            longest = std::max(longest, SecondsOfThisThread() - start);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        // Reports the worst frame, not the sum: frames of 2, 5 and 3 ms count as 5 ms.
        state.SetIterationTime(longest);
    }
}
// The count is fixed because the library would otherwise choose it from the short reported times,
// though a pass lasts much longer.
BENCHMARK(UploadALevel)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(20);

}  // namespace
