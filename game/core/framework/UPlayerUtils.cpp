/*
 * Keeps small values in the preferences as Base64 text, under names made from the key and an id of
 * this installation. Numbers go through the text form in both directions. The id is made on first
 * use and has to stay the same, because every lookup rebuilds the stored name from it.
 */
#include "game/core/framework/UPlayerUtils.h"

#include <random>

#include "engine/io/Base64.h"
#include "engine/io/Preferences.h"
#include "engine/text/Numbers.h"

// Chosen by chance on the first run, and stored under the name that always held it.
static std::string Installation() {
    std::string id = Preferences::GetText("imei");
    if (id.empty()) {
        std::random_device chance;
        // Four draws of eight hex digits make 32 characters.
        for (int i = 0; i < 4; ++i) id += fmt::format("{:08x}", chance());
        Preferences::SetText("imei", id);
    }
    return id;
}
// If "imei" were lost, a new id would give other names, and the earlier values would no longer be
// found.
static std::string StoredKey(std::string_view key) { return Base64::Encode(std::string(key) + Installation()); }

std::string UPlayerUtils::GetString(std::string_view key, std::string_view defaultValue) {
    std::string stored = StoredKey(key);
    if (!Preferences::Has(stored)) return std::string(defaultValue);
    // Text that can't be decoded counts as absent.
    return Base64::Decode(Preferences::GetText(stored)).value_or(std::string(defaultValue));
}
int UPlayerUtils::GetInt(std::string_view key, int defaultValue) {
    // The default is for a missing key only: with a default of 5, a stored "7" gives 7, but a
    // stored "abc" gives 0.
    return HasKey(key) ? Numbers::ParseInt(GetString(key)).value_or(0) : defaultValue;
}
float UPlayerUtils::GetFloat(std::string_view key, float defaultValue) {
    return HasKey(key) ? Numbers::ParseFloat(GetString(key)).value_or(0) : defaultValue;
}

void UPlayerUtils::Save(std::string_view key, std::string_view value) {
    Preferences::SetText(StoredKey(key), Base64::Encode(value));
}
void UPlayerUtils::Save(std::string_view key, int value) { Save(key, std::string_view(std::to_string(value))); }
void UPlayerUtils::Save(std::string_view key, float value) { Save(key, std::string_view(Numbers::ToText(value))); }

bool UPlayerUtils::HasKey(std::string_view key) { return Preferences::Has(StoredKey(key)); }
void UPlayerUtils::DeleteKey(std::string_view key) { Preferences::Delete(StoredKey(key)); }
