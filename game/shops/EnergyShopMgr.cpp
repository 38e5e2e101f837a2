/*
 * Joins the turn of the day at start-up, so that a new day refreshes the energy shop of the
 * current land, if that land renews energy.
 */
#include "game/shops/EnergyShopMgr.h"

#include "game/core/Game.h"
#include "game/core/Moments.h"
#include "game/travel/schedule/Lands.h"
#include "game/ui/hud/Hud.h"

static const bool beginsDay = Moments::NewDay.Join(DayTurn::EnergyShops, "energy shop", [] {
    LandType land = Hud::Instance()->curLandType;
    if (!Land::Of(land).renewsEnergy) return;
    EnergyShopMgr& shop = Game::Instance()->EnergyShop(land);
    shop.RefreshDailyEnergyTime();
    shop.CheckRefreshFirstBigEnergyBuyTime();
});
