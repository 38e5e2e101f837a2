// Where shops will join once they are built. Who builds one takes its line from here.
#include "game/core/LoadSequence.h"
#include "game/core/Moments.h"
#include "game/progression/Deeds.h"

UNBUILT_LOADER(
    "shops",
    "ShopMenu_ItemDefinition, ShopCoinData, ShopIngredientData, ShopHouseData, ShopSpecialData, MergeItemPriceData");
UNBUILT_LOADER("timed shop", "TimedShopMenu_ItemDefinition.Init_LoadDefinitions");

UNBUILT_SHARE(LevelEntered, LevelTurn::ResidentGifts, "ResidentShopUtils.CheckRefresh and its gifts on the HUD");
UNBUILT_SHARE(SceneLeft, AnyTurn, "SceneChangeCleanup of the shops' menus");
UNBUILT_SHARE(NewDay, DayTurn::ResidentGifts, "ResidentShopUtils.CheckRefresh");

static const bool offersCoins = Moments::Done.Join("coin pack", [](const Deed& deed) {
    if (deed.id == DeedID::SpendCoins) UNBUILT("GiftPackUtil.TryAddCoinSupplyGift");
});
