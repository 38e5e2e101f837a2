// Short notes that rise from the middle of the screen and go away by themselves.
#pragma once

#include <string_view>

#include "game/core/Singletons.h"

class TipsManager : public Component, public USingletonMono<TipsManager> {
    DESCRIBED(TipsManager, Component)
public:
    // These may be called anywhere; without a scene that shows notes nothing happens.
    static void ShowTip(std::string_view text);
    static void ShowTipKey(std::string_view term);
    static void ShowNotEnoughCoin() { ShowTipKey("Dialogs/NotEnough_Coins"); }
    static void ShowNotEnoughDiamond() { ShowTipKey("Dialogs/NotEnough_Diamonds"); }
    static void ShowCodeSuccess() { ShowTipKey("Dialogs/Redemption_1"); }
    static void ShowCodeFail() { ShowTipKey("Dialogs/Redemption_2"); }
};
