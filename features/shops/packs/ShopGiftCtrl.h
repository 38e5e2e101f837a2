// The pages of all packs that are on offer, to leaf through: those for some hours, and those for today.
#pragma once

#include <string>

#include "features/account/LogUtils.h"
#include "features/shops/purchases/PurchaseShopData.h"
#include "features/shops/purchases/PurchaseShopUtils.h"
#include "game/ui/panels/SlidingPanel.h"
#include "game/ui/panels/UIUtil.h"

class Carousel;
class DrawnObject;
class ShopGiftPanelBase;

class GiftPages : public SlidingPanel {
    DESCRIBED(GiftPages, SlidingPanel)
public:
    // Opens at that pack. `by`: the player asked for it, or the game shows it.
    void Open(const std::string& shopId, AuType by);
    void OnShow() override;
    void OnHide(bool openNext) override;

protected:
    void Created() override;
    void Fill() override;
    virtual PurchaseShopData::List Packs() const = 0;
    virtual PayUIType GetPayUIType() const = 0;
    virtual void PageMade(ShopGiftPanelBase& page, const PurchaseShopData& pack) {}
    virtual void OnBuySuccess(const PurchaseShopData& pack) { OnHide(true); }
    virtual void OnBuyFail(const PurchaseShopData& pack) {}

    int CurrentIndex() const;
    const PurchaseShopData* Current() const;  // none when there are no packs
    bool hasBought = false;

private:
    void TellScreen();

    Ref<Carousel> carousel;
    PurchaseShopData::List packs;
    std::string first;
    AuType auType = AuType::ByPlayer;
};

// Those for some hours on this island.
class ShopGiftCtrl : public GiftPages {
    DESCRIBED(ShopGiftCtrl, GiftPages)
public:
    static ShopGiftCtrl* Instance() { return UIUtil::Get<ShopGiftCtrl>("ShopGiftCtrl"); }
    Ref<DrawnObject> target;  // the balloon that brought the pack; it goes once that is bought

    void OnHide(bool openNext) override;

protected:
    PurchaseShopData::List Packs() const override;
    PayUIType GetPayUIType() const override;
    void PageMade(ShopGiftPanelBase& page, const PurchaseShopData& pack) override;
    void OnBuySuccess(const PurchaseShopData& pack) override;
    void OnBuyFail(const PurchaseShopData& pack) override;
    void Closed() override;

private:
    void DeclineEnergy();
    static void OnCloseTriggerGuide();
};

// Those for today.
class ResidentGiftCtrl : public GiftPages {
    DESCRIBED(ResidentGiftCtrl, GiftPages)
public:
    static ResidentGiftCtrl* Instance() { return UIUtil::Get<ResidentGiftCtrl>("ResidentGiftCtrl"); }

protected:
    PurchaseShopData::List Packs() const override;
    PayUIType GetPayUIType() const override;
};
