#include "features/missions/MissionCompletePanel.h"

#include "engine/tween/Tweens.h"
#include "features/missions/MissionScrollCtrl.h"
#include "features/missions/Missions.h"
#include "game/assets/AudioManager.h"
#include "game/core/ConstUtils.h"
#include "game/core/Game.h"
#include "game/ui/flights/Gain.h"
#include "game/ui/panels/Breather.h"
#include "game/ui/panels/UIUtil.h"

DESCRIBE(MissionCompletePanel, title, things, showPanel, bottomTran, rewardTable, particleObj, timeShowTime,
         botttomDelayTime, botttomTweenTime, timeFadeTime, OnClickClose)

static std::vector<MissionRef> due;  // told anew each second

void MissionCompletePanel::Celebrate(const std::vector<MissionRef>& done) {
    due = done;
    if (due.empty()) return;
    Breather::Then("completed missions", [] {
        if (!due.empty()) UIUtil::OpenView(UIUtil::GetNormalUIPanel(ConstUtils::MissionCompletePanel));
    });
}

bool MissionCompletePanel::IsCurMission(int missionID) {
    if (!UIUtil::IsOnShow(ConstUtils::MissionCompletePanel)) return false;
    auto* panel = UIUtil::Get<MissionCompletePanel>(ConstUtils::MissionCompletePanel);
    return std::ranges::count(panel->missions, missionID, [](const MissionRef& each) { return each->missionId; });
}

void MissionCompletePanel::OnShow() {
    constexpr size_t most = 4;
    missions = std::exchange(due, {});
    if (missions.empty()) throw std::logic_error("no mission was completed");
    if (missions.size() > most) missions.resize(most);  // the others are told of again
    NormalUIPanel::OnShow();
    Object().SetActive(true);
    closeClicked = false;
    AudioManager::Instance()->PlayByClipName("SFX_MissionComplete");
    things->Show(missions, [](Parts thing, const MissionRef& mission) {
        MissionScrollCtrl::ShowIcon(thing.Get<Sprite>("Icon"), *mission, 200);
    });
    ActiveMission::ShowRewards(*rewardTable, missions);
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
    co_await WaitSeconds(botttomDelayTime - timeShowTime);
    isShowTween = false;
    co_await Tweens::FadeTo(bottomTran->Object(), 1, botttomTweenTime);
}

// ---- the reward ----

// Credited and marked together: whenever the game ends, it is paid once.
void MissionCompletePanel::AddRewards() {
    if (missions.front()->isReceived) return;
    for (const MissionRef& each : missions) each->isReceived = true;
    int index = 0;
    for (const Reward& reward : ActiveMission::RewardsOf(missions)) Gain(reward, *(*rewardTable)[index++]);
}

void MissionCompletePanel::OnClickClose() {
    if (!isShowTween) OnHide(true);
}

void MissionCompletePanel::OnHide(bool openNext) {
    if (Game::IsChangingScenes) return End(openNext);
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
    if (Missions* here = Missions::Here())
        for (const MissionRef& each : std::exchange(missions, {})) here->Finish(each);
    if (openNext) UIUtil::OpenWaiting();
}
