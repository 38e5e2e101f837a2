// The publisher's general services: who the player is, server parameters, notices, downloadable resources.
#include "engine/bridge/Java.h"
#include "engine/host/Frame.h"
#include "publisher/Server.h"

static constexpr const char* channel = "desktop";

// The settings by which the publisher steers the game; what isn't among them has the game's own default.
static Json Parameters() { return Json::object(); }

static Json NoList(Server::Request&) { return Json::array(); }

// What the publisher set for one value, or the game's default.
template <class V>
static V Remote(const std::string& key, V missing) {
    Json all = Parameters();
    auto found = all.find(key);
    if (found == all.end()) return missing;
    try {
        return found->get<V>();
    } catch (const Json::exception&) {
        return missing;
    }
}

static const JavaMethods methods(
    "com.vantic.sdks.account.GPSDK",
    {
        {"initAPI",
         [](JavaValue, bool, JavaValue, std::string receiver) {
             Java::SendMessage(receiver, "onGotPackListData",
                               JsonHelper::ToText({{"status", 1}, {"param", Parameters()}}));
         }},
        {"getUid", [] { return Server::Session().uid; }},
        {"getNickName", [] { return Server::Session().nickname; }},
        {"CheckHasAccountSuccessRecordLocal", Server::KnowsAccount},
        {"getChannelId", [] { return channel; }},
        {"getRemoteStringParam", Remote<std::string>},
        {"getRemoteBooleanParam", Remote<bool>},
        {"getRemoteLongParam", Remote<int64_t>},
        {"getRemoteDoubleParam", Remote<double>},
        {"getHotResConfig",
         [](std::string, std::string object, std::string method) { Server::Serve(object, method, NoList); }},
        {"getNotice",
         [](std::string, std::string object, std::string method) { Server::Serve(object, method, NoList); }},
        {"getGameActivityParam", [](std::string object, std::string method) { Server::Serve(object, method, NoList); }},
        {"exitGame", [] { Frame::Quit(); }},
    });
