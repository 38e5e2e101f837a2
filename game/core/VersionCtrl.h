// Which build of the game this is.
#pragma once

#include <string>

class VersionCtrl {
public:
    static constexpr const char* Version = "1.1.0";
    // By which versions are compared: 65792 for "1.1.0", 0 for what is none.
    static int ToVersion(const std::string& text);

    static constexpr bool isGPPack = true;  // the store's build
    static constexpr bool isIOSPack = false;
    static constexpr bool ForeignPack = true;  // for players outside China
    static constexpr bool isCnPack = false;    // in Chinese only
};
