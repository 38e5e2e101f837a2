// A side of the Hud: the bars of currencies and experience, and where gains fly to.
#pragma once

#include "engine/scene/SceneObject.h"

class Component_CurrencyBar;
class LevelExp;

class HudCurrencyMono {
public:
    Ref<Component_CurrencyBar> Bar_Premium, Bar_Coins, Bar_Winnower, Bar_Worker;
    Ref<Component_CurrencyBar> Bar_Energy, Bar_Energy_Extra, Bar_Energy_Activity;
    Ref<LevelExp> main_LevelExp, ocean_LevelExp, hask_LevelExp;
    Ref<SceneObject> preminumFlyTraget, coinFlyTraget, winnowerFlyTraget, workerFlyTraget, energyFlyTraget,
        mainLevelExpFlyTraget;
};
