/*
 * Passes the game's requests to the platform's SDK by method name and turns its JSON answers into
 * typed values. Where an answer comes later, a StringCallback is created first and its name sent
 * along, so that the SDK can call it. If Send fails, the callback is run at once with an empty
 * text, so the caller still gets an answer. Plain questions go through Ask with a default.
 */
#include "game/sdk/QCommonAPI.h"

#include "engine/text/Numbers.h"
#include "engine/text/Text.h"
#include "game/sdk/ketra/KetraControl.h"
#include "game/text/Localization.h"

using namespace JsonExtension;

static SdkClass& Sdk() { return KetraControl::getUserImpl(); }

// ---- notices ----

std::optional<QGameNoticeItem> QGameNoticeItem::parse(const Json& map) {
    // A key that is present but null rejects the whole notice, while a missing one is accepted and
    // gets its default below.
    for (const char* key : {"title", "type", "image", "value", "id", "notice_type"})
        if (const Json* value = optObject(map, key); value && value->is_null()) return {};
    // Tests the plain text, so a number written as a string passes too.
    auto isNumber = [&](const char* key) {
        const Json* value = optObject(map, key);
        return !value || Numbers::ParseLong(JsonHelper::PlainText(*value));
    };
    if (!isNumber("type") || !isNumber("id") || !isNumber("notice_type")) return {};
    return QGameNoticeItem{.title = optString(map, "title"),
                           .type = optInt(map, "type", -1),
                           .imageUrl = optString(map, "image"),
                           .value = optString(map, "value"),
                           .id = optLong(map, "id", -1),
                           .isSystemNotice = optInt(map, "notice_type", 1),
                           .jsonData = map};
}

static std::vector<QGameNoticeItem> Notices(const std::string& answer) {
    std::vector<QGameNoticeItem> notices;
    Json map = JsonHelper::ParseToJson(answer);
    // The default depends on whether a status is there: an answer without one counts as 1, while
    // one that can't be read as a number becomes -1 and yields no notices.
    const Json* data = optInt(map, "status", optObject(map, "status") ? -1 : 1) == 1 ? optArray(map, "data") : nullptr;
    if (data)
        for (const Json& each : *data)
            if (each.is_object())
                if (auto notice = QGameNoticeItem::parse(each)) notices.push_back(std::move(*notice));
    return notices;
}

void QCommonAPI::getGameNotice(bool system,
                               Callback<const std::string&, const std::vector<QGameNoticeItem>&> callback) {
    // The caller gets the raw text beside the parsed notices, and can so tell an empty answer from
    // one without notices.
    StringCallback& answer = StringCallback::createCallback(
        "getGameNotice", [callback = std::move(callback)](const std::string& text) { callback(text, Notices(text)); });
    if (!Sdk().Send("getNotice", system ? "1" : "2", answer.Name(), StringCallback::METHOD)) answer.OnResult("");
}

// ---- the player's account ----

bool QCommonAPI::CheckHasAccountSuccessRecordLocal() { return Sdk().Ask("CheckHasAccountSuccessRecordLocal", false); }

void QCommonAPI::AccountCancellation(Callback<bool> callback) {
    StringCallback& answer = StringCallback::createCallback(
        "AccountCancellation", [callback = std::move(callback)](const std::string& text) {
            // Only a status of 1 counts as success.
            callback(optInt(JsonHelper::ParseToJson(text), "status") == 1);
        });
    if (!Sdk().Send("AccountLogout", answer.Name(), StringCallback::METHOD)) answer.OnResult("");
}

const GameInfo& QCommonAPI::GetGameInfo() {
    // The SDK is asked at the first call only; whatever it answered then stays until the program
    // ends.
    static const GameInfo info = [] {
        Json map = JsonHelper::ParseToJson(Sdk().Ask("getGameInfo", std::string()));
        return GameInfo{optInt(map, "appId"), optString(map, "channel_id"), optInt(map, "version"),
                        optString(map, "device")};
    }();
    return info;
}

std::string QSDKInterfaceUtils::DecimalToArbitrarySystem(int64_t number, int radix) {
    std::string digits;
    if (radix < 2 || radix > 36) return digits;
    // Takes the lowest digit first and puts each new one in front: 255 with radix 16 gives "FF".
    // Zero and negative numbers give an empty text, which ConvertToDisplayUID checks for.
    for (; number > 0; number /= radix)
        digits.insert(digits.begin(), "0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ"[number % radix]);
    return digits;
}

std::string QCommonAPI::ConvertToDisplayUID(const std::string& uid) {
    if (uid.empty()) return "-*-";
    if (uid.size() <= 2) return uid;
    auto ending = Numbers::ParseInt(std::string_view(uid).substr(uid.size() - 2));
    auto number = Numbers::ParseLong(uid);
    if (!ending || !number) return uid;
    // The last two digits choose the radix, and the letter in front tells it, from A for 16 to U
    // for 36. For "100020" the radix is 20, the letter E and the digits CA10, so the result is
    // "ECA10". An ending of 05 is raised to 16.
    int radix = std::clamp(*ending, 16, 36);
    std::string digits = QSDKInterfaceUtils::DecimalToArbitrarySystem(*number, radix);
    if (digits.empty()) return uid;
    // The replacement covers the leading letter too: radix 30 gives O, which is shown as #.
    return Text::Replace(char(radix + 49) + digits, "O", "#");  // it would be read as a zero
}

// ---- pages ----

void QCommonAPI::JumpStoreCommentPage() { Sdk().Send("showGoogleReviewPage"); }
void QCommonAPI::JumpStoreAppPage() { Sdk().Send("jumpToGP"); }
// The language code goes along as an argument. Send's result is dropped, so the caller doesn't
// learn whether the page opened.
void UserJumpAPI::jumpUserServerPage() { Sdk().Send("openUserServerPage", Localization::Code()); }
void UserJumpAPI::jumpUserprivacyPage() { Sdk().Send("openPrivacyPage", Localization::Code()); }
