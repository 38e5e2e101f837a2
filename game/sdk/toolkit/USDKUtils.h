// How the game reaches the publisher's services.
#pragma once

#include <string>
#include <string_view>

namespace USDKUtils {

// Values by which the publisher steers the game; the default where it set none.
struct UServerData {
    static int GetServerParamI(std::string_view key, int missing);
    static std::string GetServerParamS(std::string_view key, std::string_view missing);
};

}  // namespace USDKUtils
