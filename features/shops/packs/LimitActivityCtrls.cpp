/*
 * Keeps the HUD column of timed pack icons in step with the offers of PurchaseShopUtils. Refresh
 * is the one place that adds and removes icons; it runs when the purchase data changes, when a
 * level is entered and each second, which also keeps the countdowns moving. OnShowGift refreshes
 * first and then opens the page of a pack that is on offer.
 */
#include "features/shops/packs/LimitActivityCtrls.h"

#include "engine/resources/Templates.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Sprite.h"
#include "features/guides/GuideManager.h"
#include "features/shops/packs/ShopGiftCtrl.h"
#include "features/shops/purchases/PurchaseShopData.h"
#include "game/core/ExtensionUtils.h"
#include "game/core/Moments.h"
#include "game/devtools/CheatManager.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/hud/HudButton.h"

DESCRIBE(LimitActivityItem, shopKey, OnClickBtn)

void LimitActivityItem::InitInfo(const PurchaseShopUtils::Offer& offer) {
    shopKey = offer.pack->shopId;
    Object().Find("Icon")->Get<Sprite>()->picture = offer.pack->iconPrefab;
    Object().Get<HudButton>()->ShowBadge(ExtensionUtils::ParseTimerByUnit(offer.SecondsLeft(), true));
}
void LimitActivityItem::OnClickBtn() {
    if (GuideManager::AllowsClick(Object())) ShopGiftCtrl::Instance()->Open(shopKey, AuType::ByPlayer);
}

std::vector<PurchaseShopUtils::Offer> LimitActivityCtrls::Shown() {
    LandType land = Hud::Instance()->curLandType;
    if (land == LandType::MainLand && (!GuideManager::IsOpen(31) || CheatManager::isAuditPack)) return {};
    return PurchaseShopUtils::Offers(land);
}

void LimitActivityCtrls::Refresh() {
    SceneObject* column = Hud::Instance() ? Hud::Instance()->Object().Find("Right/Buttons") : nullptr;
    // Shown reads the HUD without a test, so this return has to come before it.
    if (!column) return;
    std::vector<PurchaseShopUtils::Offer> offers = Shown();
    bool hasChanged = false;
    // Icons and offers are matched by shop id. With icons A and B and offers B and C, A is
    // destroyed, B gets its new time, and C is made below.
    for (LimitActivityItem* icon : column->GetAllInChildren<LimitActivityItem>(SceneObject::WithInactive)) {
        auto offer = std::find_if(offers.begin(), offers.end(),
                                  [&](const auto& each) { return each.pack->shopId == icon->shopKey; });
        if (offer != offers.end()) {
            icon->InitInfo(*offer);
            // What has an icon is taken off the list, so the offers that remain are the new ones.
            offers.erase(offer);
        } else {
            icon->Object().Destroy();
            hasChanged = true;
        }
    }
    for (const auto& offer : offers) {
        SceneObject& icon = *Templates::Make("LimitActivityItem", column);
        icon.Get<LimitActivityItem>()->InitInfo(offer);
        Tweens::PunchScale(icon, {0.3f, 0.3f, 0}, 0.7f);
        hasChanged = true;
    }
    // Mere changes of the time end here and spare the column a new layout every second.
    if (!hasChanged) return;
    column->Get<HudButtons>()->Refresh();
    column->Get<RowLayout>()->RepositionLater();
}

bool LimitActivityCtrls::OnShowGift(const std::string& shopId) {
    Refresh();
    auto offers = PurchaseShopUtils::Offers(Hud::Instance()->curLandType);
    bool isThere =
        std::any_of(offers.begin(), offers.end(), [&](const auto& each) { return each.pack->shopId == shopId; });
    if (isThere) {
        // This is the mark that GiftPackUtil::Suggest tests, so later suggestions today open no
        // page.
        PurchaseShopUtils::SetShownToday();
        ShopGiftCtrl::Instance()->Open(shopId, AuType::ByGame);
    } else
        Log::Info("没有获取到限时{}礼包", shopId);
    return isThere;
}

static const bool joined[]{
    (PurchaseShopUtils::OnPurchaseDataChange.Add(LimitActivityCtrls::Refresh), true),
    Moments::LevelEntered.Join(LevelTurn::ResidentGifts, "timed packs", [](Level&) { LimitActivityCtrls::Refresh(); }),
    Moments::EachSecond.Join(SecondTurn::TimedPacks, "timed packs' icons", LimitActivityCtrls::Refresh),
};
