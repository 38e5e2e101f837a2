// The one entry to the publisher's SDK. Features reach it through USDKUtils, QCommonAPI and their like.
#pragma once

#include <map>

#include "game/sdk/ketra/User.h"

class KetraSDK : public User {
public:
    // What the publisher set for this player, else what it set for all, else the default.
    static bool GetServerParamB(std::string_view key, bool missing);
    static int GetServerParamI(std::string_view key, int missing);
    static float GetServerParamF(std::string_view key, float missing);
    static std::string GetServerParamS(std::string_view key, std::string_view missing);

private:
    static inline std::map<std::string, std::string, std::less<>> serverDynamicData;
};
