// For which of the makers' channels this build is made, and how the game ends there.
#pragma once

#include <string>
#include <string_view>

#include "engine/scene/Event.h"

enum class UGameChannel { None = 0, Qihoo = 1, Baidu = 4, PPS = 13, AnZhi = 15, Momo = 16, LeTV = 17 };

class USDKManager {
public:
    // By the build's symbol, in any case; unknown ones stand for none.
    static void Initialize(std::string_view scriptDefineSymbol);
    static inline UGameChannel curChannel = UGameChannel::None;
    static std::string GetChannelSymbol(UGameChannel channel);  // empty for none

    static void ExitGame();
    // `ended` is called when the SDK says that the game ends.
    static void ExitGameWithCallback(Callback<> ended);
    static void OnExitGame() { exitListener(); }

private:
    static inline Callback<> exitListener;
};
