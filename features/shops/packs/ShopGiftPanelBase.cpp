/*
 * Builds the page of one pack from its template, fills in its texts, price and rewards, and
 * reports how a purchase went through OnBought and OnBuyFail. Make fills the page at once, and
 * that hides the time, so ShowTime has to be called afterwards by whoever knows when the offer
 * ends.
 */
#include "features/shops/packs/ShopGiftPanelBase.h"

#include "engine/resources/Templates.h"
#include "engine/ui/Label.h"
#include "features/shops/packs/PackContents.h"
#include "features/shops/purchases/PayUtils.h"
#include "features/shops/state/ShopSaveManager.h"
#include "game/devtools/CheatManager.h"
#include "game/ui/widgets/CountdownLabel.h"

DESCRIBE(ShopGiftPanelBase, titleText, giftDesText, buyCostText, extraObject, timeParentObj, buyBtn, extraLabel,
         timeLeftText, rewardItems, OnClickBuy)

ShopGiftPanelBase* ShopGiftPanelBase::Make(const PurchaseShopData& pack, SceneObject& parent) {
    std::string name = "GiftPage/" + pack.uiPrefabName;
    if (!Templates::Has(name)) return nullptr;
    auto* page = Templates::Make(name, &parent)->Get<ShopGiftPanelBase>();
    page->InitShowBase(pack);
    return page;
}

// An empty term hides `whole`. For the extra text that is extraObject rather than the label's own
// object, so what surrounds the text goes with it.
static void ShowTerm(Label& label, SceneObject& whole, const std::string& term) {
    whole.SetActive(!term.empty());
    if (!term.empty()) label.SetTerm(term);
}

void ShopGiftPanelBase::InitShowBase(const PurchaseShopData& pack) {
    // The page keeps the address, not a copy, so the pack must live as long as the page can be
    // clicked.
    shopData = &pack;
    ShowTerm(*titleText, titleText->Object(), pack.itemNameKey);
    ShowTerm(*giftDesText, giftDesText->Object(), pack.itemDesKey);
    ShowTerm(*extraLabel, *extraObject, pack.key_Sizzle);
    timeParentObj->SetActive(false);
    buyCostText->SetText(pack.Price());
    buyBtn->SetActive(!ShopSaveManager::HasPurchasedTimedBundleChest(pack.shopId));
    PackContents::Show(*rewardItems, pack);
}

void ShopGiftPanelBase::ShowTime(std::function<double()> secondsLeft) {
    // The time stays hidden then, as InitShowBase left it.
    if (CheatManager::isAuditPack) return;
    timeParentObj->SetActive(true);
    timeLeftText->Count(std::move(secondsLeft));
}

// The goods come by themselves; here they are only seen to.
void ShopGiftPanelBase::OnClickBuy() {
    PayUtils::TryMakePurchase(*shopData,
                              {this,
                               [this] {
                                   // The button goes first, so the pack can't be clicked a second
                                   // time. OnBought comes last because its listener may hide the
                                   // whole panel, while the rewards have to set off from this
                                   // page.
                                   buyBtn->SetActive(false);
                                   PackContents::Fly(*rewardItems, *shopData);
                                   OnBought(*shopData);
                               }},
                              {this, [this] { OnBuyFail(*shopData); }});
}
