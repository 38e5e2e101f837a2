/*
 * Fills the shop panel and the smaller dialog with cells that sell packs. Both take the permanent
 * packs from Sold and set up their cells through NormalPurchaseItem; the panel puts the home
 * island's timed packs before them. A tap on a price starts PayUtils::TryMakePurchase, whose
 * success only plays the gain. The static haveBuySth links cells and panel: reset on showing, set
 * by a tap, read on closing.
 */
#include "features/shops/purchases/PurchaseShopPanel.h"

#include "features/guides/GuideManager.h"
#include "features/passes/daily/DailyPass.h"
#include "features/shops/packs/LimitPurchaseItem.h"
#include "features/shops/purchases/BoughtGems.h"
#include "features/shops/purchases/PaidGoods.h"
#include "features/shops/purchases/PayUtils.h"
#include "features/shops/purchases/PurchaseShopUtils.h"
#include "game/core/Globals.h"
#include "game/devtools/CheatManager.h"
#include "game/economy/Component_CurrencyBar.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/hud/InLevel_UIEventHandler.h"
#include "game/ui/widgets/UiAtlasUtils.h"

DESCRIBE(PurchaseShopPanel, gems, coins, OnClickToRecovery)
DESCRIBE(PurchaseShopPop, rows)
DESCRIBE(PurchaseShopButton, OnClick)

// ---- a cell ----

void NormalPurchaseItem::InitInfo(Parts cell, const PurchaseShopData& pack, Component_CurrencyBar* gems,
                                  Component_CurrencyBar* coins) {
    cell.Text("Amount", Globals::FormatWithCommas(pack.premiumCount));
    // The picture is chosen by the pack's sort number, so changing that number in the table
    // changes the icon, too.
    UiAtlasUtils::SetCashShopSpirite(cell.Get<Sprite>("Icon"), pack.sort);
    cell.Shown("Coins", pack.coinCount > 0);
    cell.Text("Coins/Amount", "+" + Globals::FormatWithCommas(pack.coinCount));
    cell.Shown("Tag", !pack.key_Sizzle.empty());
    if (!pack.key_Sizzle.empty()) cell.Term("Tag", pack.key_Sizzle);
    cell.Text("Buy", pack.Price());
    // The purchase can end after the panel is gone, so the widgets are held as Ref and the button
    // is checked before anything flies from it. The pack is held by plain reference and relies on
    // purchaseShopDatas not being reloaded meanwhile.
    cell.OnClick("Buy", [&pack, from = Ref<SceneObject>(cell["Buy"]), toGems = Ref<Component_CurrencyBar>(gems),
                         toCoins = Ref<Component_CurrencyBar>(coins)] {
        // Set by the tap, not by success: a purchase that fails or is given up also keeps Closed
        // from sending NotBought.
        PurchaseShopPanel::haveBuySth = true;
        PayUtils::TryMakePurchase(pack, [=, &pack] {
            if (from) pack.ShowGain(*from, toGems.Get(), toCoins.Get());
        });
    });
}

static PurchaseShopData::List Sold() {
    PurchaseShopData::List packs = PurchaseShopData::GetCommonDatas();
    // What PaidGoods couldn't hand out must not be offered for money.
    std::erase_if(packs, [](const PurchaseShopData* each) { return !PaidGoods::CanGive(each->shopId); });
    return packs;
}

// ---- the panel ----

// Those of the home island, which stand first.
static std::vector<PurchaseShopUtils::Offer> TimedPacks() {
    if (!Hud::Instance() || !Hud::Instance()->isMainLand()) return {};
    // Has to come before Offers is read, so that the list reflects the refresh.
    PurchaseShopUtils::CheckRefresh();
    if (!CheatManager::isAuditPack)
        return GuideManager::IsOpen(21) ? PurchaseShopUtils::Offers() : std::vector<PurchaseShopUtils::Offer>{};
    // An audit pack lists every limited pack that can be given, regardless of guide, level or
    // trigger, with 0 in place of a time.
    std::vector<PurchaseShopUtils::Offer> all;
    for (const PurchaseShopData* pack : PurchaseShopData::GetRightAllData())
        if (PaidGoods::CanGive(pack->shopId)) all.push_back({pack, 0});
    return all;
}

void PurchaseShopPanel::OnShow() {
    // The flag is static and outlives the panel, so a tap from an earlier visit would otherwise
    // suppress this visit's NotBought.
    haveBuySth = false;
    SlidingPanel::OnShow();
}
void PurchaseShopPanel::Fill() {
    const bool sellsDaily = !DailyPass::IsRunning();
    Parts(*dialog).Shown("Daily", sellsDaily);
    dialog->Find("List")->Get<Widget>()->bottom.offset = sellsDaily ? 186 : 40;

    std::vector<PurchaseShopUtils::Offer> cells = TimedPacks();
    for (const PurchaseShopData* pack : Sold()) cells.push_back({pack, 0});
    rows->Show(cells, [&](Parts cell, const PurchaseShopUtils::Offer& offer) {
        // Timed and permanent packs share one list of cells, and normalGift alone decides which
        // half of a cell is shown and set up.
        const bool isTimed = !offer.pack->normalGift;
        cell.Shown("Timed", isTimed);
        cell.Shown("Gems", !isTimed);
        if (isTimed)
            LimitPurchaseItem::InitInfo(cell["Timed"], offer, gems.Get(), coins.Get(), {this, [this] { Refresh(); }});
        else
            NormalPurchaseItem::InitInfo(cell["Gems"], *offer.pack, gems.Get(), coins.Get());
    });
}
void PurchaseShopPanel::Closed() {
    if (!haveBuySth) PayUtils::SendLogType(LogPayResult::NotBought);
}
void PurchaseShopPanel::OnClickToRecovery() { RestorePurchaseUtils::OnClickToRecovery(); }

void PurchaseShopPop::Fill() {
    // Only a bar for gems is passed on, so coins fly to the HUD's.
    Ref<Component_CurrencyBar> bar = Told<PremiumShopDefinition>().component;
    rows->Show(Sold(),
               [&](Parts cell, const PurchaseShopData* pack) { NormalPurchaseItem::InitInfo(cell, *pack, bar.Get()); });
}

void PurchaseShopButton::OnClick() {
    if (!Component_Ui_PremiumPurchaseButton::CheckAllowed()) return;
    // Sent before the panel opens, so that screen and origin are reported ahead of any result from
    // this visit.
    PayUtils::SendLogType(PayUIType::Shop, AuType::ByPlayer);
    if (InLevel_UIEventHandler* screen = InLevel_UIEventHandler::Instance()) screen->OnShowPurchaseShopPanel(true);
}
