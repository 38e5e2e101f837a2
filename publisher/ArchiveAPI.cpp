// The cloud archive: texts by key for each account.
#include "engine/bridge/Java.h"
#include "engine/text/Text.h"
#include "publisher/Server.h"

// Keeps the game's saves as rows of uid, key and text, and hands them back whole or by key. Upload
// writes the entries and counts the upload in the account's row, where Login reads time and count
// as the archive's time and version. Both directions run through ServeAccount, and Upload also
// calls RequireLastLogin before it touches the database.
static constexpr int uploadRateSeconds = 600;

static Json Upload(Server::Request& request, const Json& entries) {
    request.RequireLastLogin();
    Sqlite& database = request.database;
    // The entries and the count change together or not at all, so a failure halfway can't leave a
    // mixed archive or a version that doesn't fit it.
    Sqlite::Transaction transaction(database);
    // An entry replaces the one with the same key. Keys that the upload doesn't name keep their
    // old text, so nothing is ever removed here.
    for (const auto& [key, value] : entries.items())
        database.Run("INSERT OR REPLACE INTO archive (uid, key, value) VALUES (@uid, @key, @value)",
                     {{"uid", request.uid}, {"key", key}, {"value", JsonHelper::PlainText(value)}});
    database.Run("UPDATE account SET archived = @now, archives = archives + 1 WHERE uid = @uid",
                 {{"now", request.now}, {"uid", request.uid}});
    transaction.Commit();
    request.KeepCopy();  // a device that finds an older archive takes it for one that its own goes on from
    return {{"time", request.now}, {"rate", uploadRateSeconds}};
}

// All entries, or those of the keys.
static Json Download(Server::Request& request, const std::vector<std::string>* keys) {
    Json entries = Json::object();
    for (const auto& row :
         request.database.Query("SELECT key, value FROM archive WHERE uid = @uid", {{"uid", request.uid}}).rows) {
        // A key that was asked for but isn't stored is simply left out of the answer. With nothing
        // stored the answer holds an empty object.
        const std::string& key = std::get<std::string>(row[0]);
        if (!keys || std::find(keys->begin(), keys->end(), key) != keys->end())
            entries[key] = std::get<std::string>(row[1]);
    }
    return {{"archive", entries}};
}

static const JavaMethods methods(
    "com.vantic.sdks.ferrowick.archive.ArchiveAPI",
    {
        {"uploadArchive",
         [](std::string text, std::string object, std::string method) {
             Server::ServeAccount(object, method, [text](Server::Request& request) {
                 Json entries = JsonHelper::ParseToJson(text);
                 // Thrown before Upload begins, so the stored archive and its version stay as they
                 // were.
                 if (entries.is_null()) throw ServerError(0, "the archive is no JSON object");
                 return Upload(request, entries);
             });
         }},
        {"getArchies",
         [](std::string keys, std::string object, std::string method) {
             Server::ServeAccount(object, method, [keys = Text::Split(keys, "|")](Server::Request& request) {
                 // The pointer leads to the list that the lambda itself holds, which outlives this
                 // call. Null, as below, stands for all keys.
                 return Download(request, &keys);
             });
         }},
        {"getAllArchives",
         [](std::string object, std::string method) {
             Server::ServeAccount(object, method, [](Server::Request& request) { return Download(request, nullptr); });
         }},
    });
