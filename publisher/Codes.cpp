// Exchange codes: "codes" in content/settings/Service.json lists them, {"code": "SPRING", "data": ["1_3_10"]}. Which of
// them a player has used is noted in his saves, together with what they gave.
#include "engine/bridge/Java.h"
#include "engine/text/Text.h"
#include "publisher/Server.h"
#include "publisher/Service.h"

static Json Redeem(const Json& codes, const std::string& given) {
    std::string code = Text::ToUpper(Text::Trim(given));
    for (const Json& each : codes) {
        if (code.empty() || Text::ToUpper(JsonExtension::optString(each, "code")) != code) continue;
        const Json* data = JsonExtension::optArray(each, "data");
        return data ? *data : Json::array();
    }
    throw ServerError(0, "there is no such code");
}

static const JavaMethods methods("com.vantic.sdks.account.GPSDK",
                                 {{"getCDKeyWithCallback", [](std::string code, std::string object) {
                                       Server::ServeAccount(object, "OnResult",
                                                            [code, codes = Service::Get("codes")](Server::Request&) {
                                                                return Redeem(codes, code);
                                                            });
                                   }}});
