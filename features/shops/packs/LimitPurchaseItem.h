// A pack for some hours in a cell of the purchase shop. See the template of that name.
#pragma once

#include "features/shops/purchases/PurchaseShopUtils.h"
#include "game/ui/widgets/Rows.h"

class Component_CurrencyBar;

class LimitPurchaseItem {
public:
    // `changed`: it was bought, or its time is over. Gains fly to the bars.
    static void InitInfo(Parts cell, const PurchaseShopUtils::Offer& offer, Component_CurrencyBar* gems,
                         Component_CurrencyBar* coins, Callback<> changed);
};
