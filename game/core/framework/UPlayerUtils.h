// Small marks and settings of the player that stay on this device: dialogs shown, islands entered, last choices. Keys
// and values aren't readable in the store.
#pragma once

#include <string>
#include <string_view>

class UPlayerUtils {
public:
    static int GetInt(std::string_view key, int defaultValue = 0);
    static float GetFloat(std::string_view key, float defaultValue = 0);
    static std::string GetString(std::string_view key, std::string_view defaultValue = "");
    static void Save(std::string_view key, int value);
    static void Save(std::string_view key, float value);
    static void Save(std::string_view key, std::string_view value);
    static void Save(std::string_view key, const char* value) { Save(key, std::string_view(value)); }
    static bool HasKey(std::string_view key);
    static void DeleteKey(std::string_view key);
};
