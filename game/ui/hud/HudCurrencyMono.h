// A side of the Hud: the bars of currencies and experience, and where gains fly to. A bar that the scene lacks is none.
#pragma once

#include "game/economy/CurrencyID.h"
#include "game/ui/hud/HudSide.h"

class Component_CurrencyBar;
class FlightTarget;
class LevelExp;
class RowLayout;

class HudCurrencyMono : public HudSide<HudCurrencyMono> {
public:
    Ref<Component_CurrencyBar> Bar_Premium, Bar_Coins, Bar_Stone, Bar_Winnower, Bar_Worker;
    Ref<Component_CurrencyBar> Bar_Energy, Bar_Energy_Extra, Bar_Energy_Activity;
    Ref<Component_CurrencyBar> Bar_LotteryTicket_Coin, Bar_LotteryTicket_Premium, Bar_LotteryTicket_Limit;
    Ref<LevelExp> main_LevelExp, ocean_LevelExp, hask_LevelExp;
    std::vector<Ref<RowLayout>> barRows;

    // What counts the currency on the island where the player is, and where its icons land.
    struct Place {
        Ref<FlightTarget> bar;
        Ref<SceneObject> end;
    };
    Place PlaceOf(CurrencyID currency) const;
    static Place PlaceOf(Component_CurrencyBar* bar);

protected:
    // The bars that this land has. Energy, workers and experience come with the first guides.
    void RefreshBars();
    // Their buttons to buy more, which guides unlock.
    void CurrencyCheckShow();
};
