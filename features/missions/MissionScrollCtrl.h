// The missions at the edge of the HUD: a button for each, the newest on top. One that is done is celebrated.
#pragma once

#include "features/missions/ActiveMission.h"
#include "game/core/Singletons.h"
#include "game/ui/widgets/Rows.h"

class Sprite;

class MissionScrollCtrl : public Component, public USingletonMono<MissionScrollCtrl> {
    DESCRIBED(MissionScrollCtrl, Component)
public:
    // Its button, called "MissionBtnItem" and its id, or none. The beach's is called "MissionBtnItemWaterDrop".
    SceneObject* GetMissionItem(int missionID) const;
    // The picture of the mission's thing, fitted into so many units.
    static void ShowIcon(Sprite& icon, const ActiveMission& mission, float size);
    static std::string TermOf(const ActiveMission& mission);  // what it is, on its card
    void ForceRePosition();                                   // back to the top, where new ones arrive
    void Refresh();

protected:
    void Enabled() override;
    void Disabled() override;
    void EachFrame() override;

private:
    void TakeNote() { isStale = true; }
    void OnClickUIItem(const MissionRef& mission);

    Ref<SceneObject> uiBg;  // all of it
    Ref<Rows> missionItems;
    bool isStale = true;
};
