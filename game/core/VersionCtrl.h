// Which build of the game this is.
#pragma once

class VersionCtrl {
public:
    static constexpr const char* Version = "1.1.0";
    static constexpr bool isGPPack = true;  // the store's build
    static constexpr bool isIOSPack = false;
    static constexpr bool ForeignPack = true;  // for players outside China
    static constexpr bool isCnPack = false;    // in Chinese only
};
