// The machine and the desktop around the game.
#pragma once

#include <string>
#include <vector>

class System {
public:
    // The player's language by its English name, such as "German", "ChineseSimplified" or "Unknown", and codes such as
    // "de" and "DE"; by the settings of the desktop session.
    static std::string Language();
    static std::string LanguageCode();
    static std::string CountryCode();

    // Shows a web page or starts a mail in the player's own programs.
    static void OpenUrl(const std::string& url);
    // Runs a program and waits until it ends; whether it is there and succeeded. Not for the main thread.
    static bool Run(std::vector<std::string> command);
    static inline bool opensUrls = true;  // without, as under the driver, both are only logged
};
