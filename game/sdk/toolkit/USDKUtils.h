// How the game reaches the publisher's services.
#pragma once

#include <string>
#include <string_view>

#include "engine/scene/Event.h"

namespace USDKUtils {

// Values by which the publisher steers the game; the default where it set none.
struct UServerData {
    static bool GetServerParamB(std::string_view key, bool missing);
    static int GetServerParamI(std::string_view key, int missing);
    static float GetServerParamF(std::string_view key, float missing);
    static std::string GetServerParamS(std::string_view key, std::string_view missing);

    static inline bool isNeedCurrencyConfirm = false;  // before coins or diamonds are spent
    static inline bool isOpenChannelIcon = false;
};

struct UCommon {
    // The publisher's services stand on this machine, so they answer without any network; tests say otherwise.
    static bool IsHaveInternet() { return isServiceThere; }
    static inline bool isServiceThere = true;
    // Whether the code was good, and the answer: a JSON object with a list of rewards under "data", which the caller
    // gives to the player.
    static void GetCDKeyDataWithDealResultByGame(const std::string& code, Callback<bool, const std::string&> callback);
};

struct UChannelID {
    static const std::string& Current();
};

struct UUser {
    static std::string UID();  // empty before the login
};

}  // namespace USDKUtils
