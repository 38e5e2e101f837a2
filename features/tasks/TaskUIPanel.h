// The player's tasks: of the day, of the week, and the newcomers'.
#pragma once

#include "game/ui/panels/SlidingPanel.h"

class TaskTabMenu;
struct CountedTask;

class TaskUIPanel : public SlidingPanel {
    DESCRIBED(TaskUIPanel, SlidingPanel)
public:
    void OnShow() override;
    // What can be claimed stands on top, what was claimed at the end.
    static std::vector<CountedTask> ReadyFirst(std::vector<CountedTask> tasks);
    // All of a row but its rewards and buttons' answers; the template is "TaskRow".
    static void ShowTask(Parts row, const CountedTask& task);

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
