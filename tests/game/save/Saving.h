// A game that saves into a folder of its own, without a window or a level.
#pragma once

#include <gtest/gtest.h>

#include "engine/host/Clock.h"
#include "engine/io/Files.h"
#include "engine/io/MainThread.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Scene.h"
#include "features/account/CloudAccount.h"
#include "game/save/storage/TvSaveLoad.h"
#include "game/save/storage/TvSyncManagerSQLite.h"
#include "tests/game/DataFolder.h"

class Saving : public testing::Test {
protected:
    Saving() {
        Resources::AddText("settings/Deployment", R"(<deployment><save wordBefore="before" wordAfter="behind"
                           filler="x" vector="TRBKNmopaHsedfiw"/></deployment>)");
        SceneObject::Create("Account").Add<CloudAccount>().user.Uid = "1234";
        Scene::RunStarted();
        TvSyncManagerSQLite::DB_NAME = "ks_db";
        TvSyncManager::SetEnabled(true);
    }
    ~Saving() override {
        TvSyncManager::DestroyInstance();
        TvSyncManager::SetEnabled(false);
        Worker::EndAll();
        MainThread::Deliver();
        Routines::Reset();
        Scene::Reset();
        Clock::Reset();
    }

    // A new start on the same data. What was under way is done; nothing else is told that the game ends.
    static bool Start() {
        TvSyncManager::DestroyInstance();
        TvSyncManager::CreateInstance(std::make_unique<TvSyncManagerSQLite>(), SceneObject::Create("Game"));
        return Load();
    }
    static bool Load() {
        std::optional<bool> loaded;
        Manager().LoadGameState([&](bool well) { loaded = well; });
        Wait();
        EXPECT_TRUE(loaded.has_value());
        return loaded.value_or(false);
    }
    static TvSyncManager& Manager() { return *TvSyncManager::Instance(); }

    // Until what is asked of others is answered.
    static void Wait() {
        for (int i = 0; i < 20; ++i) {
            Worker::EndAll();
            Frames(0.1);
        }
    }
    static void Frames(double seconds) {
        for (; seconds > 0; seconds -= 0.1) {
            Clock::Advance(0.1f);
            MainThread::Deliver();
            Routines::Step(0.1);
        }
    }

    static TvSyncObject Dictionary(int value) {
        TvSyncObject data;
        data.SetValue(8, value);  // a number in the records of players and of levels
        return data;
    }
    // All in one step, as one save of the game.
    static void SaveAll(const std::vector<std::pair<std::string, TvSyncObject>>& files) {
        TvSyncAction action(SyncType::Synchronous);
        for (const auto& [file, data] : files) action.Add(SyncAction_ReplaceFile(file, data));
        bool written = false;
        Manager().ApplyActionToGameState(std::move(action), [&](bool well) { written = well; });
        EXPECT_TRUE(written);
    }

    Files::Path DatabaseFile() const { return folder / "ks_db.db"; }
    // What the database itself holds, as another program sees it.
    std::map<std::string, std::string> Rows() const {
        std::map<std::string, std::string> rows;
        for (auto& row : Sqlite(DatabaseFile()).Query("SELECT file, data FROM storage").rows)
            rows[std::get<std::string>(row[0])] = std::get<std::string>(row[1]);
        return rows;
    }
    void Change(const std::string& statement, const Sqlite::Parameters& parameters = {}) const {
        Sqlite(DatabaseFile()).Run(statement, parameters);
    }

    DataFolder folder;
};
