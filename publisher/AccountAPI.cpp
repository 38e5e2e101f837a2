// Accounts: login, heartbeat, logout.
#include "engine/bridge/Java.h"
#include "publisher/Server.h"

using Value = Sqlite::Value;
static int64_t Number(const Value& value) { return std::get<int64_t>(value); }

// A guest and a player with an account are two players; each is made at the first login.
static Json Login(Server::Request& request, bool guest) {
    Sqlite& database = request.database;
    const char* find = "SELECT uid, nickname, registered, archived, archives FROM account WHERE guest = @guest";
    auto found = database.Query(find, {{"guest", int64_t(guest)}}).rows;
    if (found.empty()) {
        Sqlite::Transaction transaction(database);
        int64_t uid = Number(database.Query("SELECT coalesce(max(uid), 100000000) + 1 FROM account").rows[0][0]);
        database.Run("INSERT INTO account (uid, guest, nickname, registered) VALUES (@uid, @guest, @nickname, @now)",
                     {{"uid", uid},
                      {"guest", int64_t(guest)},
                      {"nickname", fmt::format("Player{}", uid % 1000)},
                      {"now", request.now}});
        transaction.Commit();
        found = database.Query(find, {{"guest", int64_t(guest)}}).rows;
    }
    const std::vector<Value>& account = found[0];
    Server::Account session{std::to_string(Number(account[0])), std::get<std::string>(account[1])};
    Server::SetSession(session);
    return {{"user",
             {{"uid", session.uid},
              {"nickname", session.nickname},
              {"regTime", Number(account[2])},
              {"time", request.now},
              {"archive", {{"time", Number(account[3])}, {"version", Number(account[4])}}}}}};
}

static Json Beat(Server::Request& request) {
    auto one = [&](const char* query) { return request.database.Query(query, {{"uid", request.uid}}).rows[0][0]; };
    return {{"time", request.now},
            {"mail", Number(one("SELECT EXISTS (SELECT 1 FROM mail WHERE uid = @uid)"))},
            {"pay", std::get<double>(one("SELECT total(price) FROM purchase WHERE uid = @uid"))}};
}

static const JavaMethods methods(
    "com.vantic.sdks.ferrowick.account.AccountAPI",
    {
        {"accountLogin",
         [](bool guest, std::string object, std::string method) {
             Server::Serve(object, method, [guest](Server::Request& request) { return Login(request, guest); });
         }},
        {"heartBeat", [](std::string object, std::string method) { Server::ServeAccount(object, method, Beat); }},
        {"quitGameLogin", [] { Server::SetSession({}); }},
    });
