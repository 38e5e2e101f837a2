// What the publisher's SDK knows of the player and does for him. Without the SDK each call answers its default.
#pragma once

#include <map>
#include <vector>

#include "engine/host/System.h"
#include "game/sdk/ketra/KetraControl.h"
#include "game/sdk/ketra/SDKCallback.h"

// A player as the platform's own games service knows him.
struct PlayGameUserInfo {
    // Parse fills these by position. All are strings, so a changed order would compile and
    // silently mix them up.
    std::string displayName, playerId, name;

    static std::optional<PlayGameUserInfo> Parse(const std::string& text) {
        Json map = JsonHelper::ParseToJson(text);
        // Only the text as a whole is judged. The fields aren't checked, so a result is no proof
        // that it has a playerId.
        if (map.is_null()) return {};
        using JsonExtension::optString;
        return PlayGameUserInfo{optString(map, "displayName"), optString(map, "playerId"), optString(map, "name")};
    }
};

// Keeps no state of its own. Ask brings a value back at once, or the default given with it; Send
// passes a request on and tells whether that worked. Requests with a callback get their answer
// later, or a failure at once when they can't be sent.
class User {
public:
    // ---- who he is ----
    static std::string getUid() { return Text("getUid"); }
    static std::string getNickName() { return Text("getNickName"); }
    // Without the SDK this is a text of digits, not an empty one as with the uid and the nickname.
    static std::string getChannelId() { return Sdk().Ask("getChannelId", std::string("9999999")); }
    // Country and language come from the engine's System, so they don't depend on the SDK.
    static std::string getCountryCode() { return System::CountryCode(); }
    static std::string getLanguage() { return System::LanguageCode(); }
    static void updateUserInfo(const std::string& nickname, const std::string& phone,
                               Callback<bool, const std::string&> callback);
    // What the SDK's own pages show of him.
    static void SetParamJson(int score, int chargeToday, int chargeTotal, int levelMax, const std::string& items);

    // ---- values that the publisher set for him; the default where it set none ----
    static bool hasRemoteConfig(std::string_view key) { return !Remote<std::string>("String", key, "").empty(); }
    // Asks with an empty default instead of `missing`, so that an empty answer shows that the key
    // isn't set. A value set to an empty text therefore also gives the default.
    static std::string getRemoteStringParam(std::string_view key, std::string_view missing) {
        std::string text = Remote<std::string>("String", key, "");
        return text.empty() ? std::string(missing) : text;
    }
    static bool getRemoteBooleanParam(std::string_view key, bool missing) { return Set("Boolean", key, missing); }
    // The type of `missing` decides which type is asked for: here int64_t, which KetraSDK narrows
    // to int for its own callers.
    static int64_t getRemoteLongParam(std::string_view key, int64_t missing) { return Set("Long", key, missing); }
    static double getRemoteDoubleParam(std::string_view key, double missing) { return Set("Double", key, missing); }

    // ---- mails and exchange codes ----
    static int getNeverReadMailNum() { return Sdk().Ask("getNeverReadMailNum", 0); }
    // The callback gets the raw answer, or an empty text if the request couldn't be sent.
    static void getMailList(Callback<const std::string&> callback);
    // The flag is true only when the answer has status 1; the raw text comes with it.
    static void delMails(const std::string& ids, Callback<bool, const std::string&> callback);
    static void getCDKey(const std::string& code) { Sdk().Send("getCDKey", code); }  // SDKCallback hears what it brings
    // The raw answer, and what it brings: nothing when the code isn't good.
    static void getCDKey(const std::string& code,
                         Callback<const std::string&, const std::vector<GRewardItem>&> callback);

    // ---- ranks, friends and sharing ----
    static void uploadRankScore(int score, Callback<const std::string&> callback);
    static void getRankData(Callback<const std::string&> callback);
    // The callback gets the answer as a number, or -1 when it is none or the request couldn't be
    // sent.
    static void sendGameRequest(const std::string& message, Callback<int> callback);
    static void ShareFacebook(Callback<bool> callback, const std::string& imagePath = "dynmic");
    static void sendFBEvent(const std::string& name, const std::map<std::string, std::string>& values = {});
    static void sendFBEvent(const std::string& name, double value) { Sdk().Send("sendFBValueEvent", name, value); }
    // Level 12 is sent as {"fb_level":"12"}, a text and not a number, since the map holds strings.
    static void sendCompleLevelEvent(int level) {
        sendFBEvent("fb_mobile_level_achieved", {{"fb_level", std::to_string(level)}});
    }
    static void sendCompletedTutorialEvent() { sendFBEvent("fb_mobile_tutorial_completion"); }
    static bool isInstallFB() { return Sdk().Ask("isInstallFB", false); }
    static void sendJoinGroupPageShowLog() { Sdk().Send("sendJoinGroupPageShow"); }

    // ---- pages and messages of the SDK ----
    static std::string getHelp() { return Text("gethelpstr"); }
    static std::string getAbout() { return Text("getaboutstr"); }
    static bool getActivityPage() { return Sdk().Ask("getActivityPage", false); }
    static void getAdPage() { Sdk().Send("getAdPage"); }
    static void showMailDialog() { Sdk().Send("showMailDialog"); }
    static void showComplaintDialog() { Sdk().Send("showActivityDialog"); }
    static void jumpToFBPage(const std::string& url) { Sdk().Send("jumpToFBPage", url); }
    static void jumpToGP() { Sdk().Send("jumpToGP"); }
    static void showGoogleReviewPage() { Sdk().Send("showGoogleReviewPage"); }
    static void showToast(const std::string& text) { Sdk().Send("showToastT", text); }
    static void showTestToast(const std::string& text) { Sdk().Send("showTestToast", text); }
    static void showTipsDialog(const std::string& text) { Sdk().Send("showDialog", text); }
    static void requestPermission(const std::string& name) { Sdk().Send("requestPermission", name); }
    static void ExitGame() { Sdk().Send("exitGame"); }

private:
    // Analystics has an Sdk() too, for another class of the SDK. KetraSDK inherits both, so a bare
    // Sdk() inside it would be ambiguous.
    static SdkClass& Sdk() { return KetraControl::getUserImpl(); }
    static std::string Text(const char* method) { return Sdk().Ask(method, std::string()); }
    template <class V>
    static V Remote(const char* kind, std::string_view key, V missing) {
        // The kind is set into the method's name, "Long" giving getRemoteLongParam. `missing` goes
        // in twice: first as what Ask returns when the call fails, then as the argument with which
        // the SDK's method gets its default.
        return Sdk().Ask(fmt::format("getRemote{}Param", kind), missing, key, missing);
    }
    template <class V>
    static V Set(const char* kind, std::string_view key, V missing) {
        // The key is first read as text, because a 0 or false from the typed method couldn't show
        // whether it was set. With a default of 5, a Long set to 0 gives 0 and an unset one gives
        // 5. A set value thus costs two calls to the SDK.
        return hasRemoteConfig(key) ? Remote(kind, key, missing) : missing;
    }
};
