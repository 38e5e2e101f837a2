/*
 * Stores the saved game as rows of one SQLite table, a file name with its text in each, and fills
 * the game state from them. Writing goes from the base class through ExecuteSyncCommand to a
 * Writer on a worker; DeliverAnswers brings its answer back to the main thread. Loading starts in
 * LoadGameState, which chooses between the stored rows and the owner's copy, decodes them and ends
 * in a Flush. DoStart must have opened the database before either. After a failed loading
 * _isUnread bars all commands until a later loading or ClearAllData lifts it.
 */
#include "game/save/storage/TvSyncManagerSQLite.h"

#include <ctime>

#include "engine/host/Clock.h"
#include "engine/host/Log.h"
#include "engine/io/Cipher.h"
#include "engine/io/Files.h"
#include "engine/io/MainThread.h"
#include "engine/resources/Settings.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Numbers.h"
#include "game/core/framework/UPlayerUtils.h"
#include "game/save/storage/RowsFile.h"
#include "game/save/storage/SyncJson.h"
#include "game/save/storage/TvSaveLoad.h"

namespace {

// Sets no end to the waiting in ReconnectTask: once it is over, an error is logged on every round.
constexpr double patienceToClose = 10;  // seconds

// Not save files: the time of the copy from which the stored game goes on, in Unix seconds, and of an upload that may
// have arrived.
constexpr const char *timeRow = "Time", *sentRow = "Time sent";
// The account whose cipher the files still have, after another has taken them over.
constexpr const char* ownerRow = "Taken from";
// Stand in the names under which files are kept that were damaged, or replaced by the copy's.
constexpr std::string_view damagedMark = " damaged ", replacedMark = " replaced";

// What was owed to a level is in the player record by now; what was set aside isn't part of the game.
bool IsLoaded(std::string_view file) {
    // The space shuts out "Time sent", "Taken from" and names such as "Tutorial damaged
    // 1700000000" or "Tutorial replaced". "Time" has none, so it is named by itself. A new row
    // that isn't a save file needs a space in its name or a place here.
    return file != timeRow && file != TvSaveLoad::BRING_HOME && file.find(' ') == file.npos;
}

// A row that isn't there and one that holds no number both give 0. LoadGameState therefore asks
// with contains whether there was a time at all.
int64_t TimeIn(const StoredFiles& files, const char* row) {
    auto found = files.find(row);
    return found == files.end() ? 0 : Numbers::ParseLong(found->second).value_or(0);
}

// Without a name it describes the key column for the schema; with one it is the key of a row.
SqliteField FileField(std::string file = "") {
    return {TvSyncManagerSQLite::DB_PRIMARY_KEY, SqliteFieldType::String, std::move(file)};
}
SqliteRow RowOf(std::string file, std::string data) {
    return {FileField(std::move(file)), {TvSyncManagerSQLite::DB_DATA_FIELD, SqliteFieldType::String, std::move(data)}};
}
std::string FileOf(const SqliteRow& row) { return row.Text(TvSyncManagerSQLite::DB_PRIMARY_KEY); }
std::string DataOf(const SqliteRow& row) { return row.Text(TvSyncManagerSQLite::DB_DATA_FIELD); }

// The cast gives null for exceptions of other types, so a lost connection or a failed move doesn't
// count as damage.
bool IsDamage(const std::exception& error) {
    auto* failure = dynamic_cast<const SqliteError*>(&error);
    return failure && failure->IsDamage();
}

// Goes down into sequences within sequences, so the files of nested commands are found too.
template <class Visit>
void EachFile(const ISyncCommand& command, Visit&& visit) {
    for (const auto& pair : command.Data) visit(pair.key);
    for (const ISyncCommand& item : command.Items) EachFile(item, visit);
}

}  // namespace

// ---- carrying out commands, on a thread of its own ----

class TvSyncManagerSQLite::Writer {
public:
    // Shared, so the database outlives the command even when the manager opens another meanwhile.
    std::shared_ptr<SqliteDatabase> database;
    // A copy from the moment the command was handed over. The worker reads it while the main
    // thread may change its own map.
    decltype(_damagedFiles) damaged;
    bool protects;  // the protected files

    // A sequence isn't one step: its items run in order and the first failure ends it, with the
    // earlier items already written. The inner code ends up in the message, as in "sequence
    // command failed: CLEARFILE_DENIED, …".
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
        // Also what makes the count at the end tell something: with at least one file there is at
        // least one row, so a result of 0 is a failure.
        if (command.Data.empty()) return {"SAVE_INVALID", "save command has an empty payload"};
        std::vector<SqliteRow> rows;
        for (const auto& [file, data] : command.Data) {
            try {
                // Everything is encoded before the database is touched, so a file that can't be
                // encoded leaves the whole command unwritten.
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
        // All names are checked before the first is deleted, so a protected file at the end of the
        // list still stops the whole command.
        for (const auto& [file, nothing] : command.Data)
            if (protects && IsProtectedFile(file))
                return {"CLEARFILE_DENIED", "tried to clear a protected file: " + file};
        for (const auto& [file, nothing] : command.Data) {
            // The damaged text must be stored under its other name before the row goes; if that
            // fails, the row isn't deleted. Only a negative result of deleting is an error, so 0
            // passes. Files cleared before a failure stay cleared.
            bool kept = !damaged.contains(file) || database->ReplaceRowInTable(DB_TABLE_NAME, KeptRow(file)) == 1;
            if (!kept || database->DeleteRowInTable(DB_TABLE_NAME, FileField(file)) < 0)
                return {"CLEARFILE_FAILED", "failed to clear file: " + file};
        }
        return {};
    }

    // For "Tutorial" at 1700000000 the name becomes "Tutorial damaged 1700000000", with the text
    // just as it was stored. The file must be in the damaged ones, since the result of find isn't
    // checked; both callers ask first.
    SqliteRow KeptRow(const std::string& file) const {
        return RowOf(fmt::format("{}{}{}", file, damagedMark, std::time(nullptr)), damaged.find(file)->second);
    }
};

void TvSyncManagerSQLite::ExecuteSyncCommand(ISyncCommand command, std::function<void(ErrorStatus)> callback) {
    // Answers inside the call, without a worker.
    if (_isUnread) return callback({"SAVE_DENIED", "the stored game couldn't be read, so nothing is written over it"});
    // Gathered now, because the command is moved to the worker below.
    std::vector<std::string> files;
    EachFile(command, [&](const std::string& file) { files.push_back(file); });
    // There is one place for a call-back and one for an answer, so the command before must have
    // been delivered. Once written, the damaged text lies under its other name; without the
    // erasing, each later save would store it again. After a failure the entry stays for the next
    // try.
    _callback = [this, files, callback = std::move(callback)](ErrorStatus answer) {
        if (answer.IsOk())
            for (const std::string& file : files) _damagedFiles.erase(file);
        callback(std::move(answer));
    };
    // A promise can only be moved; behind a shared pointer it leaves the lambda copyable.
    auto promise = std::make_shared<std::promise<ErrorStatus>>();
    _answer = promise->get_future();
    Worker::Run(
        [promise, command = std::move(command), writer = Writer{_database, _damagedFiles, EnableFileProtection()}] {
            // The answer is given before Settle, so whoever waits for it doesn't wait for that as
            // well.
            promise->set_value(writer.Execute(command));
            writer.database->Settle();
        });
}

void TvSyncManagerSQLite::DeliverAnswers(bool wait) {
    // Not valid when no command is under way, or when its answer has been taken already: get
    // empties the future.
    if (!_answer.valid()) return;
    // Waiting for zero seconds only asks whether the answer is there. With wait set, get below
    // blocks until it is.
    if (!wait && _answer.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return;
    ErrorStatus answer;
    // A promise that is destroyed without a value makes get throw, so a command that broke off
    // still gets an answer.
    try {
        answer = _answer.get();
    } catch (const std::exception& error) {
        answer = {"SAVE_FAILED", error.what()};  // the thread broke off
    }
    // The member is emptied before the call, because the call-back may start the next command,
    // which puts its own there.
    std::exchange(_callback, nullptr)(std::move(answer));
}

// ---- the database ----

TvSyncManagerSQLite::~TvSyncManagerSQLite() {
    // The call-back of a command under way uses this object, so its answer is awaited while the
    // members still exist.
    _reconnectTask.Stop();
    DeliverAnswers(true);
}

void TvSyncManagerSQLite::DoStart() {
    SqliteTable storage{DB_TABLE_NAME, {FileField(), {DB_DATA_FIELD, SqliteFieldType::String}}};
    const SqliteSchema schema{DB_NAME, {storage}};
    // Asked before opening, which may itself create the file. Only without a database from before
    // may RowsFile step in; otherwise an empty store would hide the player's saves.
    const bool isNew = !TvSaveLoad::HasDbFile();
    auto open = [&] {
        _database = std::make_shared<SqliteDatabase>(schema);
        TakeInRows(schema);
        EncipherAnew();
    };
    try {
        try {
            open();
        } catch (const std::exception& error) {
            if (isNew) {
                Log::Warning("no database can be made, so the saves go without: {}", error.what());
                Files::Delete(SqliteUtilities::GetPathToDatabaseFile(DB_NAME));  // what was begun
                _database = std::make_shared<RowsFile>(schema);
                return;
            }
            // Setting the database aside needs both the player's choice and real damage. A failure
            // of another kind goes on to the outer handler and leaves the file where it is.
            if (!(TakesCopy || GoesWithout) || !IsDamage(error)) throw;
            SetDatabaseAside();
            open();
        }
    } catch (const std::exception& error) {
        IsStoreDamaged = IsDamage(error);
        std::string file = SqliteUtilities::GetPathToDatabaseFile(DB_NAME).string();
        throw std::runtime_error(fmt::format("DB_OPEN_FAILED Failed to open the database {}: {}", file, error.what()));
    }
}

// What was saved while there was no database.
void TvSyncManagerSQLite::TakeInRows(const SqliteSchema& schema) {
    const std::filesystem::path file = RowsFile::PathTo(DB_NAME);
    if (!Files::Exists(file)) return;
    // A database that holds rows wins, and the file is dropped. This also covers an end between
    // storing and deleting: at the next start the rows are there already, and only the deleting is
    // left. If storing fails, the exception leaves the file in place.
    if (IsEmpty()) {
        std::vector<SqliteRow> rows = *RowsFile(schema).QueryTable({});
        if (!rows.empty() && _database->ReplaceRowsInTable(DB_TABLE_NAME, rows) < 0)
            throw std::runtime_error("it can't take in " + file.string());
    }
    Files::Delete(file);
}

// ---- saves of an account that the service has lost ----

bool TvSyncManagerSQLite::HasSaves() { return TvSaveLoad::HasDbFile() || Files::Exists(RowsFile::PathTo(DB_NAME)); }

// Each step stands alone, so that the game may end after any.
void TvSyncManagerSQLite::TakeOver(const std::filesystem::path& file, const std::string& account) {
    // The former account is noted before the file moves, so a database that has arrived at its
    // place already tells whose cipher it has. An account already noted isn't replaced when this
    // runs again.
    try {
        Sqlite(file).Run(
            "INSERT INTO storage (file, data) VALUES (@file, @account)"
            " ON CONFLICT (file) DO UPDATE SET data = @account WHERE data = ''",
            {{"file", ownerRow}, {"account", account}});
    } catch (const SqliteError& error) {
        if (!error.IsDamage()) throw;  // a damaged one is told of when it is opened
    }
    Sqlite::Move(file, SqliteUtilities::GetPathToDatabaseFile(DB_NAME));
}

void TvSyncManagerSQLite::EncipherAnew() {
    const auto owner =
        _database->QueryTable({.tableName = DB_TABLE_NAME, .condition = fmt::format("file = '{}'", ownerRow)});
    // Without a noted account there is nothing to convert, which is how most starts pass through
    // here.
    if (!owner || owner->empty() || DataOf(owner->front()).empty()) return;
    const Cipher before(GenerateKey(DataOf(owner->front())), Settings::Get("save", "vector"));
    // The emptied owner row goes into the same call as the converted files. Written by itself, it
    // could leave files in the old cipher with nobody noted for them.
    std::vector<SqliteRow> rows{RowOf(ownerRow, "")};
    for (const SqliteRow& row : ReadRows()) {
        // The part before the first space decides how a row is decoded, so "Tutorial damaged
        // 1700000000" is treated as "Tutorial" and what was set aside is converted too. Rows that
        // the old cipher can't read stay as they are.
        const std::string name = FileOf(row), file = name.substr(0, name.find(' '));
        if (!TvSaveLoad::IsZipData(file)) continue;
        if (auto json = TvSaveLoad::Decode(file, DataOf(row), before))
            rows.push_back(RowOf(name, TvSaveLoad::Encode(file, *json)));
    }
    if (_database->ReplaceRowsInTable(DB_TABLE_NAME, rows) < 0)
        throw std::runtime_error("it can't take over the saves of a lost account");
}

void TvSyncManagerSQLite::SetDatabaseAside() {
    std::filesystem::path file = SqliteUtilities::GetPathToDatabaseFile(DB_NAME), kept = file;
    // Null when the very first opening threw. An open connection is closed before its file is
    // moved.
    if (_database) _database->CloseConnectionImmediately();
    Sqlite::Move(file, kept += ".damaged");
    Log::Warning("the damaged database is kept as {}", kept.string());
}

void TvSyncManagerSQLite::DoReconnect() {
    Log::Warning("[TvSyncManager] Reconnecting to database...");
    // A call while the routine still runs starts no second one.
    if (_reconnectTask.IsDone()) _reconnectTask = Routines::Run(ReconnectTask(), _routineHost);
}

Routine TvSyncManagerSQLite::ReconnectTask() {
    Log::Warning("Closing database connection...");
    double start = Clock::GameTime();
    // Looks once a second and closes only when no query is executing any more, however long that
    // takes.
    while (_database->GetConnectionState() == SqliteConnectionState::Executing) {
        if (Clock::GameTime() - start > patienceToClose) Log::Error("Timed out while closing database connection!");
        co_await WaitSeconds(1);
    }
    try {
        _database->CloseConnectionImmediately();
        Log::Warning("Database connection closed. Reconnecting...");
        _database->OpenConnection();
        // Only after the connection has opened; a failure stops the manager instead.
        Reconnected();
    } catch (const SqliteError& error) {
        ThrowInternalError("DB_CNX_FAILED", fmt::format("Failed to reconnect to database: {}", error.what()));
    }
}

void TvSyncManagerSQLite::TryCloseImmediately() {
    // A Flush can end with something still waiting when writing fails, so it is repeated, but
    // three times at most: the program must be able to end.
    for (int tries = 0; tries < 3 && HasWaiting(); ++tries) Flush(nullptr);
    // Waits for a command that is still with the worker, before its connection is closed.
    DeliverAnswers(true);
    _database->CloseConnectionImmediately();
}

void TvSyncManagerSQLite::ClearAllData() {
    // Comes first, so that nothing which waited is written into the new database.
    TvSyncManager::ClearAllData();
    _database->CloseConnectionImmediately();
    SqliteUtilities::DeleteDatabaseFile(DB_NAME);
    // Otherwise the first save of such a file would carry text of the deleted game into the new
    // database.
    _damagedFiles.clear();
    _isUnread = false;
    try {
        DoStart();
    } catch (const std::exception& error) {
        ThrowInternalError("DB_OPEN_FAILED", error.what());
    }
}

// One row is enough to know. Rows that aren't save files count as well, such as a lone "Time".
bool TvSyncManagerSQLite::IsEmpty() { return ReadRows(1).empty(); }

std::vector<SqliteRow> TvSyncManagerSQLite::ReadRows(int limit) {
    std::optional<std::vector<SqliteRow>> rows = _database->QueryTable({.tableName = DB_TABLE_NAME, .limit = limit});
    // No result must not look like an empty table, which LoadGameState would take for a new
    // player.
    if (!rows) throw std::runtime_error("no active connection");
    return std::move(*rows);
}

// ---- loading ----

void TvSyncManagerSQLite::FailToLoad(const std::string& code, const std::string& message,
                                     const std::function<void(bool)>& callback) {
    Report({code, message});
    // Set before the call-back, so that whatever it does can't write over the stored game.
    _isUnread = true;
    callback(false);
}

void TvSyncManagerSQLite::LoadGameState(std::function<void(bool)> callback) {
    StoredFiles local;
    auto read = [&] {
        for (const SqliteRow& row : ReadRows()) local[FileOf(row)] = DataOf(row);
    };
    // Remembered here because the wish is reset once the rows are read. When reading fails, the
    // method returns before that, and the wish holds for the next try.
    bool isCopyWanted = TakesCopy;
    try {
        try {
            read();
        } catch (const std::exception& error) {
            if (!(isCopyWanted || GoesWithout) || !IsDamage(error)) throw;
            SetDatabaseAside();
            // Starts with a fresh database. Nothing was put into local, since ReadRows threw
            // before the loop began, so the player counts as unknown below.
            DoStart();
        }
    } catch (const std::exception& error) {
        IsStoreDamaged = IsDamage(error);
        return FailToLoad("DB_READ_FAILED", fmt::format("can't read the database {}: {}", DB_NAME, error.what()),
                          callback);
    }
    TakesCopy = false;
    _copyTime = TimeIn(local, timeRow);
    _sentTime = TimeIn(local, sentRow);
    // Saves that never had a time aren't tied to any copy, so OwnsCopy then accepts every time.
    _replacesCopy = !local.contains(timeRow);

    SaveOwner& owner = *SaveOwner::Current();
    bool isKnownPlayer = local.contains(TvSaveLoad::PLAYER);
    // With "Time" at 1700000000 and a copy of 1700000000, the stored rows are used. A copy of
    // 1700000500 is fetched instead, unless that is the time in "Time sent" and the copy isn't
    // another device's. A negative CopyTime lets the stored rows stand.
    if (isKnownPlayer && !isCopyWanted && (owner.CopyTime() < 0 || OwnsCopy(owner.CopyTime())))
        return UseStorageData(local, callback);
    if (!isKnownPlayer) Log::Warning("[TvSyncManager] LOAD GAME STATE: no data found in database! Is this a new user?");
    if (!isKnownPlayer && owner.CopyTime() == 0) return LoadNewUserGameState(callback);
    // The copy may come later. If the database is gone by then, the answer is dropped, since this
    // may be gone with it.
    owner.FetchCopy([this, alive = std::weak_ptr(_database), local, isCopyWanted, callback](const StoredFiles* copy) {
        if (!alive.expired()) UseCloudData(local, copy, isCopyWanted, callback);
    });
}

// Another device has written the copy since, or there is nothing here, or the player wants it.
void TvSyncManagerSQLite::UseCloudData(const StoredFiles& local, const StoredFiles* copy, bool isWanted,
                                       const std::function<void(bool)>& callback) {
    if (copy && copy->contains(TvSaveLoad::PLAYER)) {
        // The copy lacks the files that are kept only on this device, so those are added from
        // here; emplace leaves a file that the copy does have.
        StoredFiles files = *copy;
        for (const auto& [file, text] : local)
            if (!SaveOwner::Current()->IsCopied(file)) files.emplace(file, text);
        // Decoded before anything is stored: a copy with a vital file damaged never replaces the
        // local rows.
        if (std::optional<TvSyncAction> state = Decoded(files)) {
            if (!UpdateLocalDataFromCloud(*copy, local))
                return FailToLoad("SAVE_FAILED", "the saves from the cloud can't be stored", callback);
            return UseGameState(std::move(*state), callback);
        }
    }
    // The pointer assigned below counts as true when a copy did arrive: it is of no use, so this
    // device may write over it.
    if (local.contains(TvSaveLoad::PLAYER) && !isWanted) {
        // A copy that can't be fetched now may hold more than what is here.
        _replacesCopy = copy;
        Log::Error("the saves in the cloud are of no use; those of this device are");
        return UseStorageData(local, callback);
    }
    // The copy arrived and holds no player, and there is none here either, so the game begins
    // anew. If the player had asked for the copy, that would be a failure instead.
    if (copy && !copy->contains(TvSaveLoad::PLAYER) && !isWanted) return LoadNewUserGameState(callback);
    FailToLoad("CLOUD_READ_FAILED", "the saves can't be fetched from the cloud", callback);
}

static std::optional<TvSyncObject> Read(const std::string& file, const std::string& text) {
    TvSyncObject data;
    std::optional<std::string> json = TvSaveLoad::Decode(file, text);
    // The order matters: the text must decode before it is parsed, and be parsed before its
    // content is judged.
    const bool isSound = json && data.ReadFromJson(*json) && TvSaveLoad::IsSound(file, data);
    return isSound ? std::optional(std::move(data)) : std::nullopt;
}

// None, with the reason told, when something is damaged that the game can't do without.
std::optional<TvSyncAction> TvSyncManagerSQLite::Decoded(const StoredFiles& files) {
    TvSyncAction action(SyncType::Offline);
    bool isPlayable = true;
    // Names from an earlier loading would otherwise still count as damaged.
    _damagedFiles.clear();
    for (const auto& [file, text] : files) {
        if (!IsLoaded(file)) continue;
        if (std::optional<TvSyncObject> data = Read(file, text)) {
            action.Add(SyncAction_ReplaceFile(file, std::move(*data)));
            continue;
        }
        std::string message = fmt::format("the saved file {} is damaged or belongs to another account", file);
        // The text as stored, which KeptRow later writes under the other name.
        _damagedFiles[file] = text;
        if (IsVital(file) && !GoesWithout) {
            Report({"LOAD_FAILED", message});
            IsStoreDamaged = true;
            // The loop goes on after this, so every damaged file is noted and told, not just the
            // first.
            isPlayable = false;
        } else
            Log::Error("{}; the game goes on without it", message);
    }
    return isPlayable ? std::optional(std::move(action)) : std::nullopt;
}

void TvSyncManagerSQLite::UseStorageData(const StoredFiles& files, const std::function<void(bool)>& callback) {
    std::optional<TvSyncAction> state = Decoded(files);
    if (!state) {
        _isUnread = true;
        return callback(false);
    }
    if (_damagedFiles.empty()) return UseGameState(std::move(*state), callback);
    // What is damaged here may be whole in the copy.
    auto use = [this, alive = std::weak_ptr(_database), state = std::make_shared<TvSyncAction>(std::move(*state)),
                callback](const StoredFiles* copy) {
        if (alive.expired()) return;
        // Without a copy this loops over nothing, and the damaged files simply stay missing. A
        // file mended here remains in _damagedFiles, so its old text is still kept when it is next
        // written.
        for (const auto& [file, text] : copy ? *copy : StoredFiles())
            if (std::optional<TvSyncObject> data = _damagedFiles.contains(file) ? Read(file, text) : std::nullopt)
                state->Add(SyncAction_ReplaceFile(file, std::move(*data)));
        UseGameState(std::move(*state), callback);
    };
    SaveOwner::Current()->FetchCopy(use);
}

void TvSyncManagerSQLite::UseGameState(TvSyncAction files, const std::function<void(bool)>& callback) {
    // Files from an earlier try would otherwise remain beside the new ones.
    _gameState.Clear();
    // Must come before the Flush, because ExecuteSyncCommand denies every command while this is
    // set.
    _isUnread = false;
    if (!ApplyActionToGameState(std::move(files))) return callback(false);
    Flush(callback);
}

// Where the world map opens for the first time.
void TvSyncManagerSQLite::LoadNewUserGameState(const std::function<void(bool)>& callback) {
    _isUnread = false;
    _replacesCopy = true;
    // A second try finds the map already there and doesn't add it again.
    if (GetGameState(TvSaveLoad::WORLD_MAP).IsEmpty()) {
        TvSyncObject map(R"({"0":{"0":{"x":2.56,"y":21.41,"z":-10},"1":3},"1":null,"2":{}})");
        ApplyActionToGameState(SyncType::Asynchronous, SyncAction_ReplaceFile(TvSaveLoad::WORLD_MAP, std::move(map)));
    }
    // Capturing by reference works because this Flush is synchronous: the call-back has run before
    // the method returns. The owner hears of the new beginning only once it is written.
    Flush([&](bool written) {
        if (written) SaveOwner::Current()->BeganAnew();
        callback(written);
    });
}

void TvSyncManagerSQLite::SetAside(const std::string& file) {
    Guard("setting a save aside", [&] {
        // Moves nothing yet. It notes the stored text, and the next save or clearing of this file
        // writes it under the other name.
        for (const SqliteRow& row : ReadRows())
            if (FileOf(row) == file) _damagedFiles[file] = DataOf(row);
    });
}

// ---- the copy in the cloud ----

// An older one is our own: the service has lost the last.
bool TvSyncManagerSQLite::OwnsCopy(int64_t time) const {
    // With _copyTime 100 and _sentTime 120, the times 90 and 100 are ours, 110 and 130 are not,
    // and 120 is ours unless the owner says the copy is another's. That case covers an upload
    // which arrived without our learning of it.
    return _replacesCopy || time <= _copyTime || (time == _sentTime && !SaveOwner::Current()->IsCopyOfAnother());
}

void TvSyncManagerSQLite::CheckCloudData(StoredFiles copy, std::function<void(const StoredFiles*)> callback) {
    if (_isUnread) return callback(nullptr);
    // Captures nothing, since it runs on the worker and must not reach into the manager's members.
    auto compare = [](const std::shared_ptr<SqliteDatabase>& database, StoredFiles copy) {
        StoredFiles changed;
        auto rows = database->QueryTable({.tableName = DB_TABLE_NAME});
        if (!rows) throw std::runtime_error("no active connection");
        for (const SqliteRow& row : *rows) {
            // Each stored row empties its entry in the copy, so what still has text after the loop
            // exists only there. A row that is damaged here is emptied too, and so isn't reported
            // as gone.
            std::string file = FileOf(row), text = DataOf(row), copied = std::exchange(copy[file], "");
            if (text == copied || !IsLoaded(file)) continue;
            // The same game is enciphered in another way each time; and what is damaged here may be whole there.
            std::optional<std::string> json = TvSaveLoad::Decode(file, text);
            // Both sides are decoded and compared as JSON. A local text that can't be read is left
            // out, so it never replaces the copy's.
            if (json && SyncJson::Read(*json) && json != TvSaveLoad::Decode(file, copied)) changed[file] = text;
        }
        for (const auto& [file, text] : copy)
            if (!text.empty()) changed[file] = "";
        return changed;
    };
    Worker::Run([compare, database = _database, copy = std::move(copy), callback = std::move(callback)] {
        StoredFiles changed;
        bool well = Guard("comparing the saves with the cloud's", [&] { changed = compare(database, copy); });
        // Null means the comparison failed; an empty list means nothing differs. The list belongs
        // to this lambda, so the call-back must copy what it wants to keep.
        MainThread::Post([=] { callback(well ? &changed : nullptr); });
    });
}

void TvSyncManagerSQLite::UpdateLocalTime(int64_t there, int64_t sent, std::function<void()> callback) {
    // The members change at once, the rows later on the worker; the call-back is posted after the
    // writing was tried.
    _copyTime = there;
    _sentTime = sent;
    _replacesCopy = false;
    Worker::Run([database = _database, there, sent, callback = std::move(callback)] {
        database->ReplaceRowsInTable(DB_TABLE_NAME,
                                     {RowOf(timeRow, std::to_string(there)), RowOf(sentRow, std::to_string(sent))});
        MainThread::Post(callback);
    });
}

// All in one step. What goes is kept under another name until the next time.
bool TvSyncManagerSQLite::UpdateLocalDataFromCloud(const StoredFiles& copy, const StoredFiles& local) {
    _copyTime = SaveOwner::Current()->CopyTime();
    _replacesCopy = false;
    // The time is stored together with the files, so it can't belong to files that never arrived.
    std::vector<SqliteRow> rows{RowOf(timeRow, std::to_string(_copyTime))};
    std::vector<SqliteField> gone;
    for (const auto& [file, text] : copy) rows.push_back(RowOf(file, text));
    for (const auto& [file, text] : local) {
        // Kept from the replacement before; these make room for what is replaced now.
        if (file.ends_with(replacedMark)) gone.push_back(FileField(file));
        auto copied = copy.find(file);
        // Left alone are rows that aren't save files, files that the copy doesn't cover and those
        // with the same text. If "Tutorial" is "a" here and "b" in the copy, "b" is stored as
        // "Tutorial" and "a" as "Tutorial replaced".
        if (!IsLoaded(file) || !SaveOwner::Current()->IsCopied(file) ||
            (copied != copy.end() && copied->second == text))
            continue;
        rows.push_back(RowOf(file + std::string(replacedMark), text));
        // A file that the copy no longer has also loses its own row, or it would come back at the
        // next loading.
        if (copied == copy.end()) gone.push_back(FileField(file));
    }
    // The time row is always among the rows, so 0 can't mean that there was nothing to do.
    return _database->ReplaceRowsInTable(DB_TABLE_NAME, rows, gone) > 0;
}

// ---- for developers ----

void TvSyncManagerSQLite::SetLocalSave(bool isSuccess) {
    UPlayerUtils::Save("SaveSuccess", isSuccess ? "true" : "false");
}

void TvSyncManagerSQLite::QueryAllData(std::function<void(const std::string& file, const std::string& data)> callback) {
    // Gives the texts as stored, not decoded, and includes the times and what was set aside.
    // Throws without a connection.
    for (const SqliteRow& row : ReadRows()) callback(FileOf(row), DataOf(row));
}
