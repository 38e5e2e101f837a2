/*
 * Fills a shop cell with a timed pack's name, first three things, countdown and price, and wires
 * its button to the payment.
 */
#include "features/shops/packs/LimitPurchaseItem.h"

#include "features/shops/packs/PackContents.h"
#include "features/shops/purchases/PayUtils.h"
#include "features/shops/purchases/PurchaseShopPanel.h"
#include "game/devtools/CheatManager.h"
#include "game/economy/Component_CurrencyBar.h"
#include "game/ui/widgets/CountdownLabel.h"

void LimitPurchaseItem::InitInfo(Parts cell, const PurchaseShopUtils::Offer& offer, Component_CurrencyBar* gems,
                                 Component_CurrencyBar* coins, Callback<> changed) {
    const PurchaseShopData& pack = *offer.pack;
    if (!pack.itemNameKey.empty()) cell.Term("Name", pack.itemNameKey);
    Rows& things = cell.Get<Rows>("Things");
    PackContents::Show(things, pack, 3);
    cell.Shown("Time", !CheatManager::isAuditPack);
    // The offer is copied into the countdown, since the caller's may be gone by then.
    if (!CheatManager::isAuditPack)
        cell.Get<CountdownLabel>("Time/Text").Count([offer] { return offer.SecondsLeft(); }, changed);
    cell.Text("Buy", pack.Price());
    cell.OnClick("Buy", [&pack, things = Ref<Rows>(things), toGems = Ref(gems), toCoins = Ref(coins), changed] {
        PurchaseShopPanel::haveBuySth = true;
        // The pack is held by reference and must outlive the payment. The cells may not, so they
        // are tested before anything flies; `changed` is called either way.
        PayUtils::TryMakePurchase(pack, [=, &pack] {
            if (things) PackContents::Fly(*things, pack, toGems.Get(), toCoins.Get());
            changed();
        });
    });
}
