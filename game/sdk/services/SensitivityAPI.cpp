/*
 * Hands player texts to the review service and converts its JSON answers for the caller. The three
 * public methods differ only in the service call and in how they read the answer; Ask does the
 * rest: it creates the callback object, passes its name to the service and supplies an empty
 * answer when there is no service or nothing was sent.
 */
#include "game/sdk/services/SensitivityAPI.h"

#include "engine/text/Numbers.h"

using namespace JsonExtension;
using Items = std::vector<SensitivityCheckResultItem>;

static bool IsAccepted(const std::string& answer) { return optInt(JsonHelper::ParseToJson(answer), "status") == 1; }

// One that lacks a part is passed over.
static Items ItemsOf(const std::string& answer) {
    Json map = JsonHelper::ParseToJson(answer);
    const Json* data = optInt(map, "status") == 1 ? optArray(map, "data") : nullptr;
    Items items;
    if (data)
        for (const Json& each : *data) {
            // The order matters: a constant JSON value may only be indexed with a key that it
            // contains. Null counts as missing.
            auto has = [&](const char* key) { return each.is_object() && each.contains(key) && !each[key].is_null(); };
            if (!has("content") || !has("msg") || !has("is_sensitivity") || !has("type")) continue;
            auto result = Numbers::ParseInt(JsonHelper::PlainText(each["is_sensitivity"]));
            auto type = Numbers::ParseInt(JsonHelper::PlainText(each["type"]));
            // Both must be numbers; otherwise the entry is passed over like an incomplete one, and
            // the others still count.
            if (result && type)
                items.push_back({JsonHelper::ToText(each), optString(each, "content"), optString(each, "msg"),
                                 SensitivityCheckResult(*result), SensitivityCheckType(*type)});
        }
    return items;
}

// `send` gets the name of the object that waits for the answer.
template <class Send>
static void Ask(const char* tag, const Send& send, Callback<const std::string&> callback) {
    StringCallback& answer = StringCallback::createCallback(tag, std::move(callback));
    // Testing service first protects the `send` functions below, which use it without a check of
    // their own.
    if (!SensitivityAPI::service || !send(answer.Name())) answer.OnResult("");
}

void SensitivityAPI::modifyNickName(const std::string& nickname, Callback<bool> callback) {
    // Ask runs the first function before it returns, so that one may capture by reference. The
    // second runs when the answer comes, possibly much later, and therefore owns its callback.
    Ask(
        "modifyNickName", [&](const std::string& object) { return service->modifyNickName(nickname, object); },
        [callback = std::move(callback)](const std::string& answer) { callback(IsAccepted(answer)); });
}
void SensitivityAPI::getSensitivityResult(Callback<const Items&> callback) {
    Ask(
        "getSensitivityResult", [&](const std::string& object) { return service->getSensitivityResult(object); },
        [callback = std::move(callback)](const std::string& answer) { callback(ItemsOf(answer)); });
}
void SensitivityAPI::notifyAccepted(const std::string& content, Callback<bool> callback) {
    Ask(
        "notifyAccepted", [&](const std::string& object) { return service->notifyAccepted(content, object); },
        [callback = std::move(callback)](const std::string& answer) { callback(IsAccepted(answer)); });
}
