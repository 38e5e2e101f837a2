/*
 * Fills the shop for gems with a cell for each pack that can be given, and passes a tap on "Buy"
 * to PayUtils. The panel and the smaller pop share the list from Sold and the cells from
 * NormalPurchaseItem; the pop adds the currency bar to which the gems fly. The static haveBuySth
 * ties cells and panel together: a showing clears it, a tap sets it, and closing reads it to log a
 * visit without a purchase.
 */
#include "game/shops/purchases/PurchaseShopPanel.h"

#include "game/core/Globals.h"
#include "game/economy/Component_CurrencyBar.h"
#include "game/shops/purchases/PayUtils.h"
#include "game/shops/purchases/PaidGoods.h"
#include "game/ui/dialogs/TipsManager.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/hud/InLevel_UIEventHandler.h"
#include "game/ui/widgets/UiAtlasUtils.h"

DESCRIBE(PurchaseShopPanel, OnClickToRecovery)
DESCRIBE(PurchaseShopPop, rows)
DESCRIBE(PurchaseShopButton, OnClick)

// ---- a cell ----

// The goods are given already; this only shows them.
static void Fly(const PurchaseShopData& pack, SceneObject& from, Component_CurrencyBar* bar) {
    Hud* hud = Hud::Instance();
    if (!hud) return;
    // Only the gems are sent to the bar that was handed in; the coins fly without one.
    if (pack.premiumCount > 0) hud->PlayCurrecyUITween(CurrencyID::Premium, pack.premiumCount, from, false, bar);
    if (pack.coinCount > 0) hud->PlayCurrecyUITween(CurrencyID::Emblems, pack.coinCount, from, false);
}

void NormalPurchaseItem::InitInfo(Parts cell, const PurchaseShopData& pack, Component_CurrencyBar* bar) {
    cell.Text("Amount", Globals::FormatWithCommas(pack.premiumCount));
    UiAtlasUtils::SetCashShopSpirite(cell.Get<Sprite>("Icon"), pack.sort);
    cell.Shown("Coins", pack.coinCount > 0);
    cell.Text("Coins/Amount", "+" + Globals::FormatWithCommas(pack.coinCount));
    cell.Shown("Tag", !pack.key_Sizzle.empty());
    if (!pack.key_Sizzle.empty()) cell.Term("Tag", pack.key_Sizzle);
    cell.Text("Buy", pack.Price());
    // The callback runs when the payment is through, and by then the screen may be closed. So the
    // button and the bar are held as Refs and looked at again, while `pack` is a plain reference:
    // its row must outlive the purchase.
    cell.OnClick("Buy", [&pack, from = Ref<SceneObject>(cell["Buy"]), target = Ref<Component_CurrencyBar>(bar)] {
        // Set by the tap itself, before the payment has any outcome, so Closed stays silent after
        // a mere attempt as well.
        PurchaseShopPanel::haveBuySth = true;
        PayUtils::TryMakePurchase(pack, [&pack, from, target] {
            if (from) Fly(pack, *from, target.Get());
        });
    });
}

static PurchaseShopData::List Sold() {
    PurchaseShopData::List packs = PurchaseShopData::GetCommonDatas();
    // A pack that PaidGoods couldn't hand over must not be offered for money. Only pointers leave
    // this list; the rows themselves stay.
    std::erase_if(packs, [](const PurchaseShopData* each) { return !PaidGoods::CanGive(each->shopId); });
    return packs;
}

// ---- the panel ----

void PurchaseShopPanel::OnShow() {
    // The flag is static and still holds what the last showing left in it.
    haveBuySth = false;
    SlidingPanel::OnShow();
}
void PurchaseShopPanel::Fill() {
    UNBUILT("PurchaseShopUtils.CheckRefresh, and its packs for some hours");
    rows->Show(Sold(), [](Parts cell, const PurchaseShopData* pack) { NormalPurchaseItem::InitInfo(cell, *pack); });
}
void PurchaseShopPanel::Closed() {
    if (!haveBuySth) PayUtils::SendLogType(LogPayResult::NotBought);
}
// What was paid for waits in letters on every platform.
void PurchaseShopPanel::OnClickToRecovery() { TipsManager::ShowTipKey("Dialogs/Purchase_resumed"); }

void PurchaseShopPop::Fill() {
    Ref<Component_CurrencyBar> bar = Told<PremiumShopDefinition>().component;
    rows->Show(Sold(), [&](Parts cell, const PurchaseShopData* pack) { NormalPurchaseItem::InitInfo(cell, *pack, bar.Get()); });
}

void PurchaseShopButton::OnClick() {
    // Logged before the screen is looked for, so the tap counts even when there is no level screen
    // to open the panel.
    PayUtils::SendLogType(PayUIType::PurchaseShop, AuType::OpenedByPlayer);
    if (InLevel_UIEventHandler* screen = InLevel_UIEventHandler::Instance()) screen->OnShowPurchaseShopPanel(true);
}
