/*
 * Shows a price on a button and takes the payment. Show writes the amount and, when given an
 * action, sets a click that runs Pay and then, if it succeeds, the action. EachFrame recolours the
 * amount as the balance changes, but Pay checks the balance itself, so the colour decides nothing.
 */
#include "game/ui/widgets/PriceTag.h"

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/UIEvents.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/economy/Currencies.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/PopupManager.h"
#include "game/ui/dialogs/TipsManager.h"
#include "game/ui/widgets/UiAtlasUtils.h"

DESCRIBE(PriceTag, amount, icon, otherColor, otherEdge)

void PriceTag::Show(const ItemData& to, std::function<void()> paid) {
    // The second of two quick taps was meant for what it cost before.
    if (to.currencyID != price.currencyID || to.itemCount > price.itemCount) UIEvents::Rest(Object());
    // Replaced only after the comparison, which needs the former price: going from 40 to 60 rests
    // the button, from 60 to 40 doesn't.
    price = to;
    bool isFree = price.itemCount < 1;
    if (isFree)
        amount->SetTerm("Common/Free");
    else
        amount->SetText(Globals::FormatWithCommas(price.itemCount));
    icon->Object().SetActive(!isFree);
    UiAtlasUtils::SetCurrenySprite(*icon, price.currencyID, true);
    // Without an action, a click set earlier stays as it is.
    if (!paid) return;
    Get<Button>()->click.Set(this, [price = price, paid = std::move(paid)] {
        if (Pay(price)) paid();
    });
}

// Amounts change while a panel is open.
void PriceTag::EachFrame() {
    bool isTooDear = price.itemCount > 0 && !Currencies::CanAfford(price.currencyID, price.itemCount);
    // The colours trade places only when the state flips; swapping in each frame would make them
    // flicker.
    if (isTooDear == std::exchange(wasTooDear, isTooDear)) return;
    std::swap(amount->color, otherColor);
    std::swap(amount->effectColor, otherEdge);
}

bool PriceTag::Pay(const ItemData& price) {
    if (price.itemCount < 1) return true;
    if (Currencies::CanAfford(price.currencyID, price.itemCount)) {
        Currencies::Charge(price.currencyID, price.itemCount);
        return true;
    }
    // This ends before Missing is raised, so a player who may not buy gets the tip but no shop
    // offer.
    if (price.currencyID == CurrencyID::Premium && !Game::CanMakePurchase()) {
        TipsManager::ShowTipKey("Script/Dialog_CannotSpendGemsChild_Body");
        return false;
    }
    if (price.currencyID == CurrencyID::Emblems)
        TipsManager::ShowNotEnoughCoin();
    else if (price.currencyID == CurrencyID::Premium)
        TipsManager::ShowNotEnoughDiamond();
    else
        TipsManager::ShowTipKey(price.currencyID == CurrencyID::Energy ? "Dialogs/NoEnergy" : "Dialogs/NotEnough");
    PopupManager::GiveWayTo([&] { Missing(price.currencyID); });
    return false;
}
