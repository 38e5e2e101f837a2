// Accounts: login, heartbeat, logout.
#include "engine/bridge/Java.h"
#include "publisher/Server.h"

using Value = Sqlite::Value;
// Answers the game's calls for login, logout, deletion and heartbeat from one database. Login
// finds or makes the row in account, settles the uid's number in login, and puts uid, nickname and
// number into the session. Logout empties that session and forgets the device, while the account
// stays for the next login. Where Login and Delete change several tables they do so in one
// transaction, and KeepCopy follows only once it is committed.
static int64_t Number(const Value& value) { return std::get<int64_t>(value); }

// There is one guest and one account. Whoever first logs in with the account takes the guest's game along, and the next
// guest is a new player.
static Json Login(Server::Request& request, bool guest) {
    Sqlite& database = request.database;
    const char* find = "SELECT uid, nickname, registered, archived, archives FROM account WHERE guest = @guest";
    Sqlite::Parameters kind{{"guest", int64_t(guest)}};
    Sqlite::Transaction transaction(database);
    // With no row for the account yet, the guest's row becomes the account's and keeps its uid, so
    // everything stored under that uid comes along. Where there is no guest either, this changes
    // nothing and the next query leads to a new row.
    if (!guest && database.Query(find, kind).rows.empty()) database.Run("UPDATE account SET guest = 0");
    if (database.Query(find, kind).rows.empty()) {
        // Counted from login and not from account, because Delete leaves the row in login. With
        // the table empty this gives 100000001, and the nickname becomes Player1.
        int64_t uid = Number(database.Query("SELECT max(100000000, ifnull(max(uid), 0)) + 1 FROM login").rows[0][0]);
        database.Run("INSERT INTO account (uid, guest, nickname, registered) VALUES (@uid, @guest, @nickname, @now)",
                     {{"uid", uid},
                      {"guest", int64_t(guest)},
                      {"nickname", fmt::format("Player{}", uid % 1000)},
                      {"now", request.now}});
    }
    std::vector<Value> account = database.Query(find, kind).rows[0];
    Sqlite::Parameters uid{{"uid", account[0]}};
    // Somebody who plays already goes on with his game when the account has another. So does who plays that elsewhere.
    std::string playing = Server::Session().uid;
    // Only a login with the account can fail this, when the session already plays under another
    // uid. Then neither the device nor the login number is touched; the number is just read for
    // the new session.
    bool stays = guest || playing.empty() || playing == std::to_string(Number(account[0]));
    if (!guest && stays) database.Run("INSERT OR IGNORE INTO device VALUES (@folder)", {{"folder", request.device}});
    // A new uid starts at 0 and the update below makes its first login number 1. For a known uid
    // the insert is ignored, so its count goes on.
    database.Run("INSERT OR IGNORE INTO login VALUES (@uid, 0)", uid);
    if (stays) database.Run("UPDATE login SET number = number + 1 WHERE uid = @uid", uid);
    int64_t login = Number(database.Query("SELECT number FROM login WHERE uid = @uid", uid).rows[0][0]);
    transaction.Commit();
    request.KeepCopy();

    Server::Account session{std::to_string(Number(account[0])), std::get<std::string>(account[1]), login};
    Server::SetSession(session);
    return {{"user",
             {{"uid", session.uid},
              {"nickname", session.nickname},
              {"regTime", Number(account[2])},
              {"time", request.now},
              {"archive", {{"time", Number(account[3])}, {"version", Number(account[4])}}}}}};
}

static Json Logout(Server::Request& request) {
    Server::SetSession({});
    // Takes back the row that Login wrote for this device.
    request.database.Run("DELETE FROM device WHERE folder = @folder", {{"folder", request.device}});
    return Json::object();
}

// Its number stays taken: a new player mustn't find what is left of the old one.
static Json Delete(Server::Request& request) {
    Sqlite::Transaction transaction(request.database);
    // A table's name can't be a bound parameter in SQL, so it is put in as text, from this fixed
    // list only.
    for (const char* table : {"account", "archive", "mail", "purchase"})
        request.database.Run(fmt::format("DELETE FROM {} WHERE uid = @uid", table), {{"uid", request.uid}});
    transaction.Commit();
    request.KeepCopy();
    return Json::object();
}

static Json Beat(Server::Request& request) {
    // Takes the first row without a look at whether there is one, so it suits only queries that
    // give a row in any case. An aggregate such as total() does, and gives 0.0 where there are no
    // purchases; sum() would give NULL, which is no double.
    auto one = [&](const char* query) { return request.database.Query(query, {{"uid", request.uid}}).rows[0][0]; };
    request.RequireLastLogin();
    return {{"time", request.now},
            {"mail", Number(request.database
                                .Query("SELECT EXISTS (SELECT 1 FROM mail WHERE uid = @uid AND sent <= @now)",
                                       {{"uid", request.uid}, {"now", request.now}})
                                .rows[0][0])},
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
        {"quitGameLogin", [] { Server::Serve("", "", Logout); }},
    });
// The game's AccountLogout deletes the account; the plain logout is quitGameLogin above.
static const JavaMethods deletion("com.vantic.sdks.account.GPSDK",
                                  {{"AccountLogout", [](std::string object, std::string method) {
                                        Server::ServeAccount(object, method, Delete);
                                    }}});
