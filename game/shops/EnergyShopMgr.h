// What the energy shop of one land has sold and given today.
#pragma once

#include "engine/host/Log.h"
#include "game/shops/state/SaveData_Tutorial.h"
#include "game/travel/schedule/LandType.h"

class EnergyShopMgr {
public:
    // Of all lands, and some hints.
    static inline SaveData_Tutorial state;
    static void SaveTutorial();

    explicit EnergyShopMgr(LandType land) : land(land) {}
    // A new period begins with fresh free energy, luck and videos.
    void RefreshDailyEnergyTime() { UNBUILT("the energy shops"); }
    void CheckRefreshFirstBigEnergyBuyTime() {}

    const LandType land;
};
