// Small settings of this device, by key: whole numbers, fractions and texts. Each change is stored at once.
// A key holds one value of one kind; asked for another kind, it reads as missing.
#pragma once

#include <functional>
#include <string>
#include <string_view>

class Preferences {
public:
    static int GetInt(std::string_view key, int missing = 0);
    static float GetFloat(std::string_view key, float missing = 0);
    static std::string GetText(std::string_view key, std::string_view missing = "");

    static void SetInt(std::string_view key, int value);
    static void SetFloat(std::string_view key, float value);
    static void SetText(std::string_view key, std::string_view value);

    // What the function changes is stored in one step.
    static void Together(const std::function<void()>& change);
    // The last changes outlive a power failure, too, once this returns; it takes some milliseconds.
    static void Flush();

    static bool Has(std::string_view key);
    static void Delete(std::string_view key);
    static void DeleteAll();

    // Forgets what it holds in memory and reads it again on the next use: after the data folder changed.
    static void Reload();
};
