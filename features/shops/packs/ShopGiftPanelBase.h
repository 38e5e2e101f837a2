// The page of one pack: what it holds, its price, and the time left. Its template tells how it looks: "GiftPage/NAME",
// by the pack's uiPrefabName.
#pragma once

#include "engine/scene/Event.h"
#include "engine/scene/SceneObject.h"
#include "features/shops/purchases/PurchaseShopData.h"

class CountdownLabel;
class Label;
class Rows;

class ShopGiftPanelBase : public Component {
    DESCRIBED(ShopGiftPanelBase, Component)
public:
    // None when there is no such page.
    static ShopGiftPanelBase* Make(const PurchaseShopData& pack, SceneObject& parent);
    // For a pack that is sold for some hours.
    void ShowTime(std::function<double()> secondsLeft);
    void OnClickBuy();
    Event<const PurchaseShopData&> OnBought, OnBuyFail;

private:
    void InitShowBase(const PurchaseShopData& pack);

    const PurchaseShopData* shopData = nullptr;
    Ref<Label> titleText, giftDesText, buyCostText;
    Ref<SceneObject> extraObject, timeParentObj, buyBtn;
    Ref<Label> extraLabel;
    Ref<CountdownLabel> timeLeftText;
    Ref<Rows> rewardItems;
};
