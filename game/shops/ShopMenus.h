// The tabs of the multi-tab shop, and the marks on the buttons that open them.
#pragma once

#include "engine/host/Log.h"
#include "game/shops/Component_Ui_BuildMenu.h"

class Component_Ui_ShopMenu {
public:
    static void RefreshShopCountButtonAndPips() { UNBUILT("the multi-tab shop"); }
};

class Component_Ui_TimedShopMenu {
public:
    static void RefreshCountButtonAndPips() {}
};

// For gems.
class Component_Ui_PremiumCurrencyMenu {
public:
    static void TriggerMenu(bool open) { UNBUILT("the shop for gems"); }
};

class Component_Ui_UberShop {
public:
    static void CloseShopClicked() {}
};
