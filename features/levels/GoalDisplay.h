// The star goals of the level at the edge of the screen, and the panel that tells more about one of them.
#pragma once

#include <memory>

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/core/Singletons.h"

class Component_Ui_CloseWithExternalTap;
class Goal;
class PriceTag;

class GoalDisplay : public Component, public USingletonMono<GoalDisplay> {
    DESCRIBED(GoalDisplay, Component)
public:
    // The goals in play have changed.
    void SetLevelGoals();

    // ---- news of a goal; not of those of fog ----
    void GoalProgressedButNotComplete(const Goal& goal);
    void CompleteGoal(const Goal& goal, float delay);

    // ---- clicks ----
    void Goal1_InfoPanelToggle() { ToggleGoalInfoPanel(0); }
    void Goal2_InfoPanelToggle() { ToggleGoalInfoPanel(1); }
    void Goal3_InfoPanelToggle() { ToggleGoalInfoPanel(2); }
    void ToggleGoalInfoPanel(int slot);
    void HideGoalInfoPanel();
    void OnNextQuestClick();
    void OnShowChain();

protected:
    void Disabled() override;
    void EachFrame() override;

private:
    static constexpr int k_NO_ACTIVE_GOAL_PANEL = -1;
    using Parts = std::vector<Ref<SceneObject>>;

    std::shared_ptr<Goal> GoalIn(int slot) const;
    void SetGoalButtonState(int slot);
    void FillPanel();
    bool IsInfoPanelOpen() const {
        return m_activeGoalInfoPanel != k_NO_ACTIVE_GOAL_PANEL && Universal_Goals_InfoPanel;
    }
    Routine Celebrate(std::shared_ptr<Goal> goal, float delay);

    // ---- for each slot ----
    Parts GoalButtons, GoalButtons_Empty, GoalButtons_Full, GoalStarNewLabels;
    std::vector<Ref<Sprite>> GoalIcons;
    std::vector<Ref<Label>> GoalCounts;

    // ---- the panel ----
    int m_activeGoalInfoPanel = k_NO_ACTIVE_GOAL_PANEL;
    Ref<Component_Ui_CloseWithExternalTap> closer;
    Ref<SceneObject> Universal_Goals_InfoPanel, Universal_Goals_CompleteStamp, Universal_Goals_NextGoalButton,
        Universal_Goals_RewardContainerObj, GoalIcon_Container;
    Ref<PriceTag> SkipQuestPanel;
    Ref<Label> Universal_Goals_GoalTitle, Universal_Goals_GoalText, Universal_Goals_HelpText,
        Universal_Goals_ObjectiveCount, Universal_Goals_RewardItemName;
    Ref<Sprite> UniversalGoals_RewardIcon, GoalIcon;
};
