// What the lotteries tell the rest of the game.
#pragma once

#include "engine/host/Log.h"
#include "game/economy/CurrencyID.h"

class LotteryUtil {
public:
    // Points to the lottery when its tickets have changed; whether it did.
    static bool CanShowLotteryUseTip(CurrencyID currency) {
        if (currency >= CurrencyID::LotteryTick_Premium) UNBUILT("the tip about lottery tickets");
        return false;
    }
};
