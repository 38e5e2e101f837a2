// How much the player has of everything that is counted, and how much can be held.
#pragma once

#include "engine/host/Log.h"
#include "game/economy/CurrencyID.h"

class Currencies {
public:
    static void Init() { UNBUILT("the player's currencies"); }
    static void SetNewGameData() { UNBUILT("what a new player has"); }
    static void Credit(CurrencyID currency, int amount) { UNBUILT("the player's currencies"); }

    // From the global variables.
    static inline int k_energyCostInPremium = 0, k_energyEveryNSeconds = 0;
    static inline int k_lifeCostPerEachInPremium = 0, k_lifeCostToRefill = 0, k_lifeEveryNSeconds = 0;
    static inline int k_Booster_Initial_Value_Shovel = 0, k_Booster_Initial_Value_Bomb = 0,
                      k_Booster_Initial_Value_Swapper = 0;
    static inline int k_PremiumCostShovel = 0, k_PremiumCostBomb = 0, k_PremiumCostSwapper = 0;
    static inline int k_PremiumCostBundleShovel = 0, k_PremiumCostBundleBomb = 0, k_PremiumCostBundleSwapper = 0;
    static inline int k_ShovelBundleSize = 0, k_BombBundleSize = 0, k_SwapperBundleSize = 0;
};
