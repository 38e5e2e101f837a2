#include "game/sdk/ketra/KetraSDK.h"

#include "engine/text/Numbers.h"

// ---- parameters ----

bool KetraSDK::GetServerParamB(std::string_view key, bool missing) {
    if (hasRemoteParam(key)) return getRemoteBooleanParam(key, missing);
    auto stored = Numbers::ParseInt(GetServerParamS(key, ""));
    return stored ? *stored > 0 : missing;
}
int KetraSDK::GetServerParamI(std::string_view key, int missing) {
    if (hasRemoteParam(key)) return int(getRemoteLongParam(key, missing));
    return Numbers::ParseInt(GetServerParamS(key, "")).value_or(missing);
}
float KetraSDK::GetServerParamF(std::string_view key, float missing) {
    if (hasRemoteParam(key)) return float(getRemoteDoubleParam(key, missing));
    return Numbers::ParseFloat(GetServerParamS(key, "")).value_or(missing);
}
std::string KetraSDK::GetServerParamS(std::string_view key, std::string_view missing) {
    if (hasRemoteParam(key)) return getRemoteStringParam(key, missing);
    auto stored = serverDynamicData.find(key);
    return std::string(stored == serverDynamicData.end() ? missing : std::string_view(stored->second));
}
