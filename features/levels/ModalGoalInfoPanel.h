// A goal's chain: from what the thing that it asks for is made.
#pragma once

#include "game/ui/dialogs/PopupManager.h"

class Component_Ui_DrawnObjectIcon;
class Goal;
class Label;
class MatchObjectDefinition;
class Sprite;

class GoalInfoDefinition : public ModalDialogDefinition {
public:
    explicit GoalInfoDefinition(int goalIndex) : ModalDialogDefinition("GoalInfoPanel"), goalIndex(goalIndex) {}
    int goalIndex;  // of the goals in play
};

class ModalGoalInfoPanel : public Component, public IModalDialog {
    DESCRIBED(ModalGoalInfoPanel, Component)
public:
    void InitFromDefinition(ModalDialogDefinition& definition) override;
    // Shows the player the first step of the chain that lies on the board.
    void OnClickTo();
    void Hide();

protected:
    void Disabled() override { Object().Destroy(); }

private:
    void ShowChain(const MatchObjectDefinition& kind);

    Ref<Label> Universal_Goals_GoalTitle, Universal_Goals_GoalText, Universal_Goals_ObjectiveCount;
    Ref<Sprite> GoalIcon;
    Ref<SceneObject> chainPanel, table, item, tipObj, toBtn;
    const MatchObjectDefinition* matchObjectDefinition = nullptr;
};
