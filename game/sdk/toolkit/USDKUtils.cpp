#include "game/sdk/toolkit/USDKUtils.h"

#include "engine/host/Log.h"

int USDKUtils::UServerData::GetServerParamI(std::string_view, int missing) {
    UNBUILT("server parameters");
    return missing;
}
std::string USDKUtils::UServerData::GetServerParamS(std::string_view, std::string_view missing) {
    UNBUILT("server parameters");
    return std::string(missing);
}
