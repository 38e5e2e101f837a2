// Mails from the publisher: rewards, and confirmations of purchases. The game deletes what it has granted.
#include "engine/bridge/Java.h"
#include "engine/text/Text.h"
#include "publisher/Server.h"

static Json Mails(Server::Request& request) {
    Json mails = Json::array();
    for (const auto& row :
         request.database
             .Query("SELECT id, title, content, type, value, sent FROM mail WHERE uid = @uid ORDER BY id",
                    {{"uid", request.uid}})
             .rows)
        mails.push_back({{"id", std::to_string(std::get<int64_t>(row[0]))},
                         {"title", std::get<std::string>(row[1])},
                         {"content", std::get<std::string>(row[2])},
                         {"type", std::get<int64_t>(row[3])},
                         {"value", std::get<std::string>(row[4])},
                         {"ts", std::get<int64_t>(row[5])}});
    return {{"mails", mails}};
}

static const JavaMethods methods(
    "com.vantic.sdks.ferrowick.mail.MailAPI",
    {
        {"getMails", [](std::string object, std::string method) { Server::ServeAccount(object, method, Mails); }},
        {"receiveMails",
         [](std::string ids, std::string object, std::string method) {
             Server::ServeAccount(object, method, [ids = Text::Split(ids, "|")](Server::Request& request) {
                 Sqlite::Transaction transaction(request.database);
                 for (const std::string& id : ids)
                     request.database.Run("DELETE FROM mail WHERE uid = @uid AND id = @id",
                                          {{"uid", request.uid}, {"id", id}});
                 transaction.Commit();
                 return Json::object();
             });
         }},
    });
