// Offers a piece of the home island for money, once the goal of its fog is reached.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/ui/dialogs/ModalDialog.h"

class PremiumLandDefinition : public ModalDialogDefinition {
public:
    PremiumLandDefinition(std::string premiumLandId, bool isGoalComplete)
        : ModalDialogDefinition("PremiumLandPop"),
          premiumLandId(std::move(premiumLandId)),
          isGoalComplete(isGoalComplete) {}
    std::string premiumLandId;
    bool isGoalComplete;
};

class Component_Ui_PremiumLand : public ModalDialog {
    DESCRIBED(Component_Ui_PremiumLand, ModalDialog)
public:
    // "premium_land", "premium_land_2" or "premium_land_3".
    static void ShowForPremiumLandId(const std::string& premiumLandId, bool isGoalComplete);
    void OnClickSure() override;

private:
    void Fill() override;
    Ref<Button> PurchaseButton;
    Ref<Label> PriceText, PremiumLandDescription, DiscountPercentageLabel;
};
