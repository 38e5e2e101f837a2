// Exchange codes: "codes" in content/settings/Service.json lists them, {"code": "SPRING", "data": ["1_3_10"]}. Each
// account can use each of them once.
#include "engine/bridge/Java.h"
#include "engine/text/Text.h"
#include "publisher/Server.h"
#include "publisher/Service.h"

static Json Redeem(Server::Request& request, const Json& codes, const std::string& given) {
    std::string code = Text::ToUpper(Text::Trim(given));
    for (const Json& each : codes) {
        if (code.empty() || Text::ToUpper(JsonExtension::optString(each, "code")) != code) continue;
        Sqlite::Parameters use{{"uid", request.uid}, {"code", code}};
        request.database.Run("CREATE TABLE IF NOT EXISTS code (uid TEXT, code TEXT, PRIMARY KEY (uid, code))");
        if (!request.database.Query("SELECT 1 FROM code WHERE uid = @uid AND code = @code", use).rows.empty())
            throw ServerError(0, "the code was used before");
        request.database.Run("INSERT INTO code VALUES (@uid, @code)", use);
        const Json* data = JsonExtension::optArray(each, "data");
        return data ? *data : Json::array();
    }
    throw ServerError(0, "there is no such code");
}

static const JavaMethods methods("com.vantic.sdks.account.GPSDK",
                                 {{"getCDKeyWithCallback", [](std::string code, std::string object) {
                                       Server::ServeAccount(
                                           object, "OnResult",
                                           [code, codes = Service::Get("codes")](Server::Request& request) {
                                               return Redeem(request, codes, code);
                                           });
                                   }}});
