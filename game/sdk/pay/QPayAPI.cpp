/*
 * Answers a subscription query at once with a default record, so IsValid is false and no request
 * is sent.
 */
#include "game/sdk/pay/QPayAPI.h"

bool QSubscribeStatus::Parse(const Json& map) {
    ParseFromJson(map);
    const Json* data = JsonExtension::optObject(map, "data");
    if (!data) return false;
    // Without a "status" in "data" the subscription counts as not valid.
    IsValid = JsonExtension::optInt(*data, "status", 0) == 1;
    ValidTimeTsInSeconds = JsonExtension::optLong(*data, "expire_ts", 0);
    return true;
}

void QPayAPI::CheckSubscribeStatus(const std::string&, const Callback<const QSubscribeStatus&>& callback) {
    callback({});
}
