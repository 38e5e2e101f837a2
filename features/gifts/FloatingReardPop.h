// What a drifting gift offers: one of several things, for watching a film.
#pragma once

#include <vector>

#include "game/economy/Reward.h"
#include "game/ui/dialogs/ModalDialog.h"

class FloatingRewardDefinition : public ModalDialogDefinition {
public:
    explicit FloatingRewardDefinition(std::vector<Reward> creates)
        : ModalDialogDefinition("FloatingRewardPop"), creates(std::move(creates)) {}
    std::vector<Reward> creates;
};

class FloatingReardPop : public ModalDialog {
    DESCRIBED(FloatingReardPop, ModalDialog)

protected:
    void Fill() override;

private:
    void Choose(const Reward& chosen);
    bool isWatching = false;
};
