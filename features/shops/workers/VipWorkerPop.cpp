/*
 * Offers one more worker, as a free day or as a subscription. Offer, joined to PriceTag::Missing,
 * and the "+" button both end in Open, which chooses the template by
 * SubscribeUtil::isTriggerFreeVipWorker. Fill reads that flag again to choose the button and the
 * text, and Disabled clears it, so it has to be set before Open and lasts for one showing.
 */
#include "features/shops/workers/VipWorkerPop.h"

#include "features/boosts/BuffManager.h"
#include "features/guides/GuideManager.h"
#include "features/shops/energy/EnergyShopMgr.h"
#include "features/shops/purchases/PaidGoods.h"
#include "features/shops/purchases/PurchaseShopData.h"
#include "features/shops/workers/SubscribeUtil.h"
#include "game/economy/Currencies.h"
#include "game/sdk/QCommonAPI.h"
#include "game/ui/dialogs/TipsManager.h"
#include "game/ui/motion/BouncingArrow.h"
#include "game/ui/widgets/PriceTag.h"

DESCRIBE(VipWorkerPop, shopId, tip, tipText, costLabel, freeTryBtn, buyBtn, OnBuy, OnFreeTry, OnClickUserAgreement,
         OnClickUserPrivacy)
DESCRIBE(VipWorkerButton, OnClick)

// ---- who opens it ----

void VipWorkerPop::Open(AuType origin) {
    auType = origin;
    PopupManager::Show(SubscribeUtil::isTriggerFreeVipWorker ? "VipWorkerBuyPop" : "SubscribeWorkerBuyPop",
                       PopupAdditionMode::STACK);
}

void VipWorkerPop::Offer() {
    if (Currencies::IsVipWorkerEffective() || !PaidGoods::CanGive(SubscribeUtil::shopId))
        return TipsManager::ShowTipKey("Dialogs/NoWorker");
    // Offer sets the flag anew, while a click on the "+" leaves it as it is.
    SubscribeUtil::isTriggerFreeVipWorker = !EnergyShopMgr::state.isFreeVipWorkerExperienced;
    Open(AuType::ByGame);
}
static const bool joined = PriceTag::Missing.Join("one more worker", [](CurrencyID currency) {
    if (currency == CurrencyID::Worker) VipWorkerPop::Offer();
});

void VipWorkerButton::OnClick() {
    if (GuideManager::AllowsClick(Object()) && !Currencies::IsVipWorkerEffective())
        VipWorkerPop::Open(AuType::ByPlayer);
}

// ---- the dialog ----

void VipWorkerPop::Fill() {
    // A template without freeTryBtn falls back to the purchase, even if the flag is set.
    bool isFree = freeTryBtn && SubscribeUtil::isTriggerFreeVipWorker;
    if (freeTryBtn) freeTryBtn->SetActive(isFree);
    buyBtn->SetActive(!isFree);
    tipText->SetTerm(isFree ? "Dialogs/Automatic_subscription_1" : tip);
    if (isFree) BouncingArrow::Enable(HelpArrowTypeID::Tutorial_Try_VipWorker);
    if (const PurchaseShopData* pack = PurchaseShopData::GetDataByShopID(shopId)) costLabel->SetText(pack->Price());
}

void VipWorkerPop::OnBuy() {
    const PurchaseShopData* pack = PurchaseShopData::GetDataByShopID(shopId);
    // This boost is one of the two that a subscription brings. While it runs, a tap buys nothing
    // and the dialog stays open.
    if (!pack || BuffManager::Instance()->HasCurBuff(Enums::BuffType::AddMainMaxEnergyCount)) return;
    haveClickBuy = true;
    PayUtils::SendLogType(PayUIType::MoreWorkers, auType);
    PayUtils::TryMakePurchase(*pack, {this, [this] { Close(); }}, {this, [this] { Close(); }});
}

void VipWorkerPop::OnFreeTry() {
    // TryFree clears the flag itself, so Disabled finds nothing left to do afterwards.
    SubscribeUtil::TryFree();
    Close();
}

void VipWorkerPop::OnClickClose() {
    // Once OnBuy has run, it has sent the MoreWorkers entry already, so closing sends neither a
    // second one nor NotBought.
    if (!haveClickBuy) {
        PayUtils::SendLogType(PayUIType::MoreWorkers, auType);
        PayUtils::SendLogType(LogPayResult::NotBought);
    }
    Close();
}

// The free day is offered once, whether or not it is taken.
void VipWorkerPop::Disabled() {
    if (!std::exchange(SubscribeUtil::isTriggerFreeVipWorker, false)) return;
    EnergyShopMgr::state.isFreeVipWorkerExperienced = true;
    EnergyShopMgr::SaveTutorial();
}

void VipWorkerPop::OnClickUserAgreement() { UserJumpAPI::jumpUserServerPage(); }
void VipWorkerPop::OnClickUserPrivacy() { UserJumpAPI::jumpUserprivacyPage(); }
