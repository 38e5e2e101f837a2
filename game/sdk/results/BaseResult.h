// What the publisher's SDK answers, and how the answer finds the one who asked.
//
// A call to the SDK takes the name of a one-shot object and its method "OnResult" along. The answer is a text, usually
// a JSON object with "status", "msg" and "data"; it is read into a record, and the call-back always receives one.
//
//     StringCallback& answer = CallHelper::CreateCallback<LoginResult>("DoLogin", callback);
//     if (!user.Send("accountLogin", guest, answer.Name(), StringCallback::METHOD)) answer.OnResult("");
#pragma once

#include <optional>
#include <string>

#include "engine/bridge/Java.h"
#include "engine/io/Json.h"
#include "engine/scene/Event.h"
#include "engine/scene/SceneObject.h"

// Receives one answer, runs the call-back with it, and is gone. Lives on when the scene changes.
class StringCallback : public Component {
    DESCRIBED(StringCallback, Component)
public:
    static constexpr const char* METHOD = "OnResult";

    // On a new object, called after the tag and the time.
    static StringCallback& createCallback(std::string_view tag, Callback<const std::string&> callback);
    const std::string& Name() const { return Object().Name(); }

    Callback<const std::string&> callback;
    bool autoDestroy = true;

    void OnResult(std::string data);

protected:
    void Created() override;
};

// The base of every answer's record. A new one stands for an answer that never came or was no JSON object.
class BaseResult {
public:
    virtual ~BaseResult() = default;

    Json ServerData;     // the whole answer, null without one
    int StatusCode = 0;  // 1 is success; -1 when the answer has none
    std::string Msg;

    bool Success() const { return StatusCode == 1; }
    bool NetSuccess() const { return !ServerData.is_null(); }  // an answer came, whatever it says
    void FixStatusCode(int to) { StatusCode = to; }

    // Takes over what the answer holds; false when the record's own part is missing.
    virtual bool Parse(const Json& map) {
        ParseFromJson(map);
        return true;
    }

protected:
    void ParseFromJson(const Json& map);
};

namespace ServerResultCall {

template <class Result>
void Call(const std::string& text, const Callback<const Result&>& callback) {
    Result result;
    if (Json map = JsonHelper::ParseToJson(text); !map.is_null()) result.Parse(map);
    callback(result);
}

}  // namespace ServerResultCall

namespace CallHelper {

template <class Result>
StringCallback& CreateCallback(std::string_view tag, Callback<const Result&> callback) {
    return StringCallback::createCallback(tag, [callback = std::move(callback)](const std::string& text) {
        ServerResultCall::Call<Result>(text, callback);
    });
}

}  // namespace CallHelper

// One of the SDK's classes, looked up when it is first needed and again while it is missing.
class SdkClass {
public:
    explicit SdkClass(const char* name) : name(name) {}

    // Calls a static method that answers later or never. False when there is no such class, or the call failed.
    template <class... Args>
    bool Send(std::string_view method, Args&&... args) {
        return Try(method, [&](const JavaClass& java) { java.Call(method, std::forward<Args>(args)...); });
    }
    // Calls one that answers at once; `missing` when that isn't possible.
    template <class R, class... Args>
    R Ask(std::string_view method, R missing, Args&&... args) {
        Try(method, [&](const JavaClass& java) { missing = java.Call<R>(method, std::forward<Args>(args)...); });
        return missing;
    }

private:
    bool Try(std::string_view method, const std::function<void(const JavaClass&)>& call);

    const char* name;
    std::optional<JavaClass> java;
};
