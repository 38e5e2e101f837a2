// Presents new missions: a card for each. When the player has seen them, they fly to their places in the list.
#pragma once

#include "features/missions/ActiveMission.h"
#include "game/ui/panels/NormalUIPanel.h"
#include "game/ui/widgets/Rows.h"

class NewMissionPanel : public NormalUIPanel {
    DESCRIBED(NewMissionPanel, NormalUIPanel)
public:
    // Now, or when its turn comes; those that come until then join in.
    static void Present(const std::vector<MissionRef>& missions);

    void OnShow() override;
    void OnHide(bool openNext) override;

private:
    void OnClose();
    Routine PlayShow();
    Routine PlayFlights(bool openNext);
    void End(bool openNext);

    Ref<SceneObject> bgObj, windowTran;
    Ref<Rows> uiTable;  // a card for each
    float delayTextTime = 0.5f, moveTime = 1;

    std::vector<MissionRef> addMissions;      // that wait for their turn
    std::vector<MissionRef> newMissionItems;  // that it shows
};
