// Tells what a mission asks for and pays, and leads to where it can be done.
#pragma once

#include "features/missions/ActiveMission.h"
#include "game/ui/panels/SlidingPanel.h"

class MissionUIPanel : public SlidingPanel {
    DESCRIBED(MissionUIPanel, SlidingPanel)
public:
    static void Open(const MissionRef& mission);

protected:
    void Fill() override;

private:
    void OnClickFind();
    MissionRef mission;
};
