// The world map's HUD: the stars earned, the way to the camp, and the panel of the chosen level.
#pragma once

#include "features/worldmap/Component_Ui_LevelInfoPanel.h"
#include "game/core/Singletons.h"
#include "game/ui/dialogs/ModalDialog.h"

class WorldMap_UIEventHandler : public Component, public USingletonMono<WorldMap_UIEventHandler> {
    DESCRIBED(WorldMap_UIEventHandler, Component)
public:
    Ref<Component_Ui_LevelInfoPanel> LevelInfoPanelScript;
    Ref<Label> Label_StarCount;
    Ref<SceneObject> CampUIButtonArrow, rewardedVideoButton, RateButtonObj;

    void UpdateUI();
    void UpdateRewardedVideoButton();
    void ToggleCampLevelButtonArrow(bool on) { CampUIButtonArrow->SetActive(on); }

    void Event_StarCountPressed();
    void CampButtonClicked();
    void SettingsButtonClicked();
    void WatchRewardedVideoButtonClicked();
    void RateButtonClicked();

protected:
    void Started() override { UpdateUI(); }

private:
    void WatchRewardedVideoConfirmed();
};

// Offers energy for a film, and brings it.
class Component_Ui_ModalEarnChalice : public ModalDialog {
    DESCRIBED(Component_Ui_ModalEarnChalice, ModalDialog)
public:
    Ref<Label> amount;

protected:
    void Fill() override;
};

// What the last level gave, beside the way home; there as long as that is something.
class Component_Ui_LevelLootWorldButton : public Component {
    DESCRIBED(Component_Ui_LevelLootWorldButton, Component)
public:
    static inline int CurrentLevelRewardCount = -1;  // 0 once a level begins
    static void Count();                             // one more waits at home
    Ref<Label> m_labelCount;

    void ShowCount();
    void Event_Pressed();

protected:
    void Started() override { ShowCount(); }
};
