/*
 * Keeps a JSON object in memory and writes it whole to its file whenever a value changes. Numbers
 * are held as text, which optInt reads back.
 */
#include "game/sdk/ads/DataHelper.h"

#include "engine/host/Log.h"
#include "engine/io/Files.h"
#include "engine/io/Preferences.h"
#include "game/sdk/ads/AdHelper.h"

static constexpr const char* lastDay = "ads__last_day";

static Files::Path ConfigPath() { return Files::DataFolder() / "configs" / "__sdk_ads.conf"; }

void DataHelper::Awake() {
    std::string day = Preferences::GetText(lastDay), today = AdHelper::GetDayKey();
    Json stored = JsonHelper::ParseToJson(Files::Exists(ConfigPath()) ? Files::Read(ConfigPath()).value_or("") : "");
    // Keys that contain the last day are dropped once the day has changed: after "2024-03-06",
    // "position_4_2024-03-06" goes and "resetDelay" stays.
    for (const auto& [key, value] : stored.items())
        if (day.empty() || day == today || key.find(day) == key.npos) configMap[key] = JsonHelper::PlainText(value);
    if (day != today) Preferences::SetText(lastDay, today);
}

int DataHelper::GetInt(std::string_view key, int missing) {
    return JsonExtension::optInt(Instance()->configMap, key, missing);
}

void DataHelper::SetInt(std::string_view key, int value) {
    Json& stored = Instance()->configMap[std::string(key)];
    std::string text = std::to_string(value);
    // An unchanged value costs no write.
    if (stored == text) return;
    stored = text;
    Instance()->save();
}

void DataHelper::save() const { Files::Write(ConfigPath(), JsonHelper::ToText(configMap), Files::Quickly); }
