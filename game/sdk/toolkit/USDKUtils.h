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
    static bool IsOppo() { return Current() == "0002275" || Current() == "0001142"; }
    static bool Is4399() { return Current() == "0001062"; }
    static bool IsHuawei() { return Current() == "0000699"; }
    static bool IsVIVO() { return Current() == "0002427"; }
};

struct ULogSender {
    static void SendPageLog(bool isPage, const std::string& from, const std::string& to, const std::string& mark);
};

// Desktops have no network for this.
struct UShare {
    static void shareToWXFriend(const std::string& title, const std::string& text) {}
    static void shareToWXTimeLine(const std::string& title, const std::string& text) {}
    static void shareImageToWX(const std::string& imagePath) {}
};

struct UUser {
    static std::string UID();  // empty before the login
};

}  // namespace USDKUtils
