/*
 * Keeps a test's replacements for the energy rules as one JSON text under a single key. Nothing is
 * cached: each getter reads and parses the text again, so a new value holds from the next call.
 * Whatever is missing falls back to the caller's default.
 */
#include "game/economy/ChaliceTestManager.h"

#include "engine/host/Log.h"
#include "game/core/framework/KsConsts.h"
#include "game/core/framework/TvServices.h"
#include "game/save/storage/IPersistencyService.h"

static const char* const key = KsConsts::SETTINGS__KEY__CHALICE_DATA;

std::optional<ChaliceTestData> ChaliceTestManager::GetChaliceData() {
    IPersistencyService* stored = TvServices::GetDB();
    // Without a service the text stays empty, which counts as no data and logs no error.
    std::string text = stored ? stored->GetString(key, "") : "";
    if (text.empty()) return {};
    Json map = JsonHelper::ParseToJson(text);
    if (map.is_null()) {
        Log::Error("[CHALICE] Exception while deserialing chalice data: {}", text);
        return {};
    }
    // A value such as 3.5 or "5" is treated as missing, so the other settings still hold.
    auto number = [&](const char* name) {
        const Json* value = JsonExtension::optObject(map, name);
        return value && value->is_number_integer() ? std::optional(value->get<int>()) : std::nullopt;
    };
    ChaliceTestData data{
        number("chaliceCap"), number("startingChaliceCount"), number("chaliceRefreshDurationSeconds"), {}};
    if (const Json* costs = JsonExtension::optJson(map, "chaliceCostByLevelId"))
        for (const auto& [level, cost] : costs->items())
            if (cost.is_number_integer()) data.chaliceCostByLevelId[level] = cost.get<int>();
    return data;
}

void ChaliceTestManager::SetChaliceData(const Json& abDatumValue) {
    if (!abDatumValue.is_object()) return Log::Error("[CHALICE] Invalid chalice data received from ab test");
    TvServices::GetDB()->SetString(key, JsonHelper::ToText(abDatumValue), true);
}

int ChaliceTestManager::GetChaliceRefreshDurationInSeconds(int defaultDuration) {
    auto data = GetChaliceData();
    return data ? data->chaliceRefreshDurationSeconds.value_or(defaultDuration) : defaultDuration;
}
int ChaliceTestManager::GetChaliceCap(int defaultCap) {
    auto data = GetChaliceData();
    return data ? data->chaliceCap.value_or(defaultCap) : defaultCap;
}
int ChaliceTestManager::GetChaliceCostForLevel(const std::string& levelId, int defaultCost) {
    auto data = GetChaliceData();
    // The lookup comes first because operator[] would insert a missing level with a cost of 0 and
    // return that instead of the default.
    if (!data || !data->chaliceCostByLevelId.contains(levelId)) return defaultCost;
    return data->chaliceCostByLevelId[levelId];
}
