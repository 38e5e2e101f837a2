// The store's packs: this build has none, so each that is asked for is answered as not installed.
#include "engine/bridge/Java.h"
#include "engine/io/Json.h"

static std::string object, method;

static const JavaMethods packs(
    "com.vantic.sdks.aab.AabResControler",
    {{"init",
      [](std::string listener, std::string call) {
          object = std::move(listener);
          method = std::move(call);
      }},
     {"downloadAssets",
      [](std::string pack) {
          constexpr int notInstalled = 8;
          Java::SendMessage(object, method, JsonHelper::ToText({{"packName", pack}, {"code", notInstalled}}));
      }},
     {"getAssetsPath", [](std::string, std::string) { return std::string(); }}});
