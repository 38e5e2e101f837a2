// Where shops will join once they are built. Who builds one takes its line from here.
#include "game/core/LoadSequence.h"
#include "game/core/Moments.h"

UNBUILT_LOADER(
    "shops",
    "ShopMenu_ItemDefinition, ShopCoinData, ShopIngredientData, ShopHouseData, ShopSpecialData, MergeItemPriceData");
UNBUILT_LOADER("timed shop", "TimedShopMenu_ItemDefinition.Init_LoadDefinitions");

UNBUILT_SHARE(SceneLeft, AnyTurn, "SceneChangeCleanup of the shops' menus");
