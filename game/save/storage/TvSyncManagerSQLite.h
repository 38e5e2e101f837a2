// The store behind the sync manager: each save file is a row of the table "storage" in a local database, its JSON text
// encoded as TvSaveLoad says. A thread of its own encodes and writes while the game goes on.
#pragma once

#include <future>

#include "game/save/storage/SqliteDatabase.h"
#include "game/save/storage/TvSyncManager.h"

class TvSyncManagerSQLite : public TvSyncManager {
public:
    // The database's name; the account gives its own at login.
    static inline std::string DB_NAME = "ks_db";
    static constexpr const char* DB_PRIMARY_KEY = "file";
    static constexpr const char* DB_TABLE_NAME = "storage";
    static constexpr const char* DB_DATA_FIELD = "data";

    ~TvSyncManagerSQLite() override;

    void LoadGameState(std::function<void(bool)> callback) override;
    void SetAside(const std::string& file) override;
    void QueryAllData(std::function<void(const std::string& file, const std::string& data)> callback) override;
    void CheckCloudData() override;
    void SetLocalSave(bool isSuccess) override;
    void UpdateLocalTime(const std::string& time) override;
    void UpdateLocalDataFromCloud(const std::map<int, std::string>& cloudData, const std::string& cloudTime) override;
    void ClearAllData() override;
    void TryCloseImmediately() override;
    // Whether nothing was ever stored. Throws when the table can't be read.
    bool IsEmpty();

protected:
    void DoStart() override;
    void DoReconnect() override;
    void ExecuteSyncCommand(ISyncCommand command, std::function<void(ErrorStatus)> callback) override;
    void DeliverAnswers(bool wait) override;

private:
    class Writer;
    using Texts = std::map<std::string, std::string>;  // what is stored, by file

    std::vector<SqliteRow> ReadRows(int limit = 0);  // throws when it can't
    void UseStorageData(const Texts& files, const std::function<void(bool)>& callback);
    void UseCloudData(const Texts& local, const std::map<int, std::string>* cloudData,
                      const std::function<void(bool)>& callback);
    void LoadNewUserGameState(std::function<void(bool)> callback);
    void FailToLoad(const std::string& code, const std::string& message, const std::function<void(bool)>& callback);
    bool ReplaceByCloudData(const std::map<int, std::string>& cloudData, const std::string& cloudTime);
    Routine ReconnectTask();

    std::shared_ptr<SqliteDatabase> _database;
    // The stored game is there but couldn't be read: nothing may be written over it.
    bool _isUnread = false;
    std::future<ErrorStatus> _answer;
    std::function<void(ErrorStatus)> _callback;
    RoutineHandle _reconnectTask;
};
