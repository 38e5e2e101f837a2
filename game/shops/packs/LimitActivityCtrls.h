// The icons on the HUD of the packs that are on sale for some hours.
#pragma once

#include <string>

#include "engine/host/Log.h"

class LimitActivityCtrls {
public:
    // A pack that has just been added to its list, see PurchaseShopUtils: its icon comes, and its page opens.
    static void OnShowGift(const std::string& shopId) { UNBUILT("packs for some hours on the HUD"); }
};
