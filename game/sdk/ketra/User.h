// What the publisher's SDK knows of the player and does for him. Without the SDK each call answers its default.
#pragma once

#include "game/sdk/ketra/KetraControl.h"

class User {
public:
    static std::string getUid() { return Text("getUid"); }
    static std::string getNickName() { return Text("getNickName"); }
    static std::string getChannelId() { return Sdk().Ask("getChannelId", std::string("9999999")); }

    // Values that the publisher set for this player; the default where it set none.
    static bool hasRemoteParam(std::string_view key) { return !getRemote<std::string>("String", key, "").empty(); }
    static std::string getRemoteStringParam(std::string_view key, std::string_view missing) {
        return getRemote<std::string>("String", key, std::string(missing));
    }
    static bool getRemoteBooleanParam(std::string_view key, bool missing) {
        return hasRemoteParam(key) ? getRemote("Boolean", key, missing) : missing;
    }
    static int64_t getRemoteLongParam(std::string_view key, int64_t missing) {
        return hasRemoteParam(key) ? getRemote("Long", key, missing) : missing;
    }
    static double getRemoteDoubleParam(std::string_view key, double missing) {
        return hasRemoteParam(key) ? getRemote("Double", key, missing) : missing;
    }

private:
    static SdkClass& Sdk() { return KetraControl::getUserImpl(); }
    static std::string Text(const char* method) { return Sdk().Ask(method, std::string()); }
    template <class V>
    static V getRemote(const char* kind, std::string_view key, V missing) {
        return Sdk().Ask(fmt::format("getRemote{}Param", kind), missing, key, missing);
    }
};
