// The dialogs of the daily gems: what came today and how many days are left, and what the pack is, before it is bought.
#pragma once

#include "game/ui/dialogs/ModalDialog.h"

class PremiumCurrencyPackDefinition;

class Component_Ui_ModalCollectDailyGems : public ModalDialog {
    DESCRIBED(Component_Ui_ModalCollectDailyGems, ModalDialog)
protected:
    void Fill() override;
};

struct DailyPassConfirmDefinition : ModalDialogDefinition {
    explicit DailyPassConfirmDefinition(const PremiumCurrencyPackDefinition& pack)
        : ModalDialogDefinition("ModalDailyPassConfirm"), pack(pack) {}
    const PremiumCurrencyPackDefinition& pack;
};

class Component_Ui_ModalDailyPassConfirm : public ModalDialog {
    DESCRIBED(Component_Ui_ModalDailyPassConfirm, ModalDialog)
public:
    static void ShowForSubscription(const PremiumCurrencyPackDefinition& pack);
    void OnClickSure() override;

protected:
    void Fill() override;
};

// The button on the world map; the HUD has its own.
class Component_Ui_DailyPassHudButton : public Component {
    DESCRIBED(Component_Ui_DailyPassHudButton, Component)
public:
    void Pressed();

protected:
    void Created() override;
};
