// The dialog of the quest: what the visitor asks for, what she gives, and the trade.
#pragma once

#include "game/ui/dialogs/ModalDialog.h"

class Modal_DailyQuest : public ModalDialog {
    DESCRIBED(Modal_DailyQuest, ModalDialog)
public:
    static void Show();
    static bool Hide();  // whether it was open

protected:
    void Fill() override;

private:
    void OnGiveNow();
    void OnCollectReward();
};
