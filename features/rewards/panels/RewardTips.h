// Windows of races and passes that tell what was won or can be won.
#pragma once

#include "features/rewards/RewardDataItem.h"
#include "game/ui/panels/SlidingPanel.h"

class MatchObjectDefinition;

// A window in front of the panel that it belongs to. The back key closes it first.
class InnerWindow : public Component {
    DESCRIBED(InnerWindow, Component)
public:
    void OnClickClose();
    Callback<> closed;  // once

protected:
    void Enabled() override;
    void EachFrame() override;
    void Disabled() override;
};

// What the last race has brought. All of it is the player's by then.
class RewardTips : public InnerWindow {
    DESCRIBED(RewardTips, InnerWindow)
public:
    void InitInfo(std::vector<RewardDataItem> won);
    void OnShow() { Object().SetActive(true); }

private:
    Ref<Rows> uiGrid;
};

namespace Enums {
ENUMERATION(RewardTierID, Free, Elite, Exalted)
}

// A line of what a pass gives: grey without the pass that its tier needs.
class Component_Ui_RewardScrollItem : public Component {
    DESCRIBED(Component_Ui_RewardScrollItem, Component)
public:
    void SetInfo(const MatchObjectDefinition& kind, Enums::RewardTierID tier, bool isEnabled);
};

// A picture with a hint while the mouse is over it.
class Component_RewardObject : public Component {
    DESCRIBED(Component_RewardObject, Component)
public:
    void OnHover(bool isOver) {
        if (tooltip) tooltip->SetActive(isOver);
    }

private:
    Ref<SceneObject> tooltip;
};

class RewardsPanel : public SlidingPanel {
    DESCRIBED(RewardsPanel, SlidingPanel)
protected:
    void Fill() override {}
};
