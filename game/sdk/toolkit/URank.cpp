/*
 * Keeps the player's best score and distance, of the day and ever, in the saved values of
 * UPlayerUtils, and asks the SDK for the ranking and the matches. Read has to run before
 * highestScore and highestDistance mean anything, as it loads them and clears them when the day
 * has changed. From then on SaveBest keeps these fields and the saved values in step. What the SDK
 * answers arrives later, through callbacks.
 */
#include "game/sdk/toolkit/URank.h"

#include "engine/text/Date.h"
#include "game/core/framework/UPlayerUtils.h"
#include "game/sdk/ketra/KetraSDK.h"
#include "game/sdk/toolkit/ULanguage.h"
#include "game/sdk/toolkit/USDKUtils.h"
#include "game/ui/dialogs/TipsManager.h"

using namespace JsonExtension;

// Keys of the saved values: a changed name would lose what players have stored. The two ending in
// "_keep" are left alone when Read begins a new day.
static constexpr const char *day = "highestScoreDay", *score = "highestScore", *distance = "highestDistance",
                            *scoreEver = "highestScore_keep", *distanceEver = "highestDistance_keep";

void URank::Read() {
    // The default of -1 matches no day, so a first run takes this branch too and starts with
    // zeros.
    if (int today = Date::Now().Day(); UPlayerUtils::GetInt(day, -1) != today) {
        UPlayerUtils::Save(day, today);
        UPlayerUtils::Save(score, 0);
        UPlayerUtils::Save(distance, 0);
    }
    highestScore = UPlayerUtils::GetInt(score);
    highestDistance = UPlayerUtils::GetInt(distance);
}

// Judges the two records separately. With 100 as the best ever and 40 as today's, a value of 70
// replaces today's alone and 120 replaces both; either returns true. An equal or lower value than
// today's returns false.
static bool SaveBest(int value, int& ofToday, const char* key, const char* everKey) {
    if (UPlayerUtils::GetFloat(everKey) < float(value)) UPlayerUtils::Save(everKey, float(value));
    if (value <= UPlayerUtils::GetInt(key)) return false;
    UPlayerUtils::Save(day, Date::Now().Day());
    // The assignment inside the call updates the field together with the saved value.
    UPlayerUtils::Save(key, ofToday = value);
    return true;
}
bool URank::SaveScore(int value) { return SaveBest(value, highestScore, score, scoreEver); }
bool URank::SaveDistance(int value) { return SaveBest(value, highestDistance, distance, distanceEver); }
float URank::MaxScore() { return UPlayerUtils::GetFloat(scoreEver); }
float URank::MaxDistance() { return UPlayerUtils::GetFloat(distanceEver); }

void URank::HandlePlayerScoreOnGameOver(int value) {
    if (highestScore <= value) SaveScore(value);
}

// ---- the ranking ----

std::string URank::GetTimeFormatStr(int seconds) {
    constexpr int minute = 60, hour = 60 * minute, day = 24 * hour;
    if (seconds < minute) return "";
    // Each remainder drops the larger unit: 93784 seconds give 1 day, 2 hours and 3 minutes, and
    // the last 4 seconds are left out.
    return fmt::format("{}天{}时{}分", seconds / day, seconds % day / hour, seconds % hour / minute);
}

void URank::GetGameRank(Callback<const URankData&> callback) {
    if (!USDKUtils::UCommon::IsHaveInternet()) return TipsManager::ShowTip(ULanguageInf::getNetErrorTip());
    KetraSDK::getRankData([callback = std::move(callback)](const std::string& text) {
        Json map = JsonHelper::ParseToJson(text);
        const Json* data = optString(map, "status") == "1" ? optJson(map, "data") : nullptr;
        if (!data) return;
        URankData ranking{.overTime = GetTimeFormatStr(optInt(*data, "time")),
                          .userCount = optString(*data, "count"),
                          .imageUrl = optString(*data, "images")};
        // Without "myrank", mSelf keeps the defaults of URankUser: "--" as the name, "0" as the
        // score and rank 0.
        if (const Json* mine = optJson(*data, "myrank"))
            ranking.mSelf = {"我", "", optString(*mine, "score"), optInt(*mine, "rank"), true};
        else
            HandlePlayerScoreOnGameOver(highestScore);
        if (const Json* users = optArray(*data, "rank"))
            for (const Json& each : *users)
                ranking.rankUsers.push_back({optString(each, "nickname"), optString(each, "uid"),
                                             optString(each, "score"), optInt(each, "rank")});
        // The ranking lives only as long as this call, so a receiver that needs it later has to
        // copy it.
        callback(ranking);
    });
}

// ---- matches ----

template <class... Args>
static void Ask(const char* method, Callback<const std::string&> callback, const Args&... args) {
    static SdkClass arena("com.vantic.sdks.account.ArenaManager");
    // The name of the callback goes out as the last argument, after those of the method, so that
    // the answer can find its way back.
    StringCallback& answer = StringCallback::createCallback(method, std::move(callback));
    // A call that could not be sent is answered at once with an empty text; otherwise the caller
    // would wait forever.
    if (!arena.Send(method, args..., answer.Name())) answer.OnResult("");
}
void ArenaAPI::getArenaList(Callback<const std::string&> callback) { Ask("getArenaList", std::move(callback)); }
void ArenaAPI::getArenarRival(Callback<const std::string&> callback) { Ask("getArenarRival", std::move(callback)); }
void ArenaAPI::submitArenaResult(const std::string& rivalUid, const std::string& isWin, const std::string& myScore,
                                 const std::string& rivalScore, Callback<const std::string&> callback) {
    Ask("submitArenaResult", std::move(callback), rivalUid, isWin, myScore, rivalScore);
}
