// The machine and the desktop around the game.
#pragma once

#include <string>

class System {
public:
    // The player's language by its English name, such as "German", "ChineseSimplified" or "Unknown", and codes such as
    // "de" and "DE"; by the settings of the desktop session.
    static std::string Language();
    static std::string LanguageCode();
    static std::string CountryCode();

    // Shows a web page or starts a mail in the player's own programs.
    static void OpenUrl(const std::string& url);
    static inline bool opensUrls = true;  // without, as under the driver, they are only logged
    // Whether any way out of this machine is up.
    static bool IsNetworkReachable();
};
