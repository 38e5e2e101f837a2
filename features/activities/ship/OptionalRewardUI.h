// Prizes to choose from: a level may have two offers, and of each the player takes one thing. The window closes once he
// has chosen everywhere; until the level is received he may come back and choose anew.
#pragma once

#include "game/ui/dialogs/ModalDialog.h"
#include "game/ui/widgets/Rows.h"

struct TrackLevel;

struct OptionalRewardDefinition : ModalDialogDefinition {
    explicit OptionalRewardDefinition(int level) : ModalDialogDefinition("OptionalRewardUI"), level(level) {
        CloseWithExternalTap = showAfterNormalUI = false;
    }
    int level;  // of the event that runs
};

class OptionalRewardUI : public ModalDialog {
    DESCRIBED(OptionalRewardUI, ModalDialog)
public:
    Ref<Rows> topGrid, bottomGrid;  // what the level gives; what there is to choose from

    static bool AllRewardSelected(const TrackLevel& level);
    void OnClickSure() override;  // takes what is marked
    void OnClickClose() override;

protected:
    void Fill() override;

private:
    const TrackLevel& Level() const;
    void OnClickOptionItem(int slot);
    void OnClickShowItem(int index);
    void Save();
    void Hint();
    int curTopItem = -1, curShowItem = -1;
};
