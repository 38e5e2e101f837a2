// Which rows of its tables the coin shop offers now. Each fills its lists in ShopSaveManager::state, and brings them up
// to date with the player's progress.
#pragma once

#include "engine/host/Log.h"
#include "game/travel/schedule/LandType.h"

class ShopIngreditentsUtils {
public:
    static void CheckIngreditentShopDatas() { UNBUILT("ingredients in the coin shop"); }
};

class ShopHouseUtils {
public:
    static void CheckHouseShopDatas() { UNBUILT("goods for buildings in the coin shop"); }
};

class ShopSpecialUtils {
public:
    // Of all lands for None.
    static void CheckSpecialShopDatas(LandType land) { UNBUILT("the special goods of the coin shop"); }
    static bool HaveMainLandRed() { return false; }  // a gift waits at home
};
