/*
 * Shows a card for each new mission, flies the icons to the mission list, and then starts what
 * belongs to the missions. Present fills addMissions, OnShow moves them to newMissionItems, and
 * End empties those and marks the missions as presented. The flag isShowTween is shared by the
 * opening and the flights and keeps the panel from being closed during either.
 */
#include "features/missions/NewMissionPanel.h"

#include "engine/animation/Animator.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Sprite.h"
#include "features/buildings/WorkerManager.h"
#include "features/guides/GuideManager.h"
#include "features/missions/MissionScrollCtrl.h"
#include "features/missions/Missions.h"
#include "game/assets/AudioManager.h"
#include "game/core/ConstUtils.h"
#include "game/core/Game.h"
#include "game/ui/panels/UIUtil.h"

// When this mission has been presented, End lets the worker fly in.
static constexpr int missionOfFirstWorker = 5;

DESCRIBE(NewMissionPanel, bgObj, windowTran, uiTable, delayTextTime, moveTime, OnClose)

void NewMissionPanel::Present(const std::vector<MissionRef>& missions) {
    auto* panel = missions.empty() ? nullptr : UIUtil::Get<NewMissionPanel>(ConstUtils::NewMissionPanel);
    if (!panel) return;
    // Put in front and reversed, so the newest comes first: with A, B waiting, C, D make it D, C,
    // A, B.
    panel->addMissions.insert(panel->addMissions.begin(), missions.rbegin(), missions.rend());
    UIUtil::OpenView(panel);
}

void NewMissionPanel::OnShow() {
    if (addMissions.empty()) return UIUtil::CloseView(this, true);  // it has shown them already
    NormalUIPanel::OnShow();
    Object().SetActive(true);
    bgObj->SetActive(true);
    windowTran->SetActive(true);
    // Emptying the queue here leaves missions that come while the cards are up for the next
    // opening.
    newMissionItems = std::exchange(addMissions, {});
    uiTable->Show(newMissionItems, [](Parts card, const MissionRef& mission) {
        MissionScrollCtrl::ShowIcon(card.Get<Sprite>("Thing/Icon"), *mission, 150);
        card.Term("Text", MissionScrollCtrl::TermOf(*mission));
        card.Shown("Text", false);
        card.whole.Get<Animator>()->Trigger("show1");
    });
    AudioManager::Instance()->PlayByClipName("SFX_NewMission");
    if (auto* list = MissionScrollCtrl::Instance().Get()) list->ForceRePosition();
    Run(PlayShow());
}

Routine NewMissionPanel::PlayShow() {
    isShowTween = true;  // it can't be closed yet
    co_await WaitSeconds(delayTextTime);
    for (int i = 0; i < uiTable->Count(); ++i) (*uiTable)[i]->Find("Text")->SetActive(true);
    isShowTween = false;
}

void NewMissionPanel::OnClose() {
    if (!isShowTween) OnHide(true);
}

void NewMissionPanel::OnHide(bool openNext) {
    // No flights when the scene goes: the missions are still marked as presented, but at once.
    if (Game::IsChangingScenes) return End(openNext);
    if (isShowTween) return;
    // Raised again for the flights, so that a second close can't start them twice. End lowers it.
    isShowTween = true;
    Run(PlayFlights(openNext));
}

Routine NewMissionPanel::PlayFlights(bool openNext) {
    MissionScrollCtrl* list = MissionScrollCtrl::Instance().Get();
    for (int i = 0; i < uiTable->Count(); ++i) {
        // Card i belongs to newMissionItems[i], as the table was filled from that list. A mission
        // without a place in the list gets no flight.
        SceneObject* place = list ? list->GetMissionItem(newMissionItems[size_t(i)]->missionId) : nullptr;
        if (!place) continue;
        SceneObject& shown = *(*uiTable)[i]->Find("Thing/Icon");
        // The copy hangs on the panel itself, not on the card, so it stays visible when the window
        // is hidden below.
        SceneObject& icon = SceneObject::Copy(shown, &Object());
        icon.SetPosition(shown.Position());
        Tweens::MoveTo(icon, place->Position(), moveTime).InWorld().Ease(Ease::InOutSine).RealTime();
        Tweens::ScaleTo(icon, 0.6f, moveTime).Ease(Ease::InOutSine).RealTime().OnEnd(&icon, [&icon] {
            icon.Destroy();
        });
    }
    bgObj->SetActive(false);
    windowTran->SetActive(false);
    co_await WaitSeconds(moveTime);
    End(openNext);
}

// In the list from now on, with the talks that begin them.
void NewMissionPanel::End(bool openNext) {
    // The base class is told not to open the next view. That is left to the last line, after the
    // guides have had their chance to start.
    isShowTween = false;
    Object().SetActive(false);
    NormalUIPanel::OnHide(false);
    // Taken out first, so that the loops run over a list of their own whatever the calls below do
    // to the panel.
    std::vector<MissionRef> missions = std::exchange(newMissionItems, {});
    for (const MissionRef& each : missions) each->isPresented = true;
    // Guides point at the new buttons, so these come first.
    if (auto* list = MissionScrollCtrl::Instance().Get(); list && !Game::IsChangingScenes) list->Refresh();
    for (const MissionRef& each : missions) {
        // Asked again for each mission, so a scene change that begins on the way stops the rest.
        if (Game::IsChangingScenes) break;
        if (each->missionId == missionOfFirstWorker) WorkerManager::FlyWorker();
        if (each->missionData->HasStartTriggleGuide()) GuideManager::TriggerGuide(each->missionData->initTalkID);
    }
    Missions::OnRefreshMission();
    if (openNext && !Game::IsChangingScenes) UIUtil::OpenWaiting();
}
