/*
 * Shows completed missions one at a time and credits their rewards on closing. Celebrate opens the
 * panel at once or puts the mission's id in waiting, from which CelebrateNext takes the oldest
 * when Questions::OpensNext gets to it. Opening plays PlayShow; closing calls AddRewards, plays
 * PlayClose and finishes in End, which hands the mission to Missions::Finish and lets the next
 * waiting view open. isShowTween and closeClicked keep a close from coming too early or twice.
 */
#include "features/missions/MissionCompletePanel.h"

#include "engine/tween/Tweens.h"
#include "features/missions/MissionScrollCtrl.h"
#include "features/missions/Missions.h"
#include "game/assets/AudioManager.h"
#include "game/core/ConstUtils.h"
#include "game/core/Game.h"
#include "game/core/Moments.h"
#include "game/core/Questions.h"
#include "game/ui/flights/Gain.h"
#include "game/ui/panels/UIUtil.h"

DESCRIBE(MissionCompletePanel, title, missionIcon, showPanel, bottomTran, rewardTable, particleObj, timeShowTime,
         botttomDelayTime, botttomTweenTime, timeFadeTime, OnClickClose)

static std::vector<int> waiting;  // missions whose turn is still to come

void MissionCompletePanel::Celebrate(const MissionRef& mission) {
    auto* panel = UIUtil::Get<MissionCompletePanel>(ConstUtils::MissionCompletePanel);
    if (!panel) return;
    if (!UIUtil::MustWait()) {
        panel->mission = mission;
        UIUtil::OpenView(panel);
    } else if (!IsCurMission(mission->missionId) && !std::ranges::count(waiting, mission->missionId))
        waiting.push_back(mission->missionId);
}

// Its name comes after that of the guides, which go first.
static bool CelebrateNext() {
    if (waiting.empty()) return false;
    int next = waiting.front();
    // Removed before the panel opens, so that Celebrate can queue the mission again if it still
    // has to wait.
    waiting.erase(waiting.begin());
    Missions::OpenCompleteMissionPanel(next);
    return true;
}
static const bool joined[]{
    Questions::OpensNext.Join("missions", CelebrateNext),
    Moments::SceneLeft.Join("completed missions", [] { waiting.clear(); }),
};

bool MissionCompletePanel::IsCurMission(int missionID) {
    if (!UIUtil::IsOnShow(ConstUtils::MissionCompletePanel)) return false;
    auto* panel = UIUtil::Get<MissionCompletePanel>(ConstUtils::MissionCompletePanel);
    return panel->mission && panel->mission->missionId == missionID;
}

void MissionCompletePanel::OnShow() {
    if (!mission) throw std::logic_error("no mission was completed");
    NormalUIPanel::OnShow();
    Object().SetActive(true);
    closeClicked = false;
    AudioManager::Instance()->PlayByClipName("SFX_MissionComplete");
    MissionScrollCtrl::ShowIcon(*missionIcon, *mission, 200);
    mission->ShowRewards(*rewardTable);
    Missions::OnRefreshMission();  // its button goes
    Run(PlayShow());
}

Routine MissionCompletePanel::PlayShow() {
    isShowTween = true;  // it can't be closed yet
    showPanel->color.a = bottomTran->color.a = 0;
    particleObj->SetActive(true);
    title->Trigger("show1");
    co_await WaitSeconds(timeShowTime);
    showPanel->color.a = 1;
    // With the defaults this waits 1 - 0.5 = 0.5 seconds, so the rewards begin to fade in one
    // second after the start; from then on the panel can be closed.
    co_await WaitSeconds(botttomDelayTime - timeShowTime);
    isShowTween = false;
    co_await Tweens::FadeTo(bottomTran->Object(), 1, botttomTweenTime);
}

// ---- the reward ----

// Credited and marked together: whenever the game ends, it is paid once.
void MissionCompletePanel::AddRewards() {
    if (std::exchange(mission->isReceived, true)) return;
    int index = 0;
    // Pairs each reward with the row of the same index, which relies on ShowRewards having filled
    // the table in OnShow.
    for (const Reward& reward : mission->Rewards()) Gain(reward, *(*rewardTable)[index++]);
}

void MissionCompletePanel::OnClickClose() {
    if (!isShowTween) OnHide(true);
}

void MissionCompletePanel::OnHide(bool openNext) {
    if (Game::IsChangingScenes) return End(openNext);
    // isShowTween is tested first, so a close that comes too early doesn't set closeClicked and
    // block the later ones.
    if (isShowTween || std::exchange(closeClicked, true)) return;
    AddRewards();
    Run(PlayClose(openNext));
}

Routine MissionCompletePanel::PlayClose(bool openNext) {
    particleObj->SetActive(false);
    title->Trigger("show2");
    Tweens::FadeTo(showPanel->Object(), 0, timeFadeTime);
    co_await Tweens::FadeTo(bottomTran->Object(), 0, timeFadeTime);
    End(openNext);
}

void MissionCompletePanel::End(bool openNext) {
    isShowTween = false;
    Object().SetActive(false);
    NormalUIPanel::OnHide(false);
    if (Game::IsChangingScenes) return;  // what is left follows when the player is back
    // The mission is cleared as it is handed over, and Finish runs before the next view opens.
    if (Missions* here = Missions::Here()) here->Finish(std::exchange(mission, nullptr));
    if (openNext) UIUtil::OpenWaiting();
}
