// The dialogs around packs of the gem catalogue, and the button that leads to its shop.
#pragma once

#include "engine/ui/Label.h"
#include "features/shops/purchases/PremiumCurrencyPackDefinition.h"
#include "game/ui/dialogs/GenericDialogs.h"
#include "game/ui/dialogs/PlainDialogs.h"

// Thanks for what was bought.
class BoughtGemsPopupDefinition : public ModalDialogDefinition {
public:
    explicit BoughtGemsPopupDefinition(const PremiumCurrencyPackDefinition& pack)
        : ModalDialogDefinition("ModalDialogBoughtGems"), Defintion(pack) {}
    const PremiumCurrencyPackDefinition& Defintion;
};
class Component_Ui_ModalBoughtGems : public ModalDialog {
    DESCRIBED(Component_Ui_ModalBoughtGems, ModalDialog)
public:
    Ref<Label> BodyText;
    Ref<Sprite> Icon;

protected:
    void Fill() override;
};

// Whether a pack may cost so much money.
class ModalConfirmStarterPackDefinition : public ModalGeneric1ButtonDefinition {
public:
    ModalConfirmStarterPackDefinition() : ModalGeneric1ButtonDefinition("ModalDialogConfirmStarterPackPurchase") {}
    std::string LocalizedCost;

    // Or a note that purchases are forbidden.
    static std::shared_ptr<ModalDialogDefinition> StarterPackPurchaseConfirmation(
        std::string header, std::string body, std::string localizedCost, const MatchObjectDefinition* focalObject,
        Callback<> confirmed, Callback<> cancelled = {}, bool obscure = true, bool rays = true);
};
class Component_Ui_ModalConfirmStarterPackPurchase : public Component_Ui_ModalDialog1ButtonPlain {
    DESCRIBED(Component_Ui_ModalConfirmStarterPackPurchase, Component_Ui_ModalDialog1ButtonPlain)
public:
    Ref<Label> m_costLabel;

protected:
    void Fill() override;
};

// A lock lies on it while the player has forbidden purchases. There is one, beside the gems.
class Component_Ui_PremiumPurchaseButton : public Component {
    DESCRIBED(Component_Ui_PremiumPurchaseButton, Component)
public:
    Ref<SceneObject> m_purchaseLockIcon;
    void Event_Tapped();
    // Otherwise the player is told why not.
    static bool CheckAllowed();
    static void UpdateStatusForCurrentNoPurchaseMode();

protected:
    void Enabled() override;

private:
    static inline Ref<Component_Ui_PremiumPurchaseButton> shown;
};
