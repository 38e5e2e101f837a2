// What people of an island wish for, up close: what they need, what they give for it, and the button that hands it
// over.
#pragma once

#include "game/ui/panels/SlidingPanel.h"

class ActivityRole;
class MatchObjectDefinition;

class ActivityRolePanel : public SlidingPanel {
    DESCRIBED(ActivityRolePanel, SlidingPanel)
public:
    static void Open(int roleID);

    void ClickCollect();
    void OnClickTip();

protected:
    void Fill() override;
    bool GetIsActiveAtIndex(int tab) const override;

private:
    ActivityRole* Role() const;
    bool isAlone = false;  // where people are freed each is shown without the others
    int roleID = 1;
};

// How to make what frees somebody.
class ActivityRoleHelpPanel : public SlidingPanel {
    DESCRIBED(ActivityRoleHelpPanel, SlidingPanel)
public:
    static void Open(ActivityRole& frozen);

protected:
    void Fill() override;

private:
    Ref<ActivityRole> frozen;
};
