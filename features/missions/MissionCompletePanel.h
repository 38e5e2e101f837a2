// Celebrates a completed mission and gives its reward; then what follows it begins.
#pragma once

#include "engine/animation/Animator.h"
#include "engine/ui/Sprite.h"
#include "features/missions/ActiveMission.h"
#include "game/ui/panels/NormalUIPanel.h"
#include "game/ui/widgets/Rows.h"

class MissionCompletePanel : public NormalUIPanel {
    DESCRIBED(MissionCompletePanel, NormalUIPanel)
public:
    // Now, or when its turn comes.
    static void Celebrate(const MissionRef& mission);
    // It is being celebrated.
    static bool IsCurMission(int missionID);

    void OnShow() override;
    void OnHide(bool openNext) override;

private:
    void OnClickClose();
    void AddRewards();
    Routine PlayShow();
    Routine PlayClose(bool openNext);
    void End(bool openNext);

    Ref<Animator> title;  // with "show1" and "show2"
    Ref<Sprite> missionIcon;
    Ref<Widget> showPanel, bottomTran;  // the thing; the rewards
    Ref<Rows> rewardTable;
    Ref<SceneObject> particleObj;
    float timeShowTime = 0.5f, botttomDelayTime = 1, botttomTweenTime = 0.4f, timeFadeTime = 0.65f;

    MissionRef mission;
    bool closeClicked = false;
};
