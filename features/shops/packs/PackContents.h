// What a pack holds, thing by thing: gems, coins, energy, the extra reward, objects. Its page shows all of them, its
// cell in the shop the first few. A gift box tells on a tap what it may hold.
#pragma once

#include "features/shops/purchases/PurchaseShopData.h"
#include "game/ui/widgets/ItemCell.h"
#include "game/ui/widgets/Rows.h"

class Component_CurrencyBar;

class PackContents {
public:
    // In cells made of "PackCell".
    static void Show(Rows& cells, const PurchaseShopData& pack, int most = 99);
    // What was paid for has come already: it is only seen to fly to the given bars, or else to the HUD's.
    static void Fly(const Rows& cells, const PurchaseShopData& pack, Component_CurrencyBar* gems = nullptr,
                    Component_CurrencyBar* coins = nullptr);
};
