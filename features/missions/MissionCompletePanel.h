// Celebrates completed missions, those that are due together, and gives their rewards; then what follows them begins.
#pragma once

#include "engine/animation/Animator.h"
#include "engine/ui/Sprite.h"
#include "features/missions/ActiveMission.h"
#include "game/ui/panels/NormalUIPanel.h"
#include "game/ui/widgets/Rows.h"

class MissionCompletePanel : public NormalUIPanel {
    DESCRIBED(MissionCompletePanel, NormalUIPanel)
public:
    // All that are completed now. Told again each second, until their turn comes.
    static void Celebrate(const std::vector<MissionRef>& done);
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

    Ref<Animator> title;                // with "show1" and "show2"
    Ref<Widget> showPanel, bottomTran;  // what they were about; the rewards
    Ref<Rows> things, rewardTable;
    Ref<SceneObject> particleObj;
    float timeShowTime = 0.5f, botttomDelayTime = 1, botttomTweenTime = 0.4f, timeFadeTime = 0.65f;

    std::vector<MissionRef> missions;
    bool closeClicked = false;
};
