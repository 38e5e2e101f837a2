/*
 * Carries out the calls of User that wait for an answer or take several steps. Mostly a
 * StringCallback object is made, its name goes to the SDK, and the answer runs the lambda it
 * holds. If Send fails, the code gives that object an empty answer itself, so the caller still
 * hears. The rank calls keep their callbacks in SDKLinkUI instead.
 */
#include "game/sdk/ketra/User.h"

#include "engine/text/Numbers.h"
#include "game/sdk/ketra/Receivers.h"

void User::updateUserInfo(const std::string& nickname, const std::string& phone,
                          Callback<bool, const std::string&> callback) {
    // This request names only a method and no object, so the answering component is put on
    // SDKLinkUI's own object.
    StringCallback& answer = SDKLinkUI::Instance().Object().Add<StringCallback>();
    answer.callback = [callback](const std::string& data) {
        // Here an empty answer means success; otherwise the JSON must have status 1.
        if (data.empty()) return callback(true, data);
        if (Json map = JsonHelper::ParseToJson(data); !map.is_null())
            callback(JsonExtension::optInt(map, "status", -1) == 1, data);
    };
    if (Sdk().Send("updateUserInfo", phone, nickname, StringCallback::METHOD)) return;
    // Nothing will answer this component now, and its object outlives the scenes, so it is
    // removed. Failure is told directly, since an empty answer would count as success.
    answer.Destroy();
    callback(false, "");
}

// The same five values that the SDK can ask for through SDKGetterInf, here sent by the game one at
// a time.
void User::SetParamJson(int score, int chargeToday, int chargeTotal, int levelMax, const std::string& items) {
    Sdk().Send("setPlayerScore", score);
    Sdk().Send("setPlayerDayCharge", chargeToday);
    Sdk().Send("setPlayerTotalPrice", chargeTotal);
    Sdk().Send("setPlayerLevel", levelMax);
    Sdk().Send("setPlayerDropCount", items);
}

void User::getMailList(Callback<const std::string&> callback) {
    StringCallback& answer = StringCallback::createCallback("getMailList", std::move(callback));
    if (!Sdk().Send("getAllMailListT", answer.Name())) answer.OnResult("");
}

void User::delMails(const std::string& ids, Callback<bool, const std::string&> callback) {
    StringCallback& answer =
        StringCallback::createCallback("delMails", [callback = std::move(callback)](const std::string& data) {
            callback(JsonExtension::optInt(JsonHelper::ParseToJson(data), "status") == 1, data);
        });
    if (!Sdk().Send("delMails", ids, answer.Name(), StringCallback::METHOD)) answer.OnResult("");
}

// If the request can't be sent, the callback gets an empty text and no items.
void User::getCDKey(const std::string& code, Callback<const std::string&, const std::vector<GRewardItem>&> callback) {
    StringCallback& answer = StringCallback::createCallback(
        "SDK_CDKEY_RESULT_",
        [callback = std::move(callback)](const std::string& data) { callback(data, GRewardItem::ParseAnswer(data)); });
    if (!Sdk().Send("getCDKeyWithCallback", code, answer.Name())) answer.OnResult("");
}

// ---- ranks, friends and sharing ----

void User::uploadRankScore(int score, Callback<const std::string&> callback) {
    // Set before the request, because the answer comes through this field. There is only one, so a
    // second request before the answer replaces the first one's callback. It is copied, not moved,
    // as the next line may still need it.
    SDKLinkUI::Instance().uploadRankCB = callback;
    if (!Sdk().Send("uploadRankScoreT", score, "OnUploadRankScoreResultReceiver")) callback("");
}

void User::getRankData(Callback<const std::string&> callback) {
    SDKLinkUI::Instance().getRanksDataCB = callback;
    if (!Sdk().Send("getRanksDataT", "OnGetRankDataResultReceiver")) callback("");
}

void User::sendGameRequest(const std::string& message, Callback<int> callback) {
    StringCallback& answer = StringCallback::createCallback(
        "App_Request_Facebook",
        [callback = std::move(callback)](const std::string& data) { callback(Numbers::ParseInt(data).value_or(-1)); });
    if (!Sdk().Send("sendGameRequest", answer.Name(), message)) answer.OnResult("");
}

void User::ShareFacebook(Callback<bool> callback, const std::string& imagePath) {
    StringCallback& answer = StringCallback::createCallback(
        "Share_Facebook",
        [callback = std::move(callback)](const std::string& data) { callback(Numbers::ParseInt(data) == 1); });
    // Only an answer of 1 counts as shared, so the empty one given here reports false.
    if (!Sdk().Send("shareFBWithCallback", answer.Name(), false, imagePath)) answer.OnResult("");
}

void User::sendFBEvent(const std::string& name, const std::map<std::string, std::string>& values) {
    // Without values an empty text goes out, not an empty JSON object.
    Sdk().Send("sendFBEvent", name, values.empty() ? "" : JsonHelper::ToText(Json(values)));
}
