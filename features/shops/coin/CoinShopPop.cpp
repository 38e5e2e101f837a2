/*
 * Lists the coin packs and sells them for premium currency. A tap on a pack first checks the
 * balance, then opens a confirmation over the current dialog, and only its callback makes the
 * sale.
 */
#include "features/shops/coin/CoinShopPop.h"

#include "engine/ui/Sprite.h"
#include "features/shops/Sale.h"
#include "features/shops/coin/CoinTabItem.h"
#include "game/core/ExtensionUtils.h"
#include "game/core/Globals.h"
#include "game/economy/Component_CurrencyBar.h"
#include "game/economy/Currencies.h"
#include "game/ui/widgets/PriceTag.h"
#include "game/ui/widgets/UiAtlasUtils.h"

DESCRIBE(CoinShopPop, rows)
DESCRIBE(BuyComfirmPop)

static void Ask(const ShopCoinData& pack, int index, SceneObject& from, Component_CurrencyBar* bar) {
    Sale sale{{CurrencyID::Premium, pack.CostCount}, {CurrencyID::Emblems, pack.RewardCount}, DeedID::BuyInShop};
    sale.bar = bar;
    if (!Currencies::CanAfford(sale.price.currencyID, sale.price.itemCount)) {
        // Called only when the balance is too low, so nothing is bought here.
        PriceTag::Pay(sale.price);  // tells what is missing
        return;
    }
    auto question = std::make_shared<ConfirmBuyDefinition>(pack, index);
    // The sale is captured by value because Ask has long returned when the player answers.
    question->SetCallbacks({&from, [sale, from = Ref(from)] { sale.Make(*from); }}, {});
    PopupManager::Show(question->SetShowOrder(false), PopupAdditionMode::STACK);
}

void CoinShopPop::ShowPacks(Rows& rows, Component_CurrencyBar* bar) {
    rows.Show(ShopCoinData::shopCoinDatas, [index = 0, bar = Ref(bar)](Parts cell, const ShopCoinData& pack) mutable {
        // Raised before use, so the first pack has index 1. The confirmation gets the same number
        // and thus shows the same icon.
        ++index;
        CoinTabItem::ShowCoins(cell, pack, index,
                               [&pack, index, bar, from = Ref(cell["Buy"])] { Ask(pack, index, *from, bar.Get()); });
    });
}
void CoinShopPop::Fill() { ShowPacks(*rows, Told<CoinShopDefinition>().component.Get()); }

void BuyComfirmPop::Fill() {
    const auto& told = Told<ConfirmBuyDefinition>();
    Parts parts(Object());
    Sprite& icon = parts.Get<Sprite>("Icon");
    // The definition holds the pack by reference, so the table of packs must stay in place while
    // the dialog is open.
    UiAtlasUtils::SetCoinShopSpirite(icon, told.index);
    ExtensionUtils::SetSpriteByHeight(icon, 240);
    parts.Text("Count", "x" + Globals::FormatWithCommas(told.pack.RewardCount));
    parts.Get<PriceTag>("Buy").Show({CurrencyID::Premium, told.pack.CostCount});
}
