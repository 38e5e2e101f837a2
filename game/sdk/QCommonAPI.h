// What the publisher's SDK knows of this device and its players, its news and its pages.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/io/Json.h"
#include "engine/scene/Event.h"

struct QGameNoticeItem {
    std::string title;
    int type = -1;
    std::string imageUrl, value;
    int64_t id = -1;
    int isSystemNotice = 1;
    Json jsonData;  // the whole notice

    // None when something in it can't be read; what is missing has its default.
    static std::optional<QGameNoticeItem> parse(const Json& map);
};

struct GameInfo {
    int AppId = 0;
    std::string channelId;
    int versionCode = 0;
    std::string device;
};

class QCommonAPI {
public:
    // The raw answer, and the notices in it; the system's own, or all others.
    static void getGameNotice(bool system, Callback<const std::string&, const std::vector<QGameNoticeItem>&> callback);

    // Whether somebody has logged in with an account here before.
    static bool CheckHasAccountSuccessRecordLocal();
    // Deletes the account; tells whether that was done.
    static void AccountCancellation(Callback<bool> callback);
    // For when the player changes the account outside the game, which can't be done on this platform.
    static void RegisterSwitchAccountEvent(const Callback<>& callback) {}

    // Asked for once.
    static const GameInfo& GetGameInfo();
    static std::string GetGameLicense() { return ""; }  // only some countries have one
    static bool IsOverseas() { return true; }
    // Only at home the SDK has pages about the player and about itself.
    static bool HasPersionInfoShowFun() { return !IsOverseas(); }
    static bool HasSDKInfoShowFun() { return !IsOverseas(); }
    static void ShowPersionInfo(const std::string& nickname) {}
    static void ShowSDKInfo() {}

    static void JumpStoreCommentPage();
    static void JumpStoreAppPage();

    // A player's number in the short form that is shown: 987654321 is "FBAH8CK3".
    static std::string ConvertToDisplayUID(const std::string& uid);
};

namespace QSDKInterfaceUtils {

// Digits up to "Z". Empty for 0, for a negative number and for a radix outside 2 to 36.
std::string DecimalToArbitrarySystem(int64_t number, int radix);

}  // namespace QSDKInterfaceUtils

class UserJumpAPI {
public:
    static void jumpUserServerPage();   // the terms of use
    static void jumpUserprivacyPage();  // the privacy policy
};
