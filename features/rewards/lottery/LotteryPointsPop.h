// The shop of a lottery, which sells single pieces for its points.
#pragma once

#include "features/rewards/lottery/LotteryBase.h"
#include "game/ui/dialogs/ModalDialog.h"
#include "game/ui/widgets/Rows.h"

struct LotteryPointsItemData;

struct LotteryPointsDefinition : ModalDialogDefinition {
    explicit LotteryPointsDefinition(const LotteryBase& lottery)
        : ModalDialogDefinition("LotteryPointsPop"), lottery(lottery) {}
    // Only a reference is kept, so the lottery must outlive the dialog. The entries of
    // LotteryBase::All() do, as that list is static.
    const LotteryBase& lottery;
};

class LotteryPointsPop : public ModalDialog {
    DESCRIBED(LotteryPointsPop, ModalDialog)
public:
    Ref<Rows> rows;

protected:
    // It runs again after each purchase, to show the new points and what is left.
    void Fill() override;

private:
    void Buy(const LotteryPointsItemData& offer, SceneObject& from);
};
