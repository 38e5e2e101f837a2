// A thing that gems raise to the next step of its chain at once, such as a spring. A tap shows the price over it, and a
// dialog what it will become.
#pragma once

#include "game/ui/dialogs/ModalDialog.h"
#include "game/ui/widgets/InWorldPop.h"

class MatchObjectDefinition;

class DirectUpgradeObject : public Component {
    DESCRIBED(DirectUpgradeObject, Component)
public:
    static constexpr float secondsToWait = 5;  // from the answer to the step

    const MatchObjectDefinition* Next() const;  // none for the last one of its chain
    int Cost() const;                           // in gems: its strength
    bool IsUpgrading() const { return _isTempleUpgrading; }
    void OnUpgradeClicked();

private:
    void OnConfirmed();
    Routine UpgradeTempleAfterDelay();
    bool _isTempleUpgrading = false;
};

// The price over it.
class Component_Ui_DirectUpgrade : public InWorldPop {
    DESCRIBED(Component_Ui_DirectUpgrade, InWorldPop)
public:
    void OnUpgradeClicked();

protected:
    void Fill() override;
};

// ---- the question ----

class UpgradeConfirmationDefinition : public ModalDialogDefinition {
public:
    UpgradeConfirmationDefinition(const MatchObjectDefinition& from, const MatchObjectDefinition& to, int cost);

    const MatchObjectDefinition &FromDefinition, &ToDefinition;
    const MatchObjectDefinition* BonusItem = nullptr;  // what it will make, if anything
    int BonusQuantity = 0;                             // 0: without end
    int UpgradeCost;
};

class Component_Ui_ModalUpgradeConfirm : public ModalDialog {
    DESCRIBED(Component_Ui_ModalUpgradeConfirm, ModalDialog)

protected:
    void Fill() override;
};
