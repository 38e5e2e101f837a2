// The way out of a level: to the map, home, or back to its beginning.
#pragma once

#include "game/ui/dialogs/ModalDialog.h"

class LevelOptions {
public:
    static void Show();  // in a running challenge, after its own question: ChallengeScreens::ShowChallengeExit
    static void LevelOptionsButtonClicked();
};

class Component_Ui_ModalLevelOptions : public ModalDialog {
    DESCRIBED(Component_Ui_ModalLevelOptions, ModalDialog)
public:
    void Event_WorldButtonPressed();
    void Event_CampButtonPressed();
    void Event_ResetLevelButtonPressed();
    void OnClickClose() override;

protected:
    void Fill() override;
};
