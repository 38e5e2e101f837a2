/*
 * Lays out the shop as rows of offers and carries out what is clicked in them. Fill() picks the
 * land, notes the coins and chooses the offers; each offer then dresses its own cell, starting
 * with Begin(). Claims, purchases, films and finished countdowns lead back to Refresh(), so the
 * rows are chosen again from the new state. What was taken or bought is kept by EnergyShopMgr,
 * apart from the tutorial steps and the time of the last pack offer, which are changed here in its
 * shared state.
 */
#include "features/shops/energy/ModalEnergyShopPanel.h"

#include "engine/ui/Sprite.h"
#include "features/account/LogUtils.h"
#include "features/shops/Sale.h"
#include "features/shops/energy/ModalLuckyEnergyPanel.h"
#include "features/shops/packs/GiftPackUtil.h"
#include "game/core/Game.h"
#include "game/core/time/SyncTime.h"
#include "game/economy/Currencies.h"
#include "game/save/storage/TvSaveLoad.h"
#include "game/sdk/VideoUtil.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/CommonPops.h"
#include "game/ui/flights/Gain.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/motion/BouncingArrow.h"
#include "game/ui/widgets/PriceTag.h"
#include "game/ui/widgets/UiAtlasUtils.h"

DESCRIBE(ModalEnergyShopPanel)

// ---- what there is ----

EnergyShopMgr& ModalEnergyShopPanel::Shop() const { return EnergyShopMgr::Of(land); }

static int Coins() { return Currencies::GetCurrencyAmount(CurrencyID::Emblems); }

void ModalEnergyShopPanel::_OnUpdate() {
    // Fill() notes the amount that the rows were laid out for, so coins gained or spent elsewhere
    // also bring the small pack in or out.
    if (coins != Coins()) Refresh();
}

void ModalEnergyShopPanel::Fill() {
    land = Hud::Instance()->curLandType;
    coins = Coins();
    const SaveData_Tutorial& steps = EnergyShopMgr::state;
    const bool isHome = land == LandType::MainLand;
    // Claiming the gift sets EnergyStep_1, so the next Fill() shows the usual offers and the close
    // button again.
    const bool isFirstGift = isHome && shouldShowTutorial && !steps.EnergyStep_1;
    dialog->Find("Close")->SetActive(!isFirstGift);

    using Offer = void (ModalEnergyShopPanel::*)(Parts);
    // The order here is that of the rows.
    std::vector<Offer> offers;
    if (isFirstGift) {
        offers = {&ModalEnergyShopPanel::ShowFreeReceive};
    } else {
        if (isHome) offers.push_back(&ModalEnergyShopPanel::RefreshTimeLimitFree);
        if (SmallPack(coins)) offers.push_back(&ModalEnergyShopPanel::RefreshSamllEnergy);
        offers.push_back(&ModalEnergyShopPanel::RefreshBigEnergy);
        // At home the film comes after the first card has been turned, which sets EnergyStep_2.
        if (!isHome || steps.EnergyStep_2) offers.push_back(&ModalEnergyShopPanel::RefreshVideoEnergy);
    }
    rows->Show(offers, [this](Parts cell, Offer offer) { (this->*offer)(cell); });
}

// Nothing but its title and picture; what can be done with it is switched on afterwards.
void ModalEnergyShopPanel::Begin(Parts cell, const char* title, const char* icon) const {
    cell.Is(title);
    // An offer has to call Begin() before it switches on parts of its own, or they would be hidden
    // again here.
    for (const char* part : {"Energy", "Extra", "Time", "Wait", "Take", "Buy", "Watch", "Hint", "HelpArrow"})
        cell.Shown(part, false);
    cell.Term("Title", title);
    cell.Picture("Icon", fmt::format("energy|{}/{}", land == LandType::MainLand ? "Home" : "Away", icon));
}
static void ShowEnergy(Parts cell, int energy) {
    cell.Shown("Energy", true);
    cell.Text("Energy", std::to_string(energy));
    UiAtlasUtils::SetCurrenySprite(cell.Get<Sprite>("Energy/Icon"), CurrencyID::Energy, true);
}
// In place of a button.
static void Wait(Parts cell, const char* term) {
    cell.Shown("Wait", true);
    cell.Term("Wait", term);
}
// The time left is passed as a function, so it can be asked of the shop again while the label runs
// instead of being fixed when the row is laid out.
void ModalEnergyShopPanel::CountDown(Parts cell, const char* term, std::function<double()> secondsLeft) {
    auto& time = cell.Get<CountdownLabel>("Time");
    time.term = term;
    time.Count(std::move(secondsLeft), {this, [this] { Refresh(); }});
}

// ---- the first gift ----

void ModalEnergyShopPanel::ShowFreeReceive(Parts cell) {
    constexpr int energy = 90;
    Begin(cell, "Dialogs/Bonus_Energy", "EnergyChest");
    ShowEnergy(cell, energy);
    cell.Shown("Take", true);
    cell.Term("Take", "Dialogs/Messaging_Claim");
    cell.OnClick("Take", [this, cell] {
        // The exchange sets the step and tells whether it was set before, so a second click before
        // the row changes gives nothing.
        if (std::exchange(EnergyShopMgr::state.EnergyStep_1, true)) return;
        Gain({CurrencyID::Energy, energy}, cell["Icon"]);
        TvSaveLoad::AutoSaveLevel();
        Refresh();
    });
}

// ---- free energy behind cards ----

void ModalEnergyShopPanel::RefreshTimeLimitFree(Parts cell) {
    Begin(cell, "Dialogs/Bonus_Energy", "Cards");
    cell.Shown("Hint", true);
    cell.OnClick("Hint", [] {
        auto tip = std::make_shared<CommomTipDefinition>(ScriptLocalization::Get("Dialogs/Bonus_Energy"),
                                                         ScriptLocalization::Get("Dialogs/NewbieTask_LuckyDraw_Des"),
                                                         ScriptLocalization::Get("Script/Button_Okay"));
        PopupManager::Show(tip->SetShowOrder(false), PopupAdditionMode::STACK);
    });
    // The first card may be turned whatever the hour.
    const bool isFirst = EnergyShopMgr::state.EnergyStep_1 && !EnergyShopMgr::state.EnergyStep_2;
    cell.Shown("HelpArrow", isFirst);
    if (isFirst)
        BouncingArrow::Enable(HelpArrowTypeID::EnergyBtn_100);
    else
        BouncingArrow::Disable(HelpArrowTypeID::EnergyBtn_100);

    auto slot = Shop().NextFreeEnergy();
    // This holds for the first card too: once no slot is left today, it waits for the next day.
    if (!slot) return Wait(cell, "Dialogs/Messaging_Claimed");
    CountDown(cell, slot->inTiming ? "EnergyShop/Ends" : "EnergyShop/Opens",
              [this, index = slot->index, isOpen = slot->inTiming] {
                  auto now = Shop().CanReveive(index);
                  // Waiting for 12:00, the slot opens and its seconds would jump to the two hours
                  // until its end. The changed state yields 0 instead, so this countdown ends and
                  // the row is laid out anew.
                  return now && now->inTiming == isOpen ? now->seconds : 0;
              });
    if (!slot->inTiming && !isFirst) return Wait(cell, "Dialogs/Refreshing");
    cell.Shown("Take", true);
    cell.Term("Take", "EnergyShop/Cards");
    // Before the hour only the first card can be turned, and it goes without a slot, so the coming
    // gift is not used up. Within the hour the first card uses the slot like the others.
    cell.OnClick("Take", [this, index = slot->inTiming ? std::optional(slot->index) : std::nullopt] {
        BouncingArrow::Disable(HelpArrowTypeID::EnergyBtn_100);
        auto cards = std::make_shared<LuckyEnergyDefinition>(index);
        cards->SetShowOrder(false)->SetCallbacks({}, {this, [this] { Refresh(); }});
        PopupManager::Show(cards, PopupAdditionMode::STACK);
    });
}

// ---- packs for coins ----

std::optional<ModalEnergyShopPanel::Pack> ModalEnergyShopPanel::SmallPack(int coins) {
    constexpr int coinsForOne = 5;
    // On sale from 5 to 349 coins; from 350 the big pack can be paid for at its lowest price.
    if (coins < coinsForOne || coins >= BigPack(0).price) return {};
    // Rounded down, and the price follows the energy: 23 coins buy 4 energy for 20, and 3 coins
    // remain.
    int energy = coins / coinsForOne;
    return Pack{energy * coinsForOne, energy};
}

ModalEnergyShopPanel::Pack ModalEnergyShopPanel::BigPack(int boughtBefore) {
    constexpr int price = 350, energy = 90, soldAtThatPrice = 3;
    // The first three packs cost 350 apiece, the fourth 700, the fifth 1050, until the period ends
    // and the count returns to 0.
    return {boughtBefore < soldAtThatPrice ? price : (boughtBefore - 1) * price, energy};
}

void ModalEnergyShopPanel::RefreshSamllEnergy(Parts cell) {
    Begin(cell, "Dialogs/Basic_Package", "EnergyLess");
    // Fill() adds this row only when SmallPack() has a value for these same coins, so the result
    // can be used unchecked.
    Pack pack = *SmallPack(coins);
    ShowEnergy(cell, pack.energy);
    Sell(cell, pack);
}

void ModalEnergyShopPanel::RefreshBigEnergy(Parts cell) {
    constexpr int extra = 15;
    Begin(cell, "Dialogs/Advanced_Package", "EnergyChest");
    Pack pack = BigPack(Shop().BigEnergyGiftBuyCount());
    // Shown as 75 and "+15"; the 90 that are sold already include the extra.
    ShowEnergy(cell, pack.energy - extra);
    cell.Shown("Extra", true);
    cell.Text("Extra", fmt::format("+{}", extra));
    if (pack.price > BigPack(0).price)
        CountDown(cell, "EnergyShop/Cheaper", [this] { return Shop().GetNextFirstEnergyDuration(); });
    // Counting the pack is what raises the price of later ones. The small pack passes no such
    // function and is not counted.
    Sell(cell, pack, [this] { Shop().AddBigEnergyGiftBuyCount(); });
}

void ModalEnergyShopPanel::Sell(Parts cell, Pack pack, std::function<void()> count) {
    cell.Shown("Buy", true);
    Sale sale{{CurrencyID::Emblems, pack.price}, {CurrencyID::Energy, pack.energy}};
    sale.count = std::move(count);
    sale.Offer(cell.Get<PriceTag>("Buy"), [this, pack] {
        LogUtils::Send("use", {{"items", int(CurrencyID::Emblems)},
                               {"count", pack.price},
                               {"page", LogUtils::CurrentIsland()},
                               {"object", int(CurrencyID::Energy)},
                               {"ocount", pack.energy}});
        Refresh();
    });
}

// ---- a film ----

void ModalEnergyShopPanel::RefreshVideoEnergy(Parts cell) {
    constexpr int energy = 30;
    Begin(cell, "Dialogs/Video_Package", "EnergyCan");
    ShowEnergy(cell, energy);
    // A shop without a record forgets that a film was watched, so IsOpen() must be asked as well,
    // or the reward would never run out.
    if (!Shop().IsOpen() || !Shop().HaveVideoReward()) {
        // Away from home the six hours may be over while no film is ready; then there is nothing
        // to count down.
        if (Shop().GetNextVideoDuration() > 0)
            CountDown(cell, "EnergyShop/Opens", [this] { return Shop().GetNextVideoDuration(); });
        return Wait(cell, "Dialogs/Refreshing");
    }
    cell.Shown("Watch", true);
    auto watched = [this, cell](bool toItsEnd) {
        // A film broken off gives no energy and does not start the six hours.
        if (!toItsEnd) return;
        Shop().OnVideoReceive();
        Gain({CurrencyID::Energy, energy}, cell["Icon"]);
        if (land == LandType::MainLand) OfferBigPack();
        TvSaveLoad::AutoSaveLevel();
        Refresh();
    };
    cell.OnClick("Watch", [this, watched] { VideoUtil::PlayVideo(VideoType::NORMAL_ENERGY, {this, watched}); });
}

// Once a day, to those who like free energy.
void ModalEnergyShopPanel::OfferBigPack() {
    int64_t& lastVideoTime = EnergyShopMgr::state.lastVideoTime;
    // The time is negative once it has passed, and it is the midnight of the last offer's day.
    // After an offer on Monday at 20:00, Tuesday at 00:30 is 88200 seconds past it, more than the
    // 86400 of a day, so the next film brings the offer again.
    if (TvDate::SecondsTo(lastVideoTime) > -24 * 3600) return;
    lastVideoTime = TvDate::Now().Midnight().ToFileTime();
    tweenInfo.SetQuickHide();  // the pack's page waits
    GiftPackUtil::Offer("Big Energy Pack");
}
