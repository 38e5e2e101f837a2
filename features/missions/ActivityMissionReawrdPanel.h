// What an island pays once all its missions are done: the left half for nothing, the right one with a pack.
#pragma once

#include "game/ui/panels/SlidingPanel.h"

class ActivityMissionReawrdPanel : public SlidingPanel {
    DESCRIBED(ActivityMissionReawrdPanel, SlidingPanel)
public:
    void OnReceiveLeft();
    void OnBuyRight();

protected:
    void Fill() override;
};
