// Matches against other players. There are no others on this machine: no arena is open, and nobody is found.
#include "engine/bridge/Java.h"
#include "publisher/Server.h"

static void Answer(const std::string& object, Json data) {
    Server::Serve(object, "OnResult", [data = std::move(data)](Server::Request&) { return data; });
}

static const JavaMethods arena("com.vantic.sdks.account.ArenaManager",
                               {{"getArenaList", [](std::string object) { Answer(object, Json::array()); }},
                                {"getArenarRival", [](std::string object) { Answer(object, nullptr); }},
                                {"submitArenaResult", [](std::string, std::string, std::string, std::string,
                                                         std::string object) { Answer(object, nullptr); }}});
