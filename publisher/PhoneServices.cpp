// What the publisher's SDK does on phones only: it shows its own pages and dialogs there, and knows friends and ranks.
// Here each call is taken and noted, and whoever waits for an answer hears that there is nothing.
#include "engine/bridge/Java.h"
#include "engine/host/Log.h"

static JavaMethod Noted(const char* name) {
    JavaMethod method(name);
    method.call = [name](const std::vector<JavaValue>&) -> JavaValue {
        Log::Info("only on phones: {}", name);
        return {};
    };
    return method;
}
static void Nothing(std::string object, std::string method = "OnResult") { Java::SendMessage(object, method, ""); }

static std::vector<JavaMethod> Methods() {
    std::vector<JavaMethod> methods{
        {"getNeverReadMailNum", [] { return 0; }},
        {"getActivityPage", [] { return false; }},
        {"isInstallFB", [] { return false; }},
        {"gethelpstr", [] { return std::string(); }},
        {"getaboutstr", [] { return std::string(); }},
        {"getAllMailListT", [](std::string object) { Nothing(object); }},
        {"delMails", [](std::string, std::string object, std::string method) { Nothing(object, method); }},
        {"updateUserInfo", [](std::string, std::string, std::string method) { Nothing("SDKLinkUI", method); }},
        {"sendGameRequest", [](std::string object, std::string) { Nothing(object); }},
        {"shareFBWithCallback", [](std::string object, bool, std::string) { Nothing(object); }},
        {"uploadRankScoreT", [](int, std::string method) { Nothing("SDKLinkUI", method); }},
        {"getRanksDataT", [](std::string method) { Nothing("SDKLinkUI", method); }}};
    for (const char* name :
         {"getAdPage", "showMailDialog", "showActivityDialog", "jumpToFBPage", "sendJoinGroupPageShow", "sendFBEvent",
          "sendFBValueEvent", "showToastT", "showTestToast", "showDialog", "requestPermission", "setPlayerScore",
          "setPlayerDayCharge", "setPlayerTotalPrice", "setPlayerLevel", "setPlayerDropCount"})
        methods.push_back(Noted(name));
    return methods;
}
static const JavaMethods methods("com.vantic.sdks.account.GPSDK", Methods());
