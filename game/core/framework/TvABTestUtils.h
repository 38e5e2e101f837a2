// Settings that tests once assigned to players: stored for good, and read by the game from the context of settings.
#pragma once

#include <string>
#include <string_view>

// The egg bank as a test may set it.
struct TvEggBankVariant {
    bool isEnabled = false;
    struct Pricing {
        bool isFlat = false;
        int value = 0;
    } pricing;
};

class TvABTestUtils {
public:
    // Each setting, or its default, into the context.
    static void ReadPersistedABTestConfigToContext();

    // What the deployment decides for all players, in place of what is stored.
    static void TakeFromDeployment();

    // In both places.
    static void SetData(const std::string& key, bool value);
    static void SetData(const std::string& key, int value);
    static void SetData(const std::string& key, float value);
    static void SetData(const std::string& key, const TvEggBankVariant& value);
    static void DeleteData(const std::string& key);

    // The name under which the value is stored: older versions used others.
    static std::string ValidateKey(const std::string& key);
    static std::string GetLegacySettingsKeyForABTestKey(const std::string& key);
};
