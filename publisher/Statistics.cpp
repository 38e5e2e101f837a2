// Events and logs that games send. They are only written to the console: nothing about players leaves this machine.
#include "engine/bridge/Java.h"
#include "engine/host/Log.h"
#include "engine/io/Json.h"

static const JavaMethods events("com.vantic.sdks.applog.AppLog",
                                {{"reportGameLog", [](std::string event, std::string values) {
                                      Log::Info("event {} {}", event, values);
                                  }}});

static const JavaMethods analytics(
    "com.vantic.sdks.analysis.Analystics",
    {{"Send", [](std::string category, std::string action,
                 std::string label) { Log::Info("event {} {} {}", category, action, label); }},
     {"sendStreamEvent", [](std::string event, std::string value, int) { Log::Info("event {} {}", event, value); }},
     {"sendStreamEventJson",
      [](std::string event, std::string values, int) { Log::Info("event {} {}", event, values); }},
     {"sendViewCharges", [](std::string page, std::string charges) { Log::Info("{} shows {}", page, charges); }},
     {"sendCallCharge", [](std::string page, std::string charge) { Log::Info("{} asks for {}", page, charge); }},
     {"sendChargeSuccess", [](std::string page, std::string charge) { Log::Info("{} sold {}", page, charge); }}});

// A log is begun, gets its values one by one, and is sent.
static std::vector<JavaMethod> LogMethods() {
    static Json values;
    std::vector<JavaMethod> methods{
        {"initLogT", [](int) { values = Json::object(); }},
        {"sendLog", [](int type) { Log::Info("log {} {}", type, JsonHelper::ToText(values)); }}};
    for (const char* name : {"DeathScore",     "DeathDistance",       "DeathRoadName",   "DeathRevieveCount",
                             "DeathItemCosts", "DeathDiamondNum",     "DeathResult",     "DeathItems",
                             "DeathGameStar",  "DeathCoinCollection", "DeathGameTime",   "DeathPath",
                             "DeathHeroId",    "ConsumeItemId",       "ConsumeDistance", "ConsumeMaxLevel",
                             "ConsumeCardNum", "ConsumeDiamondNum",   "ConsumePath",     "ConsumeHeroId",
                             "ChargeMoney",    "ChargeMaxLevel",      "ChargeId",        "ChargeLevel",
                             "ChargePath",     "ChargeHeroId",        "PageType",        "PageFrom",
                             "PageTo",         "PageRemark"})
        methods.push_back({std::string("set") + name, [name](JavaValue value) {
                               if (auto* whole = std::get_if<int64_t>(&value)) values[name] = *whole;
                               if (auto* number = std::get_if<double>(&value)) values[name] = *number;
                               if (auto* text = std::get_if<std::string>(&value)) values[name] = *text;
                           }});
    return methods;
}
static const JavaMethods logs("com.vantic.sdks.account.log.LogAPI", LogMethods());
