// Which rows of its tables the coin shop offers now. Each fills its lists in ShopSaveManager::state, and brings them up
// to date with the player's progress: the refresh calls them every six hours, the shop whenever it shows a list.
#pragma once

#include <vector>

#include "features/shops/coin/ShopGoods.h"
#include "features/shops/state/SaveData_Shop.h"
#include "game/lands/LandType.h"

// What the player's food orders need.
class ShopIngreditentsUtils {
public:
    static void CheckIngreditentShopDatas();
};

// Gift boxes for houses, and materials for those being built and for the last that was finished.
class ShopHouseUtils {
public:
    static constexpr int totalGiftCount = 14;  // of a new stock
    static void CheckHouseShopDatas();
    // Up to three, drawn from the first so many houses.
    static std::vector<const ShopGoods*> RandomGiftBoxData(int buildIndex);
};

// Each island has special goods of its own: at home pieces of the next character and what is always of use, on the
// ocean island fish that the player doesn't have.
class ShopSpecialUtils {
public:
    static void CheckSpecialShopDatas(LandType land);  // of all for None
    // Islands of one sort share a list in the save.
    static bool IsOfferedOn(LandType land, const SaveData_ShopLimitedItem& offer);
    // While the water drops run their goods lie among those at home.
    static void CheckWaterDropData();
    static void RemoveWaterDropData();

    // A gift waits: here, or on that island.
    static bool HaveFreeGift();
    static bool HaveMainLandRed();
    static bool HaveOceanLandRed();
    static bool HaveActivitylandRed(LandType land);
};
