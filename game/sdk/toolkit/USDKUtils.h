// How the game reaches the publisher's services.
#pragma once

#include <string>
#include <string_view>

namespace USDKUtils {

// Values by which the publisher steers the game; the default where it set none.
struct UServerData {
    static bool GetServerParamB(std::string_view key, bool missing);
    static int GetServerParamI(std::string_view key, int missing);
    static float GetServerParamF(std::string_view key, float missing);
    static std::string GetServerParamS(std::string_view key, std::string_view missing);
};

struct UCommon {
    // The publisher's services stand on this machine, so they answer without any network; tests say otherwise.
    static bool IsHaveInternet() { return isServiceThere; }
    static inline bool isServiceThere = true;
};

struct UChannelID {
    static const std::string& Current();
};

struct UUser {
    static std::string UID();  // empty before the login
};

}  // namespace USDKUtils
