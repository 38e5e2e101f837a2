/*
 * Moves test settings between the persistent store and the context of settings. A table pairs each
 * setting's present name with its older stored name and a default whose type decides how it is
 * read. Reading looks under whichever name the store has, but files the value in the context under
 * the present name, so callers of the context need just that one. Writing and deleting touch the
 * store and the context together. The database service and the context have to exist before any of
 * this runs, and the deployment's choice has to come after the stored values are read, or they
 * would replace it in the context.
 */
#include "game/core/framework/TvABTestUtils.h"

#include "engine/resources/Settings.h"
#include "engine/text/Numbers.h"
#include "game/core/DebugTool.h"
#include "game/core/framework/Context.h"
#include "game/core/framework/KsConsts.h"
#include "game/core/framework/TvServices.h"
#include "game/economy/ChaliceTestManager.h"
#include "game/save/storage/IPersistencyService.h"

using K = KsConsts;

namespace {

// The default tells the kind of value. What has none is put only when it is stored.
struct Setting {
    // The present name: used in the context, and in the store for whatever SetData writes.
    const char* key;
    // Where the store may still hold the value. It equals `key` for a setting that was never
    // renamed.
    const char* legacyKey;
    std::variant<std::monostate, bool, int, float> missing;
};
// The literal picks the variant's type, and with it the getter: 1.0f is read by GetFloat, while a
// plain 1 would be read by GetInt and reach the context as an int. An entry with {} is passed over
// by the loop that reads defaults, but its older name still serves ValidateKey and DeleteData.
const Setting settings[] = {
    {K::AB_TEST_KEY__STARTER_PACK_ENABLED, K::SETTINGS__KEY__STARTER_PACK_ENABLED, false},
    {K::AB_TEST_KEY__PREMIUM_LAND_ENABLED, K::SETTINGS__KEY__PREMIUM_LAND_ENABLED, false},
    {K::AB_TEST_KEY__LOCAL_NOTIF_ENABLED, K::SETTINGS__KEY__LOCAL_NOTIF_ENABLED, false},
    {K::AB_TEST_KEY__REWARDED_VIDEO_ENABLED, K::SETTINGS__KEY__REWARDED_VIDEO_ENABLED, false},
    {K::AB_TEST_KEY__ALARM_BONUSES_ENABLED, K::SETTINGS__KEY__ALARM_BONUSES_ENABLED, false},
    {K::AB_TEST_KEY__RETENTION_CHESTS_ENABLED, K::SETTINGS__KEY__RETENTION_CHESTS_ENABLED, false},
    {K::AB_TEST_KEY__QUEST_ENABLED, K::SETTINGS__KEY__QUEST_ENABLED, false},
    {K::AB_TEST_KEY__TIMED_BUNDLES_ENABLED, K::SETTINGS__KEY__TIMED_BUNDLES_ENABLED, {}},
    {K::AB_TEST_KEY__REMOTE_TIMED_BUNDLES_ENABLED, K::AB_TEST_KEY__REMOTE_TIMED_BUNDLES_ENABLED, false},
    {K::AB_TEST_KEY__PREMIUM_TIMED_BUNDLE_CHESTS_STATE, K::SETTINGS__KEY__PREMIUM_TIMED_BUNDLE_CHESTS_STATE, 1},
    {K::AB_TEST_KEY__CHALLENGE_LEVELS_ENABLED, K::SETTINGS__KEY__CHALLENGE_LEVELS_ENABLED, false},
    {K::AB_TEST_KEY__CHALLENGE_LEVELS_OPTIONAL, K::AB_TEST_KEY__CHALLENGE_LEVELS_OPTIONAL, false},
    {K::AB_TEST_KEY__PREMIUM_LAND_2_STATE, K::SETTINGS__KEY__PREMIUM_LAND_2_STATE, 0},
    {K::AB_TEST_KEY__PREMIUM_SHOP_2_STATE, K::SETTINGS__KEY__PREMIUM_SHOP_2_STATE, 0},
    {K::AB_TEST_KEY__CHALLENGE_VERSION_2, K::SETTINGS__KEY__CHALLENGE_LEVEL_2_VARIANT, 0},
    {K::AB_TEST_KEY__LOCKED_CHEST_MERGE_VARIANT, K::SETTINGS__KEY__LOCKED_CHEST_MERGE_VARIANT, 0},
    {K::AB_TEST_KEY__PURPLE_STAR_DROP_RATE, K::SETTINGS__KEY__PURPLE_STAR_DROP_RATE, 0},
    {K::AB_TEST_KEY__LOCKED_CHEST_APPEARANCE, K::SETTINGS__KEY___LOCKED_CHEST_APPEARANCE, 1.0f},
    {K::AB_TEST_KEY__LOCKED_CHEST_FREQUENCY, K::SETTINGS__KEY___LOCKED_CHEST_FREQUENCY, 1.0f},
    {K::AB_TEST_KEY__LOCKED_CHEST_TIER, K::SETTINGS__KEY___LOCKED_CHEST_TIER, 2.0f},
    {K::AB_TEST_KEY__MIREN_REFRESH_TIME, K::SETTINGS__KEY___MIREN_REFRESH_TIME, 24},
    {K::AB_TEST_KEY__EGG_BANK, K::SETTINGS__KEY___EGG_BANK_DATA, {}},
    {K::AB_TEST_KEY__TOBBEL_ENABLED, K::SETTINGS__KEY__TOBBEL_ENABLED, false},
    {K::AB_TEST_KEY__DRAGON_SLEEP_MANUAL_CONTROL_ENABLED, K::SETTINGS__KEY__MANUAL_WAKE_SLEEP_ENABLED, false},
    {K::AB_TEST_KEY__DOWNLOAD_ASSET_BUNDLES, K::SETTINGS__KEY__DOWNLOAD_ASSET_BUNDLES, false},
    {K::AB_TEST_KEY__CHALICE_DATA, K::SETTINGS__KEY__CHALICE_DATA, {}},
    {K::AB_TEST_KEY__INITIAL_GEM_AMOUNT, K::SETTINGS__KEY__INITIAL_GEM_AMOUNT, {}}};

// std::any keeps the exact type it is given, so a value has to arrive here as the type its readers
// expect.
void PutIntoContext(const std::string& key, std::any value) {
    Context::GetInstance()->PutData(K::SETTINGS__CONTEXT_KEY, key, std::move(value), true);
}

TvEggBankVariant ReadEggBank(const std::string& text) {
    TvEggBankVariant variant;
    // Nothing stored gives the variant's own defaults: off, not flat, value 0.
    if (text.empty()) return variant;
    Json data = JsonHelper::ParseToJson(text);
    if (data.is_null()) DebugTool::LogError("exception {}", "the egg bank's setting is no JSON");
    // The comparison is with the JSON value true, so a text such as "true" doesn't switch it on.
    if (const Json* enabled = JsonExtension::optObject(data, "isEnabled")) variant.isEnabled = *enabled == true;
    if (const Json* pricing = JsonExtension::optJson(data, "pricing")) {
        // A missing "isFlat" becomes a JSON null here, which isn't equal to true and so reads as
        // false.
        variant.pricing.isFlat = pricing->value("isFlat", Json()) == true;
        variant.pricing.value = JsonExtension::optInt(*pricing, "value");
    }
    return variant;
}

}  // namespace

void TvABTestUtils::ReadPersistedABTestConfigToContext() {
    IPersistencyService& stored = *TvServices::GetDB();
    for (const Setting& setting : settings) {
        // The name found here serves the lookup alone; the value is put under setting.key.
        std::string key = ValidateKey(setting.key);
        // The variant holds one alternative, so at most one of these three branches runs. With
        // PREMIUM_TIMED_BUNDLE_CHESTS_STATE the int 1 selects GetInt, and 1 is also the result
        // when neither name is stored.
        if (auto* flag = std::get_if<bool>(&setting.missing)) PutIntoContext(setting.key, stored.GetBool(key, *flag));
        if (auto* number = std::get_if<int>(&setting.missing)) PutIntoContext(setting.key, stored.GetInt(key, *number));
        if (auto* share = std::get_if<float>(&setting.missing))
            PutIntoContext(setting.key, stored.GetFloat(key, *share));
    }
    // The egg bank is put even when nothing is stored, as a switched-off variant.
    PutIntoContext(K::AB_TEST_KEY__EGG_BANK, ReadEggBank(stored.GetString(ValidateKey(K::AB_TEST_KEY__EGG_BANK), "")));
    // The key is tested first, under either name, and the entry stays out of the context when no
    // data comes back.
    if (stored.HasKey(ValidateKey(K::AB_TEST_KEY__CHALICE_DATA)))
        if (auto chalice = ChaliceTestManager::GetChaliceData()) PutIntoContext(K::AB_TEST_KEY__CHALICE_DATA, *chalice);
    // -1 marks an absent amount, so a stored 0 still reaches the context as a real choice of no
    // gems.
    if (int gems = stored.GetInt(ValidateKey(K::AB_TEST_KEY__INITIAL_GEM_AMOUNT), -1); gems != -1)
        PutIntoContext(K::AB_TEST_KEY__INITIAL_GEM_AMOUNT, gems);
}

void TvABTestUtils::TakeFromDeployment() {
    auto get = [](const char* name) { return Settings::Get(K::AB_TEST_KEY__EGG_BANK, name, ""); };
    // An empty "isEnabled" means that the deployment has no opinion, and the stored variant stays
    // in force.
    if (get("isEnabled").empty()) return;
    // SetData also writes to the store, so the choice outlives this run. With "true", an empty
    // "isFlat" and "500" the variant is on, not flat, value 500; a value that is no number becomes
    // 0.
    SetData(K::AB_TEST_KEY__EGG_BANK,
            TvEggBankVariant{get("isEnabled") == "true",
                             {get("isFlat") == "true", int(Numbers::ParseLong(get("value")).value_or(0))}});
}

// The store gets the present name, which ValidateKey prefers from then on; a value under the older
// name is left there but no longer read.
void TvABTestUtils::SetData(const std::string& key, bool value) {
    TvServices::GetDB()->SetBool(key, value, true);
    PutIntoContext(key, value);
}
void TvABTestUtils::SetData(const std::string& key, int value) {
    TvServices::GetDB()->SetInt(key, value, true);
    PutIntoContext(key, value);
}
void TvABTestUtils::SetData(const std::string& key, float value) {
    TvServices::GetDB()->SetFloat(key, value, true);
    PutIntoContext(key, value);
}
void TvABTestUtils::SetData(const std::string& key, const TvEggBankVariant& value) {
    // ReadEggBank looks for these same member names, so the two have to change together. The
    // context receives the struct and not this text, as it does after reading.
    Json data{{"isEnabled", value.isEnabled},
              {"pricing", {{"isFlat", value.pricing.isFlat}, {"value", value.pricing.value}}}};
    TvServices::GetDB()->SetString(key, JsonHelper::ToText(data), true);
    PutIntoContext(key, value);
}

void TvABTestUtils::DeleteData(const std::string& key) {
    TvServices::GetDB()->Remove(key);
    // Without this, ValidateKey would fall back to the older name and an earlier value would
    // return at the next reading.
    TvServices::GetDB()->Remove(GetLegacySettingsKeyForABTestKey(key));
    Context::GetInstance()->RemoveData(K::SETTINGS__CONTEXT_KEY, key);
}

std::string TvABTestUtils::ValidateKey(const std::string& key) {
    // The present name wins when both are stored. When neither is, the older one is returned, and
    // the getter then yields its default.
    return TvServices::GetDB()->HasKey(key) ? key : GetLegacySettingsKeyForABTestKey(key);
}

std::string TvABTestUtils::GetLegacySettingsKeyForABTestKey(const std::string& key) {
    // std::string's == compares the characters, not the pointers.
    for (const Setting& setting : settings)
        if (setting.key == key) return setting.legacyKey;
    // A key outside the table is its own older name, so ValidateKey returns it unchanged whether
    // or not it is stored.
    return key;
}
