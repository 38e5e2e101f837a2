/*
 * Passes the game's requests on to KetraSDK, USabrel and ULogManager, so that callers depend on
 * these small structs instead of the SDK itself. Apart from the channel id, nothing is remembered
 * here: each request goes through anew.
 */
#include "game/sdk/toolkit/USDKUtils.h"

#include "game/sdk/ketra/KetraSDK.h"
#include "game/sdk/toolkit/ULogManager.h"
#include "game/sdk/toolkit/USabrel.h"

namespace USDKUtils {

bool UServerData::GetServerParamB(std::string_view key, bool missing) {
    return KetraSDK::GetServerParamB(key, missing);
}
int UServerData::GetServerParamI(std::string_view key, int missing) { return KetraSDK::GetServerParamI(key, missing); }
float UServerData::GetServerParamF(std::string_view key, float missing) {
    return KetraSDK::GetServerParamF(key, missing);
}
std::string UServerData::GetServerParamS(std::string_view key, std::string_view missing) {
    return KetraSDK::GetServerParamS(key, missing);
}

void UCommon::GetCDKeyDataWithDealResultByGame(const std::string& code, Callback<bool, const std::string&> callback) {
    USabrel::GetCDKeyData(code, std::move(callback));
}

const std::string& UChannelID::Current() {
    // Asked for once, at the first use, and kept for the rest of the run. Checks such as IsOppo
    // compare with this copy, so a first call that comes too early would fix whatever the SDK says
    // at that moment.
    static const std::string channel = KetraSDK::getChannelId();
    return channel;
}

void ULogSender::SendPageLog(bool isPage, const std::string& from, const std::string& to, const std::string& mark) {
    ULogManager::SendPageLog(isPage, from, to, mark);
}

std::string UUser::UID() { return KetraSDK::getUid(); }

}  // namespace USDKUtils
