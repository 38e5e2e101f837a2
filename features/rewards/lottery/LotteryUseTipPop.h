// Invites who has tickets for ten draws to the decoration island.
#pragma once

#include "game/ui/dialogs/ModalDialog.h"

struct LotteryUseTipDefinition : ModalDialogDefinition {
    explicit LotteryUseTipDefinition(CurrencyID currency)
        : ModalDialogDefinition("LotteryUseTipPop"), currencyID(currency) {}
    std::string Words() const override { return ToText(currencyID); }
    const CurrencyID currencyID;
};

class LotteryUseTipPop : public ModalDialog {
    DESCRIBED(LotteryUseTipPop, ModalDialog)
public:
    void OnClickSure() override;

protected:
    void Fill() override;
};
