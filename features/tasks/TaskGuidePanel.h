// Explains the current guide task by a picture, leads to where it can be done, and gives its reward.
#pragma once

#include "game/ui/panels/SlidingPanel.h"

class TaskGuidePanel : public SlidingPanel {
    DESCRIBED(TaskGuidePanel, SlidingPanel)
public:
    Ref<SceneObject> contentParent;

    void OnShow() override;
    void OnHide(bool openNext) override;
    void OnClickFind();
    void OnClickReceive();

protected:
    void Fill() override;

private:
    void ShowContent(const std::string& resPath);
    Ref<SceneObject> content;
    int curTaskId = 0;
};
