/*
 * Gets the ad configuration, fills the pools of PushDataManager from it and keeps the daily counts
 * in DataHelper. LoadADConfig asks, TakeConfig picks the answer or a substitute, and ParseADConfig
 * reads it, then sorts the pools and starts the loaders. The counts matter already while reading,
 * since a unit that has reached its limit for today isn't taken into its pool.
 */
#include "game/sdk/ads/AdHelper.h"

#include "engine/host/Log.h"
#include "engine/io/Preferences.h"
#include "engine/text/Text.h"
#include "game/sdk/ads/DataHelper.h"
#include "game/sdk/ads/GHandler.h"
#include "game/sdk/ads/LoaderManager.h"
#include "game/sdk/ads/PlatGP.h"
#include "game/sdk/ads/QAdsAPI.h"

using namespace JsonExtension;

// ---- the configuration ----

void AdHelper::LoadADConfig() {
    constexpr int mostRequests = 3;
    // Counts requests, not failures, and nothing here sets it back: the fourth call only reports
    // and gives up.
    if (mAdReloadTimes >= mostRequests) {
        PlatGP::SendLTLog("AdConfig", AdType::Null, 0, "empty", "");
        return PlatGP::SendFirebaseLog("AdConfigFail", "");
    }
    ++mAdReloadTimes;
    PlatGP::GetAdConfig([](const std::string& text) { Instance()->TakeConfig(text); });
}

void AdHelper::TakeConfig(std::string text) {
    constexpr const char* cache = "ad_config_cache_pre";
    // Sources are tried in order: the new answer, which also replaces the cached one, then the
    // cache, then the default configuration.
    bool isFresh = !text.empty();
    if (isFresh)
        Preferences::SetText(cache, text);
    else
        text = Preferences::GetText(cache);
    if (text.empty() && !(text = PlatGP::GetDefaultAdConfig()).empty()) PlatGP::SendFirebaseLog("AdConfigCache", "");
    if (text.empty()) {
        // Only when all three sources are empty is there another request, 30 seconds later, and
        // LoadADConfig limits how often.
        constexpr int pause = 30'000;
        GHandler::WaitForMillSeconds(pause, [] { Instance()->LoadADConfig(); });
        return;
    }
    PlatGP::SendFirebaseLog("AdConfigSuccess", "");
    Json config = JsonHelper::ParseToJson(text);
    if (optInt(config, "status") != 1) return;
    // A cached text carries an old date, so only a new answer may set the clock. It must be set
    // before parsing, because the day in the counting keys comes from it.
    if (auto date = Date::Parse(optString(config, "dt")); date && isFresh) QAdsAPI::SetNow(*date);
    ParseADConfig(config);
}

// "network|app|key|unit|type|limit|eCPM". None when it can't be shown here; throws when the type is no number.
static std::unique_ptr<AdDetail> ReadUnit(const std::string& entry, AdType pool) {
    std::vector<std::string> fields = Text::Split(entry, "|");
    // Fields after the seventh are ignored.
    if (fields.size() < 7 || Text::Trim(fields[0]).empty()) {
        Log::Info("广告详情格式不正确: {}", entry);
        return nullptr;
    }
    auto trimmed = [&](size_t index) { return std::string(Text::Trim(fields[index])); };
    auto type = Numbers::ParseInt(fields[4]);
    // ParseADConfig catches this outside its loops, so the rest of the configuration is not read
    // and the loaders aren't started from there.
    if (!type) throw std::runtime_error(fields[4] + " is no type");
    auto unit = std::make_unique<AdDetail>();
    unit->mAdPlat = trimmed(0);
    unit->mAdAppID = trimmed(1);
    unit->mAdAppKey = trimmed(2);
    unit->mAdUnitID = trimmed(3);
    unit->mAdUnitType = AdType(*type);
    unit->mPoolType = pool;
    // An unreadable limit becomes 0, and as no count is below 0, ParseADConfig then leaves the
    // unit out.
    unit->mAdUnitLimit = Numbers::ParseInt(fields[5]).value_or(0);
    unit->mAdUnitECPM = Numbers::ParseFloat(fields[6]).value_or(0);
    if (unit->mAdUnitType != AdType::Null && PlatGP::HasAdType(unit->mAdPlat, unit->mAdUnitType)) return unit;
    Log::Info("没有实现的广告： [{}, {}]", unit->mAdPlat, ToText(unit->mAdUnitType));
    return nullptr;
}

// Of a pool: what the publisher calls it, and under which name it is kept.
static constexpr std::pair<const char*, const char*> howItLoads[]{
    {"retryTimes", "retryTimes_"}, {"batchSize", "batchSize_"}, {"cacheSize", "readyCacheSize_"}};

void AdHelper::ParseADConfig(const Json& config) {
    PushDataManager& data = *PushDataManager::Instance();
    try {
        if (const Json* covers = optArray(config, "coverParam"))
            for (const Json& each : *covers)
                if (auto site = Numbers::ParseInt(optString(each, "site")))
                    data.mConvertParams[*site] = {optInt(each, "rate"), optInt(each, "limit")};
        DataHelper::SetInt("resetDelay", optInt(config, "resetDelay", 5));
        const Json* pools = optArray(config, "data");
        // Without pools it ends here, but the cover parameters and the reset delay have already
        // been taken over.
        if (!pools || pools->empty()) return;
        for (const Json& each : *pools) {
            // A missing type becomes -1, which is Null, and the entry is skipped below.
            auto type = AdType(optInt(each, "pool_type", -1));
            const Json* details = optArray(each, "ad_detail");
            if (type == AdType::Null || !details) {
                Log::Info("广告类型下发错误[{}]", int(type));
                continue;
            }
            // Kept per pool type: for Video, which is 1, "batchSize" goes to "batchSize_1", or 3
            // if it isn't given.
            for (const auto& [key, setting] : howItLoads)
                DataHelper::SetInt(setting + std::to_string(int(type)), optInt(each, key, 3));
            std::vector<std::unique_ptr<AdDetail>> units;
            for (const Json& entry : *details)
                if (auto unit = ReadUnit(JsonHelper::PlainText(entry), type); unit && isPushItemHasPlayTimeToday(*unit))
                    units.push_back(std::move(unit));
            // Units are added to what the pool already holds, so two entries of one type join
            // their units, while the positions are those of the last.
            AdPool& pool = data.mAdMap[type];
            std::ranges::move(units, std::back_inserter(pool.units));
            pool.positions = Text::Trim(optString(each, "pos_control"));
        }
        // Sorting comes before the start, so the loaders begin with pools in their final order.
        data.sort();
        LoaderManager::startInit();
    } catch (const std::exception& error) {
        Log::Error("解析广告配置报错: {}", error.what());
        PlatGP::SendLTLog("AdConfig", AdType::Null, 0, std::string("e2:") + error.what(), "");
    }
}

// ---- what was played today ----

std::string AdHelper::GetDayKey() { return QAdsAPI::Now().ToText().substr(0, 10); }

// With the day in the key, a count begins at 0 each day without a reset, and DataHelper::Awake can
// recognise the old ones.
std::string AdHelper::GetUniqueKey(const AdDetail& unit) {
    return fmt::format("{}_pushitem_{}_{}_{}", GetDayKey(), ToText(unit.mAdUnitType), unit.mAdAppID, unit.mAdUnitID);
}
int AdHelper::GetPushItemAlreadyPlayTimesToday(const AdDetail& unit) { return DataHelper::GetInt(GetUniqueKey(unit), 0); }
void AdHelper::AddPushItemAlreadyPlayTimesToday(const AdDetail& unit) { DataHelper::Add(GetUniqueKey(unit)); }

// Position 4 on that day is "position_4_2024-03-07"; it is counted apart from the units.
static std::string PositionKey(int position) { return fmt::format("position_{}_{}", position, AdHelper::GetDayKey()); }
int AdHelper::GetAdPlayedTimesToDayAtPosition(int position) { return DataHelper::GetInt(PositionKey(position), 0); }
void AdHelper::AddAdPlayedTimesToDayAtPosition(int position) { DataHelper::Add(PositionKey(position)); }
