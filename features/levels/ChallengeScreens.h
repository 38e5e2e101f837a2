// What a challenge shows: its clock on the HUD, goal and countdown before it, more time for gems, its reward.
#pragma once

#include "engine/scene/SceneObject.h"
#include "game/ui/dialogs/ModalDialog.h"

class ChallengeScreens {
public:
    static void ShowTimer(bool on);
    static void ShowIntro();  // then the countdown
    static void ShowBuyTimePopup();
    static void ShowVictory();
    static void ShowShopTutorial();
    static void ShowChallengeExit();  // in place of the level's options
};

class Component_Ui_LevelTimer : public Component {
    DESCRIBED(Component_Ui_LevelTimer, Component)
public:
    static std::string FormatTimeSpan(float seconds);  // "1m 5s"
    void SetTimerValue(float left, float total, bool isPaused);
    void OnTimerClicked();

protected:
    void EachFrame() override;

private:
    bool isBuyTimeActive = false;
};

class Component_Ui_ModalChallengeIntro : public ModalDialog {
    DESCRIBED(Component_Ui_ModalChallengeIntro, ModalDialog)
protected:
    void Fill() override;
};

class Component_Ui_ModalChallengeCountdown : public ModalDialog {
    DESCRIBED(Component_Ui_ModalChallengeCountdown, ModalDialog)
protected:
    void Fill() override { Run(Count()); }

private:
    Routine Count();
};

class Component_Ui_ModalBuyTime : public ModalDialog {
    DESCRIBED(Component_Ui_ModalBuyTime, ModalDialog)
public:
    void OnClickSure() override;

protected:
    void Fill() override;
};

// The reward itself is owed to the home with the win; here it can be doubled.
class Component_Ui_ChallengeVictory : public ModalDialog {
    DESCRIBED(Component_Ui_ChallengeVictory, ModalDialog)
public:
    void OnDoubleRewardsClicked();

protected:
    void Fill() override;
};

class Modal_ChallengeExit : public ModalDialog {
    DESCRIBED(Modal_ChallengeExit, ModalDialog)
public:
    void OnBuyTimeClicked();
    void OnExitAnywayClicked();
};
