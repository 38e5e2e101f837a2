// What a pack holds, thing by thing: gems, coins, energy, the extra reward, objects. Its page shows all of them, its
// cell in the shop the first few. A gift box tells on a tap what it may hold.
#pragma once

#include "game/shops/purchases/PurchaseShopData.h"
#include "game/ui/widgets/ItemCell.h"
#include "game/ui/widgets/Rows.h"

class PackContents {
public:
    // In cells made of "PackCell".
    static void Show(Rows& cells, const PurchaseShopData& pack, int most = 99);
    static int Count(const PurchaseShopData& pack);
    // What was paid for has come already: it is only seen to fly to where it is counted.
    static void Fly(const Rows& cells, const PurchaseShopData& pack);
};
