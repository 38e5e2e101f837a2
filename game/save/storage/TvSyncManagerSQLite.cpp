#include "game/save/storage/TvSyncManagerSQLite.h"

#include <ctime>

#include "engine/host/Clock.h"
#include "engine/host/Log.h"
#include "engine/io/MainThread.h"
#include "engine/text/Numbers.h"
#include "game/account/CloudAccount.h"
#include "game/core/framework/UPlayerUtils.h"
#include "game/save/storage/TvSaveLoad.h"

namespace {

constexpr double patienceToClose = 10;  // seconds

// Not a save file: when the cloud had the same files as the database, in Unix seconds.
constexpr const char* timeRow = "Time";
// Stands in the name under which a damaged file is kept.
constexpr std::string_view damagedMark = " damaged ";

// What was owed to a level is in the player record by now; what was set aside isn't part of the game.
bool IsLoaded(std::string_view file) {
    return file != timeRow && file != TvSaveLoad::BRING_HOME && file.find(damagedMark) == file.npos;
}

SqliteField FileField(std::string file = "") {
    return {TvSyncManagerSQLite::DB_PRIMARY_KEY, SqliteFieldType::String, std::move(file)};
}
SqliteRow RowOf(std::string file, std::string data) {
    return {FileField(std::move(file)), {TvSyncManagerSQLite::DB_DATA_FIELD, SqliteFieldType::String, std::move(data)}};
}
std::string FileOf(const SqliteRow& row) { return row.Text(TvSyncManagerSQLite::DB_PRIMARY_KEY); }
std::string DataOf(const SqliteRow& row) { return row.Text(TvSyncManagerSQLite::DB_DATA_FIELD); }

template <class Visit>
void EachFile(const ISyncCommand& command, Visit&& visit) {
    for (const auto& pair : command.Data) visit(pair.key);
    for (const ISyncCommand& item : command.Items) EachFile(item, visit);
}

}  // namespace

// ---- carrying out commands, on a thread of its own ----

class TvSyncManagerSQLite::Writer {
public:
    std::shared_ptr<SqliteDatabase> database;
    decltype(_damagedFiles) damaged;
    bool protects;  // the protected files

    ErrorStatus Execute(const ISyncCommand& command) const {
        switch (command.ActionID) {
            case SyncCommandType::save:
                return Save(command);
            case SyncCommandType::clear_file:
                return ClearFiles(command);
            case SyncCommandType::sequence:
                if (command.Items.empty()) return {"SEQUENCE_INVALID", "sequence command has an empty payload"};
                for (const ISyncCommand& item : command.Items)
                    if (ErrorStatus error = Execute(item); !error.IsOk())
                        return {"SEQUENCE_FAILED", "sequence command failed: " + error.code + ", " + error.message};
                return {};
            case SyncCommandType::patch:
                return {"PATCH_UNSUPPORTED", "patch command is not yet supported"};
            case SyncCommandType::unsafe_patch:
                return {"UNSAFE_PATCH_UNSUPPORTED", "unsafe_patch command is not yet supported"};
            default:
                return {"UNHANDLED_ACTION", "unhandled server action: " + ToText(command.ActionID)};
        }
    }

private:
    // All files or none. What a damaged file held goes to another name in the same step.
    ErrorStatus Save(const ISyncCommand& command) const {
        if (command.Data.empty()) return {"SAVE_INVALID", "save command has an empty payload"};
        std::vector<SqliteRow> rows;
        for (const auto& [file, data] : command.Data) {
            try {
                rows.push_back(RowOf(file, TvSaveLoad::Encode(file, data->WriteToJson())));
            } catch (const std::exception& error) {
                return {"SAVE_FAILED", fmt::format("failed to encode {}: {}", file, error.what())};
            }
            if (damaged.contains(file)) rows.push_back(KeptRow(file));
        }
        if (database->ReplaceRowsInTable(DB_TABLE_NAME, rows) > 0) return {};
        return {"SAVE_FAILED", "failed to save files!"};
    }

    ErrorStatus ClearFiles(const ISyncCommand& command) const {
        if (command.Data.empty()) return {"CLEARFILE_INVALID", "clear file command has an empty payload"};
        for (const auto& [file, nothing] : command.Data)
            if (protects && IsProtectedFile(file))
                return {"CLEARFILE_DENIED", "tried to clear a protected file: " + file};
        for (const auto& [file, nothing] : command.Data) {
            bool kept = !damaged.contains(file) || database->ReplaceRowInTable(DB_TABLE_NAME, KeptRow(file)) == 1;
            if (!kept || database->DeleteRowInTable(DB_TABLE_NAME, FileField(file)) < 0)
                return {"CLEARFILE_FAILED", "failed to clear file: " + file};
        }
        return {};
    }

    SqliteRow KeptRow(const std::string& file) const {
        return RowOf(fmt::format("{}{}{}", file, damagedMark, std::time(nullptr)), damaged.find(file)->second);
    }
};

void TvSyncManagerSQLite::ExecuteSyncCommand(ISyncCommand command, std::function<void(ErrorStatus)> callback) {
    if (_isUnread) return callback({"SAVE_DENIED", "the stored game couldn't be read, so nothing is written over it"});
    std::vector<std::string> files;
    EachFile(command, [&](const std::string& file) { files.push_back(file); });
    _callback = [this, files, callback = std::move(callback)](ErrorStatus answer) {
        if (answer.IsOk())
            for (const std::string& file : files) _damagedFiles.erase(file);
        callback(std::move(answer));
    };
    auto promise = std::make_shared<std::promise<ErrorStatus>>();
    _answer = promise->get_future();
    Worker::Run(
        [promise, command = std::move(command), writer = Writer{_database, _damagedFiles, EnableFileProtection()}] {
            promise->set_value(writer.Execute(command));
            writer.database->Settle();
        });
}

void TvSyncManagerSQLite::DeliverAnswers(bool wait) {
    if (!_answer.valid()) return;
    if (!wait && _answer.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return;
    ErrorStatus answer;
    try {
        answer = _answer.get();
    } catch (const std::exception& error) {
        answer = {"SAVE_FAILED", error.what()};  // the thread broke off
    }
    std::exchange(_callback, nullptr)(std::move(answer));
}

// ---- the database ----

TvSyncManagerSQLite::~TvSyncManagerSQLite() {
    _reconnectTask.Stop();
    DeliverAnswers(true);
}

void TvSyncManagerSQLite::DoStart() {
    SqliteTable storage{DB_TABLE_NAME, {FileField(), {DB_DATA_FIELD, SqliteFieldType::String}}};
    try {
        _database = std::make_shared<SqliteDatabase>(SqliteSchema{DB_NAME, {storage}});
    } catch (const std::exception& error) {
        std::string file = SqliteUtilities::GetPathToDatabaseFile(DB_NAME).string();
        throw std::runtime_error(fmt::format("DB_OPEN_FAILED Failed to open the database {}: {}", file, error.what()));
    }
}

void TvSyncManagerSQLite::DoReconnect() {
    Log::Warning("[TvSyncManager] Reconnecting to database...");
    if (_reconnectTask.IsDone()) _reconnectTask = Routines::Run(ReconnectTask(), _routineHost);
}

Routine TvSyncManagerSQLite::ReconnectTask() {
    Log::Warning("Closing database connection...");
    double start = Clock::GameTime();
    while (_database->GetConnectionState() == SqliteConnectionState::Executing) {
        if (Clock::GameTime() - start > patienceToClose) Log::Error("Timed out while closing database connection!");
        co_await WaitSeconds(1);
    }
    try {
        _database->CloseConnectionImmediately();
        Log::Warning("Database connection closed. Reconnecting...");
        _database->OpenConnection();
        Reconnected();
    } catch (const SqliteError& error) {
        ThrowInternalError("DB_CNX_FAILED", fmt::format("Failed to reconnect to database: {}", error.what()));
    }
}

void TvSyncManagerSQLite::TryCloseImmediately() {
    for (int tries = 0; tries < 3 && HasWaiting(); ++tries) Flush(nullptr);
    DeliverAnswers(true);
    _database->CloseConnectionImmediately();
}

void TvSyncManagerSQLite::ClearAllData() {
    TvSyncManager::ClearAllData();
    DeliverAnswers(true);
    _database->CloseConnectionImmediately();
    SqliteUtilities::DeleteDatabaseFile(DB_NAME);
    _damagedFiles.clear();
    _isUnread = false;
    try {
        DoStart();
    } catch (const std::exception& error) {
        ThrowInternalError("DB_OPEN_FAILED", error.what());
    }
}

bool TvSyncManagerSQLite::IsEmpty() { return ReadRows(1).empty(); }

std::vector<SqliteRow> TvSyncManagerSQLite::ReadRows(int limit) {
    std::optional<std::vector<SqliteRow>> rows = _database->QueryTable({.tableName = DB_TABLE_NAME, .limit = limit});
    if (!rows) throw std::runtime_error("no active connection");
    return std::move(*rows);
}

// ---- loading ----

void TvSyncManagerSQLite::FailToLoad(const std::string& code, const std::string& message,
                                     const std::function<void(bool)>& callback) {
    Report({code, message});
    _isUnread = true;
    callback(false);
}

void TvSyncManagerSQLite::LoadGameState(std::function<void(bool)> callback) {
    Texts local;
    try {
        for (const SqliteRow& row : ReadRows()) local[FileOf(row)] = DataOf(row);
    } catch (const std::exception& error) {
        return FailToLoad("DB_READ_FAILED", fmt::format("can't read the database {}: {}", DB_NAME, error.what()),
                          callback);
    }
    bool isKnownPlayer = local.contains(TvSaveLoad::PLAYER);
    int64_t cloudTime = CloudAccount::Instance()->cloudServerTime;
    if (isKnownPlayer && (cloudTime <= 0 || !local.contains(timeRow))) return UseStorageData(local, callback);
    if (!isKnownPlayer) Log::Warning("[TvSyncManager] LOAD GAME STATE: no data found in database! Is this a new user?");
    if (!isKnownPlayer && cloudTime < 1)
        return LoadNewUserGameState([callback](bool loaded) {
            if (loaded) CloudAccount::Instance()->SetCloudStorageTime();
            callback(loaded);
        });
    CloudAccount::Instance()->GetAllCloudStorage(
        [this, alive = std::weak_ptr(_database), local, callback](const CloudEntries* cloudData) {
            if (!alive.expired()) UseCloudData(local, cloudData, callback);
        });
}

// The local files when they belong to the cloud's latest upload, else the cloud's.
void TvSyncManagerSQLite::UseCloudData(const Texts& local, const CloudEntries* cloudData,
                                       const std::function<void(bool)>& callback) {
    int64_t cloudTime = CloudAccount::Instance()->cloudServerTime;
    auto localTime = local.find(timeRow);
    if (local.contains(TvSaveLoad::PLAYER) && localTime != local.end() &&
        Numbers::ParseLong(localTime->second).value_or(0) == cloudTime)
        return UseStorageData(local, callback);
    if (!cloudData) return FailToLoad("CLOUD_READ_FAILED", "the saves can't be fetched from the cloud", callback);
    Texts files = local;  // the cloud doesn't keep all of them
    for (const auto& [key, text] : *cloudData) files[ToText(CLOUD_DATA_ENUMS(key))] = text;
    UseStorageData(files, [&](bool loaded) {
        if (loaded && !ReplaceByCloudData(*cloudData, std::to_string(cloudTime)))
            return FailToLoad("SAVE_FAILED", "the saves from the cloud can't be stored", callback);
        callback(loaded);
    });
}

void TvSyncManagerSQLite::UseStorageData(const Texts& files, const std::function<void(bool)>& callback) {
    TvSyncAction action(SyncType::Offline);
    _damagedFiles.clear();
    for (const auto& [file, text] : files) {
        if (!IsLoaded(file)) continue;
        TvSyncObject data;
        std::optional<std::string> json = TvSaveLoad::Decode(file, text);
        if (json && data.ReadFromJson(*json)) {
            action.Add(SyncAction_ReplaceFile(file, std::move(data)));
            continue;
        }
        std::string message = fmt::format("the saved file {} is damaged or belongs to another account", file);
        _damagedFiles[file] = text;
        if (IsVital(file)) return FailToLoad("LOAD_FAILED", message, callback);
        Log::Error("{}; the game goes on without it", message);
    }
    _gameState.Clear();
    _isUnread = false;
    if (!ApplyActionToGameState(std::move(action))) return callback(false);
    Flush(callback);
}

// Where the world map opens for the first time.
void TvSyncManagerSQLite::LoadNewUserGameState(std::function<void(bool)> callback) {
    _isUnread = false;
    if (!GetGameState(TvSaveLoad::WORLD_MAP).IsEmpty()) return callback(true);
    TvSyncObject map(R"({"0":{"0":{"x":2.56,"y":21.41,"z":-10},"1":3},"1":null,"2":{}})");
    ApplyActionToGameState(SyncType::Asynchronous, SyncAction_ReplaceFile(TvSaveLoad::WORLD_MAP, std::move(map)));
    Flush(std::move(callback));
}

void TvSyncManagerSQLite::SetAside(const std::string& file) {
    Guard("setting a save aside", [&] {
        for (const SqliteRow& row : ReadRows())
            if (FileOf(row) == file) _damagedFiles[file] = DataOf(row);
    });
}

// ---- the account's copy in the cloud ----

void TvSyncManagerSQLite::CheckCloudData() {
    for (const SqliteRow& row : ReadRows()) {
        std::string file = FileOf(row), data = DataOf(row);
        if (file.empty() || data.empty())
            Log::Error("[TvSyncManager] Found empty data in database??");
        else if (NamesOf(CLOUD_DATA_ENUMS{}).Parse(file))
            CloudAccount::Instance()->CheckCloudStorageFlags(file, data);
    }
}

void TvSyncManagerSQLite::UpdateLocalTime(const std::string& time) {
    _database->ReplaceRowInTable(DB_TABLE_NAME, RowOf(timeRow, time));
}

void TvSyncManagerSQLite::UpdateLocalDataFromCloud(const CloudEntries& cloudData, const std::string& cloudTime) {
    ReplaceByCloudData(cloudData, cloudTime);
}

bool TvSyncManagerSQLite::ReplaceByCloudData(const CloudEntries& cloudData, const std::string& cloudTime) {
    std::vector<SqliteRow> rows{RowOf(timeRow, cloudTime)};
    for (const auto& [key, text] : cloudData)
        if (key != int(CLOUD_DATA_ENUMS::Time)) rows.push_back(RowOf(ToText(CLOUD_DATA_ENUMS(key)), text));
    return _database->ReplaceRowsInTable(DB_TABLE_NAME, rows) > 0;
}

// ---- for developers ----

void TvSyncManagerSQLite::SetLocalSave(bool isSuccess) {
    UPlayerUtils::Save("SaveSuccess", isSuccess ? "true" : "false");
}

void TvSyncManagerSQLite::QueryAllData(std::function<void(const std::string& file, const std::string& data)> callback) {
    for (const SqliteRow& row : ReadRows()) callback(FileOf(row), DataOf(row));
}
