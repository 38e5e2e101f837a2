/*
 * Shows the purchase dialog for one of three pieces of land, each tied by its id to a pack, a
 * number of squares and a discount. ShowForPremiumLandId checks the id and the pack before it
 * queues the dialog; Fill and OnClickSure look both up again and dereference them without a test,
 * so a dialog must be opened through it.
 */
#include "features/shops/menu/Component_Ui_PremiumLand.h"

#include "features/shops/purchases/PayUtils.h"
#include "features/shops/purchases/PremiumCurrencyPackDefinition.h"
#include "game/text/ScriptLocalization.h"

DESCRIBE(Component_Ui_PremiumLand, PurchaseButton, PriceText, PremiumLandDescription, DiscountPercentageLabel)

static const struct Land {
    std::string_view id;
    // A function rather than a pack, so the definition is fetched at each use and not when this
    // table is set up.
    const PremiumCurrencyPackDefinition* (*pack)();
    int squares, discount;
} lands[]{{"premium_land", PremiumCurrencyPackDefinition::GetPremiumLandDefinition, 33, 58},
          {"premium_land_2", PremiumCurrencyPackDefinition::GetPremiumLand2Definition, 17, 58},
          {"premium_land_3", PremiumCurrencyPackDefinition::GetPremiumLand3Definition, 33, 58}};
static const Land* Find(std::string_view id) {
    for (const Land& each : lands)
        if (each.id == id) return &each;
    return nullptr;
}

void Component_Ui_PremiumLand::ShowForPremiumLandId(const std::string& premiumLandId, bool isGoalComplete) {
    const Land* land = Find(premiumLandId);
    if (!land) return Log::Error("Premium land Id unknown: {}", premiumLandId);
    if (!land->pack()) return Log::Error("nobody sells {}", premiumLandId);
    PopupManager::Show(std::make_shared<PremiumLandDefinition>(premiumLandId, isGoalComplete),
                       PopupAdditionMode::STACK);
}

void Component_Ui_PremiumLand::Fill() {
    const auto& told = Told<PremiumLandDefinition>();
    const Land& land = *Find(told.premiumLandId);
    const PremiumCurrencyPackDefinition& pack = *land.pack();
    // The dialog also opens before the goal is reached, but then with the button disabled and the
    // locked description.
    PurchaseButton->SetEnabled(told.isGoalComplete);
    PriceText->SetText(pack.LocalizedCost());
    PremiumLandDescription->SetText(ScriptLocalization::Format(
        told.isGoalComplete ? "Script/PremiumLand_Description" : "Script/PremiumLand_Description_Locked",
        land.squares));
    // The percentage is a fixed figure from the table and is not worked out from prices. One pack
    // has its own: "premium_land_2c" shows -79% where its land would show -58%.
    DiscountPercentageLabel->SetText(fmt::format("-{}%", pack.OrrinID == "premium_land_2c" ? 79 : land.discount));
}

void Component_Ui_PremiumLand::OnClickSure() {
    const PremiumCurrencyPackDefinition& pack = *Find(Told<PremiumLandDefinition>().premiumLandId)->pack();
    // Billing starts only if the dialog really closed.
    if (Close()) Billing::TryMakePurchase(pack);
}
