// The publisher's general services: who the player is, server parameters, notices, downloadable resources.
#include "engine/bridge/Java.h"
#include "engine/host/Frame.h"
#include "engine/text/Date.h"
#include "engine/text/Numbers.h"
#include "engine/text/Text.h"
#include "publisher/Reminders.h"
#include "publisher/ResourceServer.h"
#include "publisher/Rounds.h"
#include "publisher/Server.h"
#include "publisher/Service.h"

static constexpr const char* channel = "desktop";

// All values that the publisher has set. One that runs for some days (Rounds.h) is told as "id|start|end", and from its
// end on as the next time.
static Json Values() {
    Json values = Service::Get("param");
    for (Json& each : values)
        if (std::optional<Round> round = each.is_object() ? Round::Of(each, 0) : std::nullopt)
            each = fmt::format("{}|{}|{}", JsonExtension::optInt(each, "id"), round->start.ToUnixSeconds(),
                               round->end.ToUnixSeconds());
    return values;
}

// One of them, or the game's default. The number 1, the text "1" and true are the same.
static std::string RemoteText(std::string key, std::string missing) {
    return JsonExtension::optString(Values(), key, missing);
}
static bool RemoteBool(std::string key, bool missing) {
    std::string text = Text::ToLower(RemoteText(key, ""));
    if (text == "true" || text == "false") return text == "true";
    auto number = Numbers::ParseDouble(text);
    return number ? *number > 0 : missing;
}
static int64_t RemoteLong(std::string key, int64_t missing) {
    return Numbers::ParseLong(RemoteText(key, "")).value_or(missing);
}
static double RemoteDouble(std::string key, double missing) {
    return Numbers::ParseDouble(RemoteText(key, "")).value_or(missing);
}

// Whether one of its rounds runs, or today lies between two days of the year, such as "12-24" and "01-06"; without
// them always.
static bool IsNow(const Json& notice) {
    if (std::optional<Round> round = Round::Of(notice, JsonExtension::optInt(notice, "every")))
        return round->start <= Date::Now() && Date::Now() < round->end;
    std::string from = JsonExtension::optString(notice, "from"), to = JsonExtension::optString(notice, "to");
    std::string today = Date::Now().ToText().substr(5, 5);
    if (from.empty() || to.empty()) return true;
    return from <= to ? from <= today && today <= to : from <= today || today <= to;
}

// Those notices that are the system's own, or all others.
static Json Notices(bool system) {
    Json chosen = Json::array();
    for (Json notice : Service::Get("notices")) {
        if ((JsonExtension::optInt(notice, "notice_type", 1) == 1) != system || !IsNow(notice)) continue;
        if (std::string picture = JsonExtension::optString(notice, "picture"); !picture.empty())
            notice["image"] = ResourceServer::FileAddress("texts/News/" + picture);
        chosen.push_back(std::move(notice));
    }
    return chosen;
}

// Those that return have an id of their own each time.
static Json Activities() {
    Json activities = Service::Get("activities");
    for (Json& each : activities)
        if (std::optional<Round> round = Round::Of(each, JsonExtension::optInt(each, "every"))) {
            each["id"] = JsonExtension::optInt(each, "id") * 10000 + round->number;
            each["start_time"] = std::to_string(round->start.ToUnixSeconds());
            each["end_time"] = std::to_string(round->end.ToUnixSeconds());
        }
    return activities;
}

static void Answer(const std::string& object, const std::string& method, Json data) {
    Server::Serve(object, method, [data = std::move(data)](Server::Request&) { return data; });
}

static const JavaMethods methods(
    "com.vantic.sdks.account.GPSDK",
    {
        {"initAPI",
         [](JavaValue, bool, JavaValue, std::string receiver) {
             Service::Read();
             Java::SendMessage(receiver, "onGotPackListData", JsonHelper::ToText({{"status", 1}, {"param", Values()}}));
         }},
        {"getUid", [] { return Server::Session().uid; }},
        {"getNickName", [] { return Server::Session().nickname; }},
        {"CheckHasAccountSuccessRecordLocal", Server::KnowsAccount},
        {"getChannelId", [] { return channel; }},
        {"getRemoteStringParam", RemoteText},
        {"getRemoteBooleanParam", RemoteBool},
        {"getRemoteLongParam", RemoteLong},
        {"getRemoteDoubleParam", RemoteDouble},
        {"getHotResConfig",
         [](std::string version, std::string object, std::string method) {
             Answer(object, method, ResourceServer::Groups(std::atoi(version.c_str())));
         }},
        {"getNotice", [](std::string type, std::string object,
                         std::string method) { Answer(object, method, Notices(std::atoi(type.c_str()) == 1)); }},
        {"getGameActivityParam", [](std::string object, std::string method) { Answer(object, method, Activities()); }},
        {"getGameInfo",
         [] {
             return JsonHelper::ToText({{"appId", 1}, {"channel_id", channel}, {"version", 1}, {"device", "desktop"}});
         }},
        {"sendPush", Reminders::SendAt},
        {"sendPushDelay", Reminders::SendAfter},
        {"delPush", Reminders::Delete},
        {"exitGame", [] { Frame::Quit(); }},
    });
