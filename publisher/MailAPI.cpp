// Mails from the publisher: rewards, and confirmations of purchases. The game deletes what it has granted.
#include "engine/bridge/Java.h"
#include "engine/text/Text.h"
#include "publisher/Server.h"
#include "publisher/Service.h"

// Each player gets what stands under "mails" in Service.json once, so many days after his first login. All are written
// at once, with the times at which they arrive. A first login that lies ahead of the clock counts as today's.
static void Post(Server::Request& request, const Json& mails) {
    using namespace JsonExtension;
    Sqlite::Transaction transaction(request.database);
    int written = 0;
    for (const Json& mail : mails)
        if (request.database.Run("INSERT OR IGNORE INTO posted VALUES (@uid, @mail)",
                                 {{"uid", request.uid}, {"mail", optString(mail, "name")}}))
            written += request.database.Run(
                "INSERT INTO mail (uid, type, title, content, value, sent, written)"
                " SELECT uid, 2, @title, @content, @value, min(registered, @now) + @wait, @now"
                " FROM account WHERE uid = @uid",
                {{"uid", request.uid},
                 {"now", request.now},
                 {"title", optString(mail, "title")},
                 {"content", optString(mail, "content")},
                 {"value", JsonHelper::ToText(mail.value("rewards", Json::array()))},
                 {"wait", int64_t(optInt(mail, "day")) * 24 * 3600}});
    transaction.Commit();
    if (written) request.KeepCopy();
}

// What was written ahead of the clock was written now: it arrives as long after as it was meant to.
static void FollowClock(Server::Request& request) {
    request.database.Run("UPDATE mail SET sent = sent - written + @now, written = @now WHERE written > @now",
                         {{"now", request.now}});
}

// What was paid for comes first.
static Json Mails(Server::Request& request, const std::string& which) {
    Json mails = Json::array();
    for (const auto& row : request.database
                               .Query("SELECT id, title, content, type, value, written FROM mail"
                                      " WHERE uid = @uid AND " +
                                          which + " ORDER BY type = 12 DESC, id",
                                      {{"uid", request.uid}, {"now", request.now}})
                               .rows)
        mails.push_back({{"id", std::to_string(std::get<int64_t>(row[0]))},
                         {"title", std::get<std::string>(row[1])},
                         {"content", std::get<std::string>(row[2])},
                         {"type", std::get<int64_t>(row[3])},
                         {"value", std::get<std::string>(row[4])},
                         {"ts", std::get<int64_t>(row[5])}});
    return mails;
}

static const JavaMethods methods(
    "com.vantic.sdks.ferrowick.mail.MailAPI",
    {
        {"getMails",
         [](std::string object, std::string method) {
             Server::ServeAccount(object, method, [mails = Service::Get("mails")](Server::Request& request) {
                 Post(request, mails);
                 FollowClock(request);
                 return Json{{"mails", Mails(request, "sent <= @now")},
                             {"coming", Mails(request, "sent > @now AND type = 12")}};
             });
         }},
        {"receiveMails",
         [](std::string ids, std::string object, std::string method) {
             Server::ServeAccount(object, method, [ids = Text::Split(ids, "|")](Server::Request& request) {
                 request.RequireLastLogin();
                 Sqlite::Transaction transaction(request.database);
                 for (const std::string& id : ids)
                     request.database.Run("DELETE FROM mail WHERE uid = @uid AND id = @id",
                                          {{"uid", request.uid}, {"id", id}});
                 transaction.Commit();
                 request.KeepCopy();
                 return Json::object();
             });
         }},
    });
