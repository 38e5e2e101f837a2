// What a player is offered who runs out of energy: at home a first gift, then cards and packs, at last the shop.
#include "features/shops/energy/ModalEnergyShopPanel.h"
#include "features/shops/packs/GiftPackUtil.h"
#include "features/shops/packs/PushBall.h"
#include "features/shops/purchases/PurchaseShopUtils.h"
#include "game/core/time/SyncTime.h"
#include "game/devtools/CheatManager.h"
#include "game/lands/Lands.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/hud/InLevel_UIEventHandler.h"
#include "game/ui/motion/BouncingArrow.h"
#include "game/ui/widgets/PriceTag.h"

// The big pack, unless he has declined it today.
static bool OfferAtHome() {
    SaveData_Tutorial& state = EnergyShopMgr::state;
    // The step is set before the offer is made, so the small pack comes up once, whether or not it
    // is bought.
    if (!std::exchange(state.EnergyStep_3, true)) {
        constexpr const char* pack = "Mini Quick Energy Pack";
        GiftPackUtil::Offer(pack);
        GameDrawnPushManager::PushGiftBallon(pack, {});
        return false;  // the shop comes when its page has closed
    }
    // Midnight is stored, so the first shortage of a new day forgets yesterday's answer and
    // switches energyShowMark between 0 and 1.
    if (TvDate::SecondsTo(state.lastShopRefreshTime) < -24 * 3600) {
        state.lastShopRefreshTime = TvDate::Now().Midnight().ToFileTime();
        state.energyShopBuyResult = 0;
        state.energyShowMark = 1 - state.energyShowMark;
    }
    // When the pack was declined or cannot be offered, the result is false and the caller opens
    // the shop.
    return state.energyShopBuyResult != 1 && GiftPackUtil::Offer("Big Energy Pack");
}

static bool OfferAway(LandType land) {
    const char* pack = Land::Of(land).energyPack;
    // An empty name means that the land has no pack.
    return *pack && !PurchaseShopUtils::HaveCurShopItem(pack, land) && GiftPackUtil::Offer(pack, land);
}

static const bool offers = PriceTag::Missing.Join("energy", [](CurrencyID currency) {
    InLevel_UIEventHandler* screen = InLevel_UIEventHandler::Instance();
    if (currency != CurrencyID::Energy || !screen) return;
    const LandType land = Hud::Instance()->curLandType;
    const SaveData_Tutorial& state = EnergyShopMgr::state;
    if (land == LandType::MainLand && !state.EnergyStep_1) {
        // ModalEnergyShopPanel::Fill() reads this flag to show the gift alone, and closing the
        // panel clears it.
        dynamic_cast<ModalEnergyShopPanel&>(*screen->EnergyShopPanel()).shouldShowTutorial = true;
        // The arrow then points the player to the energy button.
        BouncingArrow::Enable(HelpArrowTypeID::EnergyBtn);
    } else if (land != LandType::MainLand ? !OfferAway(land)
                                          : !state.EnergyStep_2 || CheatManager::isAuditPack || !OfferAtHome()) {
        screen->OnShowEnergyShopPanel();
    }
});
