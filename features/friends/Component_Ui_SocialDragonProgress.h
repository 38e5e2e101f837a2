// The dragon that friends earn together: how many are left, and what it is about. Nobody earns any.
#pragma once

#include <string>

#include "engine/scene/Component.h"

class Component_Ui_DrawnObjectIcon;
class Label;

class Component_Ui_SocialDragonProgress : public Component {
    DESCRIBED(Component_Ui_SocialDragonProgress, Component)
public:
    static inline int SocialDragonClaimLimit = 9;

    Ref<Component_Ui_DrawnObjectIcon> RewardIcon;
    Ref<Label> ProgressLabel, DragonsLeft;

    void UpdateUI();
    void AwardDragon();
    void OnSocialDragonClicked();

protected:
    void Created() override;
    void Enabled() override;

private:
    void Tell(const std::string& text) const;
    std::string _rewardId;  // once it shows one
};
