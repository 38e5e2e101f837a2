/*
 * Starts the publisher's SDK and answers the game's questions about charges and parameters. Init
 * makes the scene objects that take the SDK's messages, then gives the SDK the receiver's name.
 * Parameters have two sources: the values set for this player, asked of the SDK at each call, and
 * serverDynamicData, which TakePackageList fills from a message. Until that message has come, the
 * getters know only the first source and the caller's default.
 */
#include "game/sdk/ketra/KetraSDK.h"

#include "engine/host/Screen.h"
#include "engine/resources/Resources.h"
#include "engine/text/Numbers.h"
#include "game/core/framework/UPlayerUtils.h"
#include "game/core/time/SyncTime.h"

// ---- the start ----

// What the SDK may ask of the game at any time.
class SDKGetterInf : public JavaObject {
public:
    // A method of another name, or a call before Init has set the receiver, gets an empty string
    // instead of JSON.
    JavaValue Call(std::string_view method, const std::vector<JavaValue>&) override {
        Ref<SDKCallbackInf> receiver = KetraSDK::Receiver();
        if (method != "GetActivityNeedDataJson" || !receiver) return std::string();
        SDKCallback& game = *receiver->callback;
        return JsonHelper::ToText({{"score", game.GetMaxScore()},
                                   {"dropCount", game.GetUserData()},
                                   {"level", game.GetGameLevel(true)},
                                   {"dayCharge", Payment::TodayPay()},
                                   {"totalPrice", Payment::TotalPay()}});
    }
};

// The text is stored and later compared whole, so with another format isFirstOpenDay would no
// longer match a day saved before.
static std::string Today() {
    Date today = TvDate::Now();
    return fmt::format("{}_{}_{}", today.Year(), today.Month(), today.Day());
}
static constexpr const char* firstDay = "first_open_day_";

void KetraSDK::Init(std::unique_ptr<SDKCallback> callback) {
    if (receiver) return;
    Log::Info("Init KetraSDK");
    if (UPlayerUtils::GetString(firstDay).empty()) UPlayerUtils::Save(firstDay, Today());
    SDKLinkUI::Instance();
    receiver = &SceneObject::Create("JavaCallback11").Add<SDKCallbackInf>();
    // The receiver's methods use callback without a check, so it must be set before the SDK learns
    // the object's name below. With none given, the base class stands in and only logs.
    receiver->callback = callback ? std::move(callback) : std::make_unique<SDKCallback>();
    KetraControl::getUserImpl().Send("initAPI", JavaValue(), Screen::Width() > Screen::Height(),
                                     std::make_shared<SDKGetterInf>(), receiver->Object().Name());
    QAdsAPI::InitSDK();
}

bool KetraSDK::isFirstOpenDay() { return UPlayerUtils::GetString(firstDay) == Today(); }

// The event keeps its news, so a refusal from before this call is handled at once.
void KetraSDK::checkObbStoragePermission(const std::string& testRes, const std::string& tips) {
    OnRefuseStoragePermissionEvent.Add(nullptr, [testRes, tips](const std::string&) {
        if (!Resources::Text(testRes)) showTipsDialog(tips);
    });
}

// ---- charges ----

std::optional<SkuDetails> KetraSDK::getChargeDetailImmediate(int cId, bool returnDefAfterAPIFail) {
    auto item = U3DPayConfig::GetPayItem(cId);
    if (!item) {
        Log::Error("getChargeDetailImmediate getPayItem {} fail", cId);
        return {};
    }
    if (Json map = JsonHelper::ParseToJson(GetChargeDetailImmediate(item->chargeName)); !map.is_null()) {
        SkuDetails details(map);
        details.mChargeIndex = cId;
        return details;
    }
    if (!returnDefAfterAPIFail) return {};
    SkuDetails details;
    details.mChargeIndex = cId;
    details.mChargeId = item->chargeName;
    details.mDescription = item->chargeDesc;
    details.isMonth = item->isMonth;
    details.mPrice = fmt::format("{:.7g}", item->chargeAmount);
    details.mPriceCurrencyCode = "USD";
    // Rounded, not cut: 4.99 as a float is slightly less, about 4989999.77 micros, and must become
    // 4990000.
    details.mPriceAmountMicros = std::llround(double(item->chargeAmount) * 1e6);
    return details;
}

// ---- parameters ----

void KetraSDK::TakePackageList(const std::string& data) {
    Json map = JsonHelper::ParseToJson(data);
    if (const Json* all = JsonExtension::optJson(map, "param"))
        for (const auto& [key, value] : all->items()) {
            // A later message replaces the keys it names and leaves the others as they were.
            serverDynamicData[key] = JsonHelper::PlainText(value);
            Log::Info("{}=> {}", key, serverDynamicData[key]);
        }
    // Raised after the map is filled, so listeners can already read the new values.
    OnGotPackageListDataEvent(data);
}

// A stored "2" gives true and "0" gives false; a text that is no number gives the default.
bool KetraSDK::GetServerParamB(std::string_view key, bool missing) {
    if (hasRemoteConfig(key)) return getRemoteBooleanParam(key, missing);
    auto stored = Numbers::ParseInt(GetServerParamS(key, ""));
    return stored ? *stored > 0 : missing;
}
int KetraSDK::GetServerParamI(std::string_view key, int missing) {
    if (hasRemoteConfig(key)) return int(getRemoteLongParam(key, missing));
    return Numbers::ParseInt(GetServerParamS(key, "")).value_or(missing);
}
float KetraSDK::GetServerParamF(std::string_view key, float missing) {
    if (hasRemoteConfig(key)) return float(getRemoteDoubleParam(key, missing));
    return Numbers::ParseFloat(GetServerParamS(key, "")).value_or(missing);
}
// A stored empty text is returned as it is, whereas an empty remote value counts as not set.
std::string KetraSDK::GetServerParamS(std::string_view key, std::string_view missing) {
    if (hasRemoteConfig(key)) return getRemoteStringParam(key, missing);
    auto stored = serverDynamicData.find(key);
    return std::string(stored == serverDynamicData.end() ? missing : std::string_view(stored->second));
}
