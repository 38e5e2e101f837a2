/*
 * Fills the dialogs shown around a purchase with money, and guards the way to the gem shop. The
 * confirmation and the shop button both ask Game::CanMakePurchase first and answer a no with the
 * same note. The button puts itself into a static reference when it is enabled, so its lock can be
 * brought up to date by code that doesn't hold the button. No money is taken and no goods are
 * given here.
 */
#include "features/shops/purchases/BoughtGems.h"

#include "engine/text/Text.h"
#include "engine/ui/Sprite.h"
#include "features/shops/menu/Component_Ui_PremiumCurrencyMenu.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/text/ScriptLocalization.h"

DESCRIBE(Component_Ui_ModalBoughtGems, BodyText, Icon)
DESCRIBE(Component_Ui_ModalConfirmStarterPackPurchase, m_costLabel)
DESCRIBE(Component_Ui_PremiumPurchaseButton, m_purchaseLockIcon, Event_Tapped)

// What comes with them lies at home, which only who is there sees.
void Component_Ui_ModalBoughtGems::Fill() {
    // The definition holds a reference and no copy, so the pack has to outlive the dialog.
    const PremiumCurrencyPackDefinition& pack = Told<BoughtGemsPopupDefinition>().Defintion;
    std::string text = Text::Replace(ScriptLocalization::Get("Script/Dialog_BoughtGems_Body"), "{0}",
                                     Globals::FormatWithCommas(pack.NumberOfGems));
    if (const Level* here = Game::CurrentLevel(); !here || !here->IsHomeLevel())
        for (const BundleItem& each : pack.BundleItems) {
            // Find is used without a null check: PaidGoods::CanGive refuses a pack with an unknown
            // item before it is sold. An amount of 3 reads "Name x3", an amount of 1 just "Name".
            const std::string thing = MatchObjectDefinition::Find(each.BundleItemID)->Name();
            text +=
                "\n" + ScriptLocalization::Format("Script/Level_MultiWinRewardGotten_Body",
                                                  each.Amount > 1 ? fmt::format("{} x{}", thing, each.Amount) : thing);
        }
    BodyText->SetText(text);
    if (Icon && !pack.IconPrefab.empty()) Icon->picture = pack.IconPrefab;
}

static std::shared_ptr<ModalDialogDefinition> Forbidden() {
    return ModalGeneric1ButtonDefinition::Simple1Button(
        ScriptLocalization::Get("Script/Dialog_PurchaseFail_NoPurchaseMode_Title"),
        ScriptLocalization::Get("Script/Dialog_PurchaseFail_NoPurchaseMode_Body"));
}

std::shared_ptr<ModalDialogDefinition> ModalConfirmStarterPackDefinition::StarterPackPurchaseConfirmation(
    std::string header, std::string body, std::string localizedCost, const MatchObjectDefinition* focalObject,
    Callback<> confirmed, Callback<> cancelled, bool obscure, bool rays) {
    // The callbacks are dropped in this case: the caller gets a dialog to show, but neither
    // confirmed nor cancelled will be called.
    if (!Game::CanMakePurchase()) return Forbidden();
    auto made = std::make_shared<ModalConfirmStarterPackDefinition>();
    made->SetTexts(std::move(header), std::move(body));
    made->LocalizedCost = std::move(localizedCost);
    made->SetFocalObject(focalObject, rays);
    made->ObscureScreen = obscure;
    made->SetCallbacks(std::move(confirmed), std::move(cancelled));
    return made;
}

void Component_Ui_ModalConfirmStarterPackPurchase::Fill() {
    Component_Ui_ModalDialog1ButtonPlain::Fill();
    m_costLabel->SetText(Told<ModalConfirmStarterPackDefinition>().LocalizedCost);
}

void Component_Ui_PremiumPurchaseButton::Event_Tapped() {
    if (CheckAllowed()) Component_Ui_PremiumCurrencyMenu::TriggerMenu(false);
}
bool Component_Ui_PremiumPurchaseButton::CheckAllowed() {
    // A refusal also shows the note, so ask this when the player taps, not merely to learn the
    // state.
    if (Game::CanMakePurchase()) return true;
    PopupManager::Show(Forbidden(), PopupAdditionMode::STACK);
    return false;
}
void Component_Ui_PremiumPurchaseButton::Enabled() {
    shown = this;
    UpdateStatusForCurrentNoPurchaseMode();
}
void Component_Ui_PremiumPurchaseButton::UpdateStatusForCurrentNoPurchaseMode() {
    // Without an enabled button there is nothing to update; Enabled calls this again once there is
    // one.
    if (shown && shown->m_purchaseLockIcon) shown->m_purchaseLockIcon->SetActive(!Game::CanMakePurchase());
}
