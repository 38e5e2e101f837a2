// Short notes below the HUD: a task of the day or of the week is done. Each ends with a spark that flies to the button
// of the tasks.
#pragma once

#include "engine/scene/SceneObject.h"

struct CountedTask;
class Label;

class TaskTipItem : public Component {
    DESCRIBED(TaskTipItem, Component)
public:
    Ref<Label> tipText;
    Ref<SceneObject> showPanel;  // the part with the text
    float timeShowTime = 0.5f, tweenHideTime = 1.8f, timeFadeTime = 0.65f;

    void Show(const std::string& text);

private:
    Routine Play();
};

class TaskCompleteTip : public Component {
    DESCRIBED(TaskCompleteTip, Component)
public:
    Ref<TaskTipItem> cloneItem;

protected:
    void Created() override;

private:
    void OnTaskDone(const CountedTask& task);
    Routine ShowInSight(std::string text);
    std::vector<Ref<TaskTipItem>> tipItems;
};
