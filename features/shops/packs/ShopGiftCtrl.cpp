/*
 * Shows packs as pages of a carousel and tells the payment log which screen the player sees and
 * whether it was left without buying. GiftPages does the common work: it makes a page for each
 * pack that Packs() lists, keeps the packs in the order of their pages, and passes a page's result
 * on to OnBuySuccess or OnBuyFail. ShopGiftCtrl lists the offers that run for some hours and leads
 * on to guides when it closes; ResidentGiftCtrl lists the daily ones and is opened from a HUD
 * button. hasBought links the steps: it is cleared on showing, set by a purchase and read on
 * hiding.
 */
#include "features/shops/packs/ShopGiftCtrl.h"

#include "features/guides/GuideManager.h"
#include "features/shops/energy/EnergyShopMgr.h"
#include "features/shops/packs/GiftPackUtil.h"
#include "features/shops/packs/ResidentShopUtils.h"
#include "features/shops/packs/ShopGiftPanelBase.h"
#include "features/shops/purchases/PayUtils.h"
#include "features/shops/purchases/PurchaseShopUtils.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/objects/DrawnObject.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/hud/HudButton.h"
#include "game/ui/motion/BouncingArrow.h"
#include "game/ui/widgets/Carousel.h"

DESCRIBE(GiftPages)
DESCRIBE(ShopGiftCtrl)
DESCRIBE(ResidentGiftCtrl)

// ---- the pages ----

void GiftPages::Created() {
    SlidingPanel::Created();
    carousel = Object().GetInChildren<Carousel>(SceneObject::WithInactive);
    // The screen type can change with the page, so leafing reports again.
    carousel->OnLeafed.Add(this, [this](int) { TellScreen(); });
}

// While the panel is on show a second call changes nothing, so `first` and `auType` keep belonging
// to what the player sees.
void GiftPages::Open(const std::string& shopId, AuType by) {
    if (isOnShow) return;
    first = shopId;
    auType = by;
    UIUtil::OpenView(this);
}

void GiftPages::OnShow() {
    // Left over from an earlier showing, a true value would keep OnHide from logging that nothing
    // was bought.
    hasBought = false;
    SlidingPanel::OnShow();
    TellScreen();
    // Its time may have run out while it waited for its turn.
    if (carousel->Count() == 0) OnHide(true);
}

// `packs` and `pages` grow in step, so the carousel's index is also the index into `packs`. A pack
// without a page is left out of both: of three packs whose second has no template, index 1 is the
// third pack.
void GiftPages::Fill() {
    packs.clear();
    std::vector<Ref<SceneObject>> pages;
    int opened = 0;
    for (const PurchaseShopData* pack : Packs()) {
        ShopGiftPanelBase* page = ShopGiftPanelBase::Make(*pack, carousel->Object());
        if (!page) {
            Log::Error("获取商城信息失败: {}", pack->uiPrefabName);
            continue;
        }
        // hasBought is set before OnBuySuccess, because that hides the panel and OnHide asks for
        // it.
        page->OnBought.Add(this, [this](const PurchaseShopData& bought) {
            hasBought = true;
            OnBuySuccess(bought);
        });
        page->OnBuyFail.Add(this, &GiftPages::OnBuyFail);
        PageMade(*page, *pack);
        // Taken before the push, the size is the index this page is about to get. If the wanted
        // pack isn't among them, the carousel opens at 0.
        if (pack->shopId == first) opened = int(packs.size());
        packs.push_back(pack);
        pages.push_back(page->Object());
    }
    carousel->Show(std::move(pages), opened);
}

int GiftPages::CurrentIndex() const { return carousel->Current(); }
const PurchaseShopData* GiftPages::Current() const { return packs.empty() ? nullptr : packs[size_t(CurrentIndex())]; }

void GiftPages::TellScreen() { PayUtils::SendLogType(GetPayUIType(), auType); }

void GiftPages::OnHide(bool openNext) {
    // Logged before the base class hides the panel, while isOnShow and the current page still tell
    // what was left. An empty carousel logs nothing.
    if (isOnShow && !hasBought && Current()) PayUtils::SendLogType(LogPayResult::NotBought);
    SlidingPanel::OnHide(openNext);
}

// ---- for some hours ----

PurchaseShopData::List ShopGiftCtrl::Packs() const {
    PurchaseShopData::List packs;
    for (const auto& each : PurchaseShopUtils::Offers(Hud::Instance()->curLandType)) packs.push_back(each.pack);
    return packs;
}

void ShopGiftCtrl::PageMade(ShopGiftPanelBase& page, const PurchaseShopData& pack) {
    // The offer is found by the address of its pack, so both calls of Offers must point to the
    // same pack objects. The closure keeps its own copy of the offer, as the list is gone when the
    // loop ends.
    for (const auto& each : PurchaseShopUtils::Offers(Hud::Instance()->curLandType))
        if (each.pack == &pack) page.ShowTime([each] { return each.SecondsLeft(); });
}

PayUIType ShopGiftCtrl::GetPayUIType() const {
    static const std::map<std::string_view, PayUIType> screens{{"Novice gift bag2", PayUIType::NewcomerGift},
                                                               {"League_Acceleration_Bundle", PayUIType::RaceGift},
                                                               {"Fast_Build_Bundle", PayUIType::FastBuildGift},
                                                               {"Coins_Day_Boost", PayUIType::CoinGift},
                                                               {"Big Energy Pack", PayUIType::BigEnergyGift},
                                                               {"Mini Quick Energy Pack", PayUIType::SmallEnergyGift},
                                                               {"Character Supply Gift Bag", PayUIType::CharacterGift},
                                                               {"ActivityBigEnergy", PayUIType::ServerIslandEnergy},
                                                               {"FixedBigEnergy", PayUIType::SingleIslandEnergy},
                                                               {"Magic Big Energy Pack", PayUIType::MagicIslandEnergy}};
    // With no page, or with an id that isn't in the table, the screen counts as NewcomerGift. A
    // new timed pack needs its own row to be told apart in the log.
    auto found = screens.find(Current() ? Current()->shopId : "");
    return found == screens.end() ? PayUIType::NewcomerGift : found->second;
}

void ShopGiftCtrl::OnBuySuccess(const PurchaseShopData& pack) {
    // The balloon must go before OnHide, which clears `target`. After a failed purchase or a plain
    // close it stays on the board.
    if (target) target->DestroyDrawnObject();
    OnHide(true);
}

// Who doesn't want energy isn't asked again today.
void ShopGiftCtrl::DeclineEnergy() {
    SaveData_Tutorial& state = EnergyShopMgr::state;
    std::string shopId = Current() ? Current()->shopId : "";
    // Reached from a failed purchase and again from closing without one; the second time merely
    // writes the same 1. Other packs, and the time before EnergyStep_3, leave the result alone.
    if (state.EnergyStep_3 && (shopId == "Mini Quick Energy Pack" || shopId == "Big Energy Pack"))
        state.energyShopBuyResult = 1;
}
void ShopGiftCtrl::OnBuyFail(const PurchaseShopData&) { DeclineEnergy(); }

void ShopGiftCtrl::OnHide(bool openNext) {
    // Runs before the base class hides the panel, as it needs the current page to know which pack
    // was declined.
    if (isOnShow && !hasBought) DeclineEnergy();
    // Otherwise a later opening that no balloon brought could destroy this one on purchase.
    target = nullptr;
    GiftPages::OnHide(openNext);
}

void ShopGiftCtrl::Closed() {
    // What was bought lies on the island now.
    const bool boughtThings = hasBought && Current() && !Current()->mapRewards.empty();
    // Closing without a purchase goes on to the guide, and so does buying a pack that has no
    // mapRewards. While scenes change there is no guide at all.
    if (!boughtThings && !Game::IsChangingScenes) OnCloseTriggerGuide();
}

// Leads on to races, once, and not before there are any.
void ShopGiftCtrl::OnCloseTriggerGuide() {
    SaveData_Tutorial& state = EnergyShopMgr::state;
    if (!Hud::Instance()->isMainLand() || !GuideManager::IsOpen(33)) return;
    // The flag is set before the pack is suggested, so a later close doesn't suggest it again. The
    // next test then already holds in this same call, so pack and arrow can come together.
    if (state.energyStep_ShowSpeedBuild && !state.energyStep_ShowRaceGift) {
        state.energyStep_ShowRaceGift = true;
        GiftPackUtil::Suggest("League_Acceleration_Bundle");
    }
    if (state.energyStep_ShowRaceGift && !state.energyStep_ShowRaceArrow)
        BouncingArrow::Enable(HelpArrowTypeID::GuideClickRaceBtn);
}

// ---- for today ----

PurchaseShopData::List ResidentGiftCtrl::Packs() const {
    return ResidentShopUtils::GetAvailableData(Hud::Instance()->curLandType);
}

PayUIType ResidentGiftCtrl::GetPayUIType() const {
    // Told by position, not by pack: the first page is SuperGift1 and the second SuperGift2,
    // whatever they sell. From index 2 on the land decides, so the third page on the main land is
    // FreePlayGift.
    return CurrentIndex() == 0             ? PayUIType::SuperGift1
           : CurrentIndex() == 1           ? PayUIType::SuperGift2
           : Hud::Instance()->isMainLand() ? PayUIType::FreePlayGift
                                           : PayUIType::ActivityIslandGift;
}

// The same list as ResidentGiftCtrl::Packs, so the button shows just when the panel would have
// packs to offer.
static PurchaseShopData::List Daily() { return ResidentShopUtils::GetAvailableData(Hud::Instance()->curLandType); }
// The array is there for the calls that fill it: they join the button's rules while static objects
// are set up.
static const bool joined[]{
    HudButton::Shows("ResidentGiftCtrl",
                     [] {
                         const Level* level = Game::CurrentLevel();
                         // The main land needs a current level of 6 or more; other lands show the
                         // button at any level. In both cases it goes once today's packs are used
                         // up.
                         return (!Hud::Instance()->isMainLand() || (level && level->curLevel >= 6)) && !Daily().empty();
                     }),
    // At any of them.
    HudButton::Taps("ResidentGiftCtrl",
                    [] {
                        PurchaseShopData::List packs = Daily();
                        // The list is fetched afresh, since it may have emptied after the button
                        // was last checked, and an empty one has no random element to open at.
                        if (GuideManager::isGuiding() || packs.empty()) return;
                        ResidentGiftCtrl::Instance()->Open(Globals::RandomElement(packs)->shopId, AuType::ByPlayer);
                    }),
};
