#include "publisher/Server.h"

#include <deque>
#include <mutex>

#include "engine/bridge/Java.h"
#include "engine/host/Log.h"
#include "engine/io/Files.h"
#include "engine/io/MainThread.h"
#include "engine/resources/Settings.h"
#include "engine/text/Date.h"

namespace {

constexpr const char* tables[] = {
    "CREATE TABLE IF NOT EXISTS account (uid INTEGER PRIMARY KEY, guest INTEGER NOT NULL, nickname TEXT NOT NULL,"
    " registered INTEGER NOT NULL, archived INTEGER NOT NULL DEFAULT 0, archives INTEGER NOT NULL DEFAULT 0)",
    // The devices on which somebody plays with an account.
    "CREATE TABLE IF NOT EXISTS device (folder TEXT PRIMARY KEY)",
    "CREATE TABLE IF NOT EXISTS login (uid INTEGER PRIMARY KEY, number INTEGER NOT NULL)",
    "CREATE TABLE IF NOT EXISTS archive (uid INTEGER, key TEXT, value TEXT NOT NULL, PRIMARY KEY (uid, key))",
    "CREATE TABLE IF NOT EXISTS mail (id INTEGER PRIMARY KEY AUTOINCREMENT, uid INTEGER NOT NULL,"
    " type INTEGER NOT NULL, title TEXT NOT NULL, content TEXT NOT NULL, value TEXT NOT NULL, sent INTEGER NOT NULL,"
    " written INTEGER NOT NULL DEFAULT 0)",
    "CREATE TABLE IF NOT EXISTS purchase (id INTEGER PRIMARY KEY, uid INTEGER NOT NULL, product TEXT NOT NULL,"
    " price REAL NOT NULL, bought INTEGER NOT NULL)",
    // Of the mails that everybody gets, those that were sent to whom.
    "CREATE TABLE IF NOT EXISTS posted (uid INTEGER, mail TEXT, PRIMARY KEY (uid, mail))",
};

std::mutex mutex;
std::deque<std::function<void()>> waiting;
bool isServing = false;
Server::Account session;
Sqlite database;  // used by the serving worker alone

void ServeAll() {
    for (;;) {
        std::function<void()> next;
        {
            std::lock_guard lock(mutex);
            if (waiting.empty()) {
                isServing = false;
                return;
            }
            next = std::move(waiting.front());
            waiting.pop_front();
        }
        next();
    }
}

// Beside the saves, unless the deployment says otherwise: several data folders on one service are several machines.
Files::Path File() { return Files::DataFolder() / Settings::Get("publisher", "folder", "") / "Publisher.db"; }
Files::Path With(Files::Path file, const char* ending) { return file += ending; }

void OpenTables(const Files::Path& file) {
    database.Open(file);
    // The number of a deleted mail must never come again: the game knows by it what it has given.
    if (!database.Query("SELECT 1 FROM sqlite_master WHERE name = 'mail' AND sql NOT LIKE '%AUTOINCREMENT%'")
             .rows.empty())
        database.Run("ALTER TABLE mail RENAME TO old_mail");
    for (const char* table : tables) database.Run(table);
    if (!database.Query("SELECT 1 FROM sqlite_master WHERE name = 'old_mail'").rows.empty()) {
        Sqlite::Transaction transaction(database);
        database.Run("INSERT OR IGNORE INTO mail SELECT *, 0 FROM old_mail");
        database.Run("DROP TABLE old_mail");
        transaction.Commit();
    }
    if (database.Query("SELECT 1 FROM pragma_table_info('mail') WHERE name = 'written'").rows.empty())
        database.Run("ALTER TABLE mail ADD COLUMN written INTEGER NOT NULL DEFAULT 0");
    database.Run("UPDATE mail SET written = sent WHERE written = 0 AND type = 12");  // paid for, and there at once
}

// Mails that came after the copy had their numbers, too, and the game may remember them as given.
void SkipNumbers() {
    Sqlite::Transaction transaction(database);
    database.Run(
        "INSERT INTO sqlite_sequence SELECT 'mail', 0"
        " WHERE NOT EXISTS (SELECT 1 FROM sqlite_sequence WHERE name = 'mail')");
    database.Run("UPDATE sqlite_sequence SET seq = seq + 1000000 WHERE name = 'mail'");
    transaction.Commit();
}

// How far a file has come: each copy has a higher number, which the file bears from then on. 0 for one without any
// content, -1 for a damaged one.
int64_t ProgressOf(const Files::Path& file) {
    if (!Files::Exists(file)) return 0;
    try {
        Sqlite reader(":memory:");
        reader.Run("ATTACH @file AS it", {{"file", file.string()}});
        auto read = [&](const char* what) { return reader.Query(what).rows.at(0).at(0); };
        if (std::get<std::string>(read("PRAGMA it.quick_check(1)")) != "ok") return -1;
        if (!std::get<int64_t>(read("SELECT count(*) FROM it.sqlite_master"))) return 0;
        return std::get<int64_t>(read("PRAGMA it.user_version")) + 1;
    } catch (const SqliteError& error) {
        if (!error.IsDamage()) throw;
        return -1;
    }
}

// A file that is damaged, or has lost its last changes, is set aside: the player's saves are whole, and found by the
// account that the copy knows. So are letters with what he has paid for.
void Open(const Files::Path& file) {
    const Files::Path copy = With(file, ".copy");
    int64_t copied = ProgressOf(copy);  // first: another device may be making one
    if (ProgressOf(file) >= std::max(copied, int64_t(0))) return OpenTables(file);
    Log::Error("{} is damaged or has lost changes; it goes on from its copy", file.string());
    if (Files::Exists(file)) Sqlite::Move(file, With(file, ".damaged"));
    Sqlite::Delete(file);  // what may be left beside it
    if (copied > 0) Files::Copy(copy, file);
    OpenTables(file);
    SkipNumbers();
}

// A service beside the saves has one device, wherever they are moved.
std::string Device() {
    Files::Path folder = Files::DataFolder();
    return (folder / "Publisher.db") == File().lexically_normal() ? "" : folder.string();
}

Json Answer(const Server::Work& work, Server::Request request) {
    try {
        if (!database.IsOpen()) Open(request.file);
        request.uid = Server::Session().uid;  // an earlier request may have been a login
        return {{"status", 1}, {"msg", ""}, {"data", work(request)}};
    } catch (const ServerError& error) {
        return {{"status", error.status}, {"msg", error.what()}};
    } catch (const std::exception& error) {
        Log::Error("the publisher's service: {}", error.what());
        return {{"status", 0}, {"msg", error.what()}};
    }
}

}  // namespace

static void Enqueue(Server::Work work, std::function<void(const Json&)> answer) {
    // Clock and settings belong to the main thread.
    Server::Request request{database, Date::UtcNow().ToUnixSeconds(), "", Device(), File()};
    auto serve = [work = std::move(work), answer = std::move(answer), request = std::move(request)] {
        answer(Answer(work, request));
    };
    std::lock_guard lock(mutex);
    waiting.push_back(std::move(serve));
    if (!std::exchange(isServing, true)) Worker::Run(ServeAll);
}
static Server::Work ForAccount(Server::Work work) {
    return [work = std::move(work)](Server::Request& request) {
        if (request.uid.empty()) throw ServerError(0, "nobody is logged in");
        return work(request);
    };
}

void Server::Serve(std::string object, std::string method, Work work) {
    Enqueue(std::move(work), [object = std::move(object), method = std::move(method)](const Json& answer) {
        if (!object.empty()) Java::SendMessage(object, method, JsonHelper::ToText(answer));
    });
}
void Server::ServeAccount(std::string object, std::string method, Work work) {
    Serve(std::move(object), std::move(method), ForAccount(std::move(work)));
}
void Server::ServeAccount(Work work, std::function<void(const Json&)> answer) {
    Enqueue(ForAccount(std::move(work)), std::move(answer));
}

Server::Account Server::Session() {
    std::lock_guard lock(mutex);
    return session;
}
void Server::SetSession(Account account) {
    std::lock_guard lock(mutex);
    session = std::move(account);
}

void Server::Request::KeepCopy() const {
    Guard("the copy of the publisher's file", [&] {
        std::string copy = With(file, ".copy"), fresh = copy + ".new";
        Files::Delete(fresh);
        Sqlite::Transaction transaction(database);
        auto number = std::get<int64_t>(database.Query("PRAGMA user_version").rows.at(0).at(0));
        database.Run(fmt::format("PRAGMA user_version = {}", number + 1));
        transaction.Commit();
        database.Run("VACUUM INTO @file", {{"file", fresh}});
        if (Files::Flush(fresh)) std::filesystem::rename(fresh, copy);
    });
}

void Server::Request::RequireLastLogin() const {
    constexpr int loggedInElsewhere = 10004;
    for (const auto& row : database.Query("SELECT number FROM login WHERE uid = @uid", {{"uid", uid}}).rows)
        if (std::get<int64_t>(row[0]) != Session().login)
            throw ServerError(loggedInElsewhere, "the account has logged in on another device");
}

bool Server::KnowsAccount() {
    try {
        if (!Files::Exists(File())) return false;
        return !Sqlite(File())
                    .Query("SELECT 1 FROM device WHERE folder = @folder", {{"folder", Device()}})
                    .rows.empty();
    } catch (const SqliteError&) {
        return false;  // the login tells what is wrong
    }
}

void Server::Reset() {
    Worker::EndAll();
    database.Close();
    SetSession({});
}
