// The player's tasks: of the day, of the week, and the newcomers'.
#pragma once

#include "game/ui/panels/SlidingPanel.h"

class TaskTabMenu;

class TaskUIPanel : public SlidingPanel {
    DESCRIBED(TaskUIPanel, SlidingPanel)
public:
    void OnShow() override;

protected:
    void Created() override;
    void Fill() override;
    bool GetIsActiveAtIndex(int tab) const override;
    bool TabRedShow(int tab) const override;

private:
    void OnCount();
    void FadeIn(TaskTabMenu& tab);
    std::vector<Ref<TaskTabMenu>> tabs;
};
