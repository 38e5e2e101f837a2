/*
 * Starts the SDK when the linker's component is created and turns its answers into game state,
 * tips and events. Package data sets switches and the start time; rewards are checked and then
 * handed to the listeners of OnGotServerRewardData. Codes take another path, as their answer goes
 * back to the one who asked.
 */
#include "game/sdk/toolkit/USabrel.h"

#include "engine/text/Numbers.h"
#include "game/core/framework/UPlayerUtils.h"
#include "game/sdk/ketra/KetraSDK.h"
#include "game/sdk/toolkit/UInnerDataManager.h"
#include "game/sdk/toolkit/ULanguage.h"
#include "game/sdk/toolkit/URank.h"
#include "game/sdk/toolkit/USDKManager.h"
#include "game/sdk/toolkit/USDKUtils.h"
#include "game/ui/dialogs/TipsManager.h"

DESCRIBE(USDKLinker, scriptDefineSymbol)

void USDKLinker::Created() {
    USabrel::initSDK();
    USDKManager::Initialize(scriptDefineSymbol);
}

class KetraSDKCallbackImpl : public SDKCallback {
    void OnGotServerData(const std::string& data, const std::vector<GRewardItem>&) override {
        // The raw text is what counts: giveUserReward parses it itself, and the list of items is
        // not used.
        USabrel::giveUserReward(data);
    }
    void ShowTips(const std::string& tip) override { TipsManager::ShowTip(tip); }
    std::string GetUserData() override { return UInnerDataManager::PakcageData(); }
    // What the SDK gets as the maximum is the best distance of the day, not the score.
    int GetMaxScore() override { return URank::highestDistance; }
};

void USabrel::initSDK() {
    // A receiver means that the SDK runs already, so a second linker changes nothing here.
    if (KetraSDK::Receiver()) return;
    // The local clock comes first, as a stand-by. Set after Init, it could overwrite the time that
    // the package data brought.
    startTime = Date::Now();
    KetraSDK::OnGotPackageListDataEvent.Remove(&USabrel::onGotPackageListData);
    // Joined before Init, so that data arriving while the SDK starts is not missed.
    KetraSDK::OnGotPackageListDataEvent.Add(&USabrel::onGotPackageListData);
    KetraSDK::Init(std::make_unique<KetraSDKCallbackImpl>());
    USDKUtils::UServerData::isNeedCurrencyConfirm = true;
    URank::Read();
}

void USabrel::onGotPackageListData(const std::string& data) {
    using namespace JsonExtension;
    Json map = JsonHelper::ParseToJson(data);
    const Json* all = optInt(map, "status") >= 1 ? optJson(map, "param") : nullptr;
    if (all) {
        // A key that is absent leaves the setting as it was. With "isShowCostConfirm" at 1 and
        // "showConfigDialog" at 0, no confirmation is asked for.
        for (const char* key : {"isShowCostConfirm", "showConfigDialog"})  // the second one wins
            if (optObject(*all, key)) USDKUtils::UServerData::isNeedCurrencyConfirm = optInt(*all, key) > 0;
        if (optObject(*all, "appLog")) UPlayerUtils::Save("appLog", optInt(*all, "appLog", -1));
        if (optObject(*all, "channelIcon")) USDKUtils::UServerData::isOpenChannelIcon = optInt(*all, "channelIcon") > 0;
        if (auto told = Date::Parse(optString(*all, "datetimes"))) startTime = *told;
    }
    // Raised after a failed answer too, so listeners may find the settings unchanged.
    OnGotPackageListData();
}

// ---- what the player gets ----

void USabrel::GetCDKeyData(const std::string& code, Callback<bool, const std::string&> callback) {
    if (!USDKUtils::UCommon::IsHaveInternet()) {
        TipsManager::ShowTip(ULanguageInf::getNetErrorTip());
        return callback(false, "网络异常");
    }
    KetraSDK::getCDKey(code,
                       [callback = std::move(callback)](const std::string& data, const std::vector<GRewardItem>&) {
                           // An empty answer shows the tip and still goes on to the callback, so
                           // the caller always learns how it ended.
                           if (data.empty()) TipsManager::ShowTip(ULanguageInf::getNetErrorTip());
                           callback(JsonExtension::optString(JsonHelper::ParseToJson(data), "status") == "1", data);
                       });
}

void USabrel::giveUserReward(const std::string& data) {
    Json map = JsonHelper::ParseToJson(data);
    // An empty answer and a status of "0" are shown to the player as a network error; text that
    // parses to null is only logged. Neither reaches the listeners.
    if (data.empty() || JsonExtension::optString(map, "status") == "0")
        return TipsManager::ShowTip(ULanguageInf::getNetErrorTip());
    if (map.is_null()) return Log::Error("Json解析为空? {}", data);
    OnGotServerRewardData(data);
}
