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

    static bool HasSaves();  // under that name
    // The saves of another account, in that file, go on under this name. They are read with the other's cipher once.
    static void TakeOver(const std::filesystem::path& file, const std::string& account);

    ~TvSyncManagerSQLite() override;

    void LoadGameState(std::function<void(bool)> callback) override;
    void SetAside(const std::string& file) override;
    void QueryAllData(std::function<void(const std::string& file, const std::string& data)> callback) override;
    void SetLocalSave(bool isSuccess) override;
    bool OwnsCopy(int64_t time) const override;
    int64_t LastCopyTime() const override { return std::max(_copyTime, _sentTime); }
    void CheckCloudData(StoredFiles copy, std::function<void(const StoredFiles*)> callback) override;
    void UpdateLocalTime(int64_t there, int64_t sent, std::function<void()> callback) override;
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
    std::vector<SqliteRow> ReadRows(int limit = 0);  // throws when it can't
    std::optional<TvSyncAction> Decoded(const StoredFiles& files);
    void UseStorageData(const StoredFiles& files, const std::function<void(bool)>& callback);
    void UseGameState(TvSyncAction files, const std::function<void(bool)>& callback);
    void UseCloudData(const StoredFiles& local, const StoredFiles* copy, bool isWanted,
                      const std::function<void(bool)>& callback);
    void LoadNewUserGameState(const std::function<void(bool)>& callback);
    void FailToLoad(const std::string& code, const std::string& message, const std::function<void(bool)>& callback);
    bool UpdateLocalDataFromCloud(const StoredFiles& copy, const StoredFiles& local);
    void TakeInRows(const SqliteSchema& schema);
    void EncipherAnew();
    void SetDatabaseAside();
    Routine ReconnectTask();

    std::shared_ptr<SqliteDatabase> _database;
    // The stored game is there but couldn't be read: nothing may be written over it.
    bool _isUnread = false;
    // Of the copy from which the stored game goes on, and of an upload that may have arrived.
    int64_t _copyTime = 0, _sentTime = 0;
    bool _replacesCopy = false;  // whatever its time: it is of no use, or there is none that counts
    std::future<ErrorStatus> _answer;
    std::function<void(ErrorStatus)> _callback;
    RoutineHandle _reconnectTask;
};
