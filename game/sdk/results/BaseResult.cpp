/*
 * Carries answers of the SDK back to their callers and guards the calls into Java. A named
 * StringCallback waits for the text, and ParseFromJson puts the common fields into the result.
 * SdkClass turns exceptions into a logged failure, on which callers can answer themselves.
 */
#include "game/sdk/results/BaseResult.h"

#include "engine/host/Log.h"
#include "engine/text/Date.h"

DESCRIBE(StringCallback, OnResult)

StringCallback& StringCallback::createCallback(std::string_view tag, Callback<const std::string&> callback) {
    // Several calls may fall into one tick, and each answer has to find its own object.
    static int64_t last = 0;
    // Two calls in tick 100 get 100 and 101, and the number keeps rising even if the clock is set
    // back.
    last = std::max(Date::Now().Ticks(), last + 1);
    SceneObject& object = SceneObject::Create(fmt::format("{}_Result_Callback_{}", tag, last));
    StringCallback& created = object.Add<StringCallback>();
    created.callback = std::move(callback);
    return created;
}

void StringCallback::Created() { Object().SurviveScenes(); }

void StringCallback::OnResult(std::string data) {
    // It is gone even when the call-back fails.
    if (autoDestroy && Object().Name().find("SDKLinkUI") != std::string::npos)
        Destroy();
    else if (autoDestroy)
        Object().Destroy();
    callback(data);
}

void BaseResult::ParseFromJson(const Json& map) {
    // Without an answer StatusCode stays 0, which differs from the -1 of an answer without
    // "status".
    if (map.is_null()) return;
    ServerData = map;
    StatusCode = JsonExtension::optInt(map, "status", -1);
    Msg = JsonExtension::optString(map, "msg");
}

bool SdkClass::Try(std::string_view method, const std::function<void(const JavaClass&)>& call) {
    try {
        // If the lookup throws, `java` stays empty and the next call tries again.
        if (!java) java.emplace(name);
        call(*java);
        return true;
    } catch (const std::exception& error) {
        Log::Caught(fmt::format("{}.{}", name, method), error.what());
        return false;
    }
}
