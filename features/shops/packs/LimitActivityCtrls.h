// The icons on the HUD of the packs that are on sale for some hours on this island. Each shows the time left, and opens
// the pack's page. They stand in the column of round buttons at the right.
#pragma once

#include <string>

#include "engine/scene/Component.h"
#include "features/shops/purchases/PurchaseShopUtils.h"

class LimitActivityCtrls {
public:
    // A pack that has just been added to its list, see PurchaseShopUtils: its icon comes, and its page opens. False
    // when it can't be bought.
    static bool OnShowGift(const std::string& shopId);
    // The icons follow the list.
    static void Refresh();
    // What has an icon here: at home only once guide 31 is done.
    static std::vector<PurchaseShopUtils::Offer> Shown();
};

class LimitActivityItem : public Component {
    DESCRIBED(LimitActivityItem, Component)
public:
    void InitInfo(const PurchaseShopUtils::Offer& offer);
    void OnClickBtn();

    std::string shopKey;
};
