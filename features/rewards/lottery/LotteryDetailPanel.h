// What a lottery can give, and how likely each quality is.
#pragma once

#include "features/rewards/lottery/LotteryBase.h"
#include "game/ui/dialogs/ModalDialog.h"
#include "game/ui/widgets/Rows.h"

struct LotteryDetailDefinition : ModalDialogDefinition {
    explicit LotteryDetailDefinition(const LotteryBase& lottery)
        : ModalDialogDefinition("LotteryDetailPanel"), lottery(lottery) {}
    const LotteryBase& lottery;
};

class LotteryDetailPanel : public ModalDialog {
    DESCRIBED(LotteryDetailPanel, ModalDialog)
public:
    Ref<Rows> chances, suits;

protected:
    void Fill() override;
};
