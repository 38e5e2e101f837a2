// What a draw has brought: the finds pop up one after the other. They lie in the bag already.
#pragma once

#include "engine/tween/Ease.h"
#include "features/rewards/lottery/LotteryBase.h"
#include "game/ui/dialogs/ModalDialog.h"
#include "game/ui/widgets/Rows.h"

struct LotteryRewardDefinition : ModalDialogDefinition {
    explicit LotteryRewardDefinition(std::vector<LotteryFind> finds)
        : ModalDialogDefinition("LotteryRewardPanel"), finds(std::move(finds)) {}
    // And what became of houses that the player had.
    static void Show(std::vector<LotteryFind> finds);
    const std::vector<LotteryFind> finds;
};

class LotteryRewardPanel : public ModalDialog {
    DESCRIBED(LotteryRewardPanel, ModalDialog)
public:
    // The first tap shows all at once.
    void OnClickClose() override;

protected:
    void Fill() override;

private:
    void ShowItem(Parts item, const LotteryFind& find, int index);

    Ref<Rows> uiGrid;
    float showTime = 0.5f, interval = 0.1f;
    Ease showEase = Ease::InOutBack;
    int popping = 0;
};
