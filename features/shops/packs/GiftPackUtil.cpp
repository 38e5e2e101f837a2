/*
 * Puts packs on the timed list and decides whether their page opens at once; spending coins
 * triggers one such suggestion, at most once a day.
 */
#include "features/shops/packs/GiftPackUtil.h"

#include "features/guides/GuideManager.h"
#include "features/shops/energy/EnergyShopMgr.h"
#include "features/shops/packs/LimitActivityCtrls.h"
#include "game/core/Deeds.h"
#include "game/core/time/SyncTime.h"
#include "game/ui/hud/Hud.h"

bool GiftPackUtil::Offer(const std::string& shopId, LandType land) {
    PurchaseShopUtils::TryAddShopData(shopId, land);
    return LimitActivityCtrls::OnShowGift(shopId);
}

bool GiftPackUtil::Suggest(const std::string& shopId) {
    // The pack is listed before the daily test, so its icon can still appear when the page stays
    // shut.
    PurchaseShopUtils::TryAddShopData(shopId);
    return !PurchaseShopUtils::HasShownToday() && LimitActivityCtrls::OnShowGift(shopId);
}

bool GiftPackUtil::TryAddCoinSupplyGift() {
    constexpr int guideID_1 = 31;
    int64_t today = TvDate::Now().Midnight().ToFileTime(), &last = EnergyShopMgr::state.lastGoldSupplyBagShowTime;
    if (last == today || !GuideManager::IsOpen(guideID_1) || !Hud::Instance() || !Hud::Instance()->isMainLand())
        return false;
    // Marked and saved before the suggestion, so the day counts as used even if no page opens. The
    // checks above don't use it up.
    last = today;
    EnergyShopMgr::SaveTutorial();
    return Suggest("Coins_Day_Boost");
}

static const bool offersCoins = Moments::Done.Join("coin pack", [](const Deed& deed) {
    if (deed.id == DeedID::SpendCoins) GiftPackUtil::TryAddCoinSupplyGift();
});
