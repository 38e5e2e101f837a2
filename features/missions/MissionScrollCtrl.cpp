/*
 * Keeps the column of mission buttons at the edge of the HUD in step with the active missions of
 * the current land. A change merely marks the column stale through OnRefreshMission; EachFrame
 * then rebuilds all of it. The rebuild is also what starts the celebration of missions whose
 * reward can be received. Missions that stand for an event take picture, text and click from the
 * event's manager instead of their own row.
 */
#include "features/missions/MissionScrollCtrl.h"

#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "features/activities/schedule/MainlandActivityManager.h"
#include "features/guides/GuideManager.h"
#include "features/missions/MissionCompletePanel.h"
#include "features/missions/MissionUIPanel.h"
#include "features/missions/Missions.h"
#include "game/core/ExtensionUtils.h"
#include "game/core/Moments.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/widgets/UiAtlasUtils.h"

DESCRIBE(MissionScrollCtrl, uiBg, missionItems)

void MissionScrollCtrl::Enabled() { Missions::OnRefreshMission.Add(this, &MissionScrollCtrl::TakeNote); }
// Must mirror Enabled, so that the event holds no call to a column that is switched off.
void MissionScrollCtrl::Disabled() { Missions::OnRefreshMission.Remove(this, &MissionScrollCtrl::TakeNote); }

// Each second, as the other buttons of the HUD; what is completed while something else is open isn't forgotten.
static const bool looks = Moments::EachSecond.Join("missions", [] { Missions::OnRefreshMission(); });

// What stands for an event shows that one's picture and text, and opens its panel.
static const MainActivityInfo* EventOf(const ActiveMission& mission) {
    // Null marks an ordinary mission; the callers branch on that.
    return mission.missionData->isWaterDrop ? MainlandActivityManager::waterDropMgr.infoData : nullptr;
}
static std::string NameOf(const ActiveMission& mission) {
    // GetMissionItem searches by the same name, so button and search must both go through here.
    // Mission 12 has "MissionBtnItem12".
    return "MissionBtnItem" + (mission.missionData->isWaterDrop ? "WaterDrop" : std::to_string(mission.missionId));
}
std::string MissionScrollCtrl::TermOf(const ActiveMission& mission) {
    const MainActivityInfo* event = EventOf(mission);
    return event ? event->taskDes : mission.missionData->kind;
}

// Once a frame at most, however much was done in it.
void MissionScrollCtrl::EachFrame() {
    // The flag is cleared before the rebuild, so a change told during Refresh marks the column
    // stale again and is drawn in the next frame.
    if (std::exchange(isStale, false)) Refresh();
}

void MissionScrollCtrl::Refresh() {
    const Missions* here = Missions::Here();
    std::vector<MissionRef> newestFirst;
    // Inserting at the front turns the list round: missions added as 1, 2, 3 are shown as 3, 2, 1.
    // The one that MissionCompletePanel has in hand gets no button.
    if (here)
        for (const MissionRef& each : here->Active())
            if (!MissionCompletePanel::IsCurMission(each->missionId)) newestFirst.insert(newestFirst.begin(), each);
    // Events go to the top; being stable, this keeps the others newest first.
    std::ranges::stable_partition(newestFirst, [](const MissionRef& each) { return each->missionData->isWaterDrop; });
    uiBg->SetActive(!newestFirst.empty());
    // Beside the other buttons, or in their place while there are none.
    auto& buttons = Object().Parent()->Find("Buttons")->Children();
    bool isAlone = std::ranges::none_of(buttons, [](SceneObject* each) { return each->IsActive(); });
    Widget& list = *uiBg->Get<Widget>();
    list.left.offset = isAlone ? 24 : 196;
    // No longer than what it shows: taps beside that are for the board.
    constexpr int row = 176, overhang = 16, fits = 5;
    const int count = int(newestFirst.size());
    // Three buttons put the lower edge 3 * 176 + 16 = 544 units under the top's offset. From six
    // on it is fixed at the other anchor, and the column grows no further.
    list.bottom = count <= fits ? Anchor(1, list.top.offset - row * count - overhang) : Anchor(0, 330);
    missionItems->Show(newestFirst, [this](Parts row, const MissionRef& mission) {
        row.whole.SetName(NameOf(*mission));
        // A mission whose card hasn't been shown yet already has its button, so the place exists
        // and can be found, but its content stays hidden.
        row.Shown("Content", mission->isPresented);
        const MainActivityInfo* event = EventOf(*mission);
        ShowIcon(row.Get<Sprite>("Content/Icon"), *mission, 92);
        row.Text("Content/Count/Text", event ? ScriptLocalization::Get(event->taskDes) : mission->CountText());
        row.Shown("Content/RedMark", event && MainlandActivityManager::waterDropMgr.HaveRed());
        // The lambda holds its own reference, so the mission outlives its removal from the list
        // for as long as the button can be clicked.
        row.OnClick("Content", [this, mission] { OnClickUIItem(mission); });
    });
    // Backwards, so the oldest is celebrated first and events come last. One that isn't presented
    // yet is left for a later refresh.
    for (const MissionRef& each : std::vector(newestFirst.rbegin(), newestFirst.rend()))
        if (each->CanReceive() && each->isPresented) MissionCompletePanel::Celebrate(each);
}

// A mission with neither an event nor a definition leaves the icon untouched.
void MissionScrollCtrl::ShowIcon(Sprite& icon, const ActiveMission& mission, float size) {
    if (const MainActivityInfo* event = EventOf(mission)) {
        UiAtlasUtils::SetSpriteByAtlas(icon, event->uiIconPath, true);
        ExtensionUtils::SetSpriteByType(icon, size, SpriteSizeType::WidthAndHeight);
    } else if (mission.missionData->definition)
        UiAtlasUtils::SetCreateItemSpriteByType(icon, mission.missionData->definition, size,
                                                SpriteSizeType::WidthAndHeight, true);
}

// While a guide runs, an event can be opened only if that guide is the event's own starting talk;
// ordinary missions ask GuideManager instead.
void MissionScrollCtrl::OnClickUIItem(const MissionRef& mission) {
    if (!mission->missionData->isWaterDrop) {
        if (GuideManager::IsCanClickMission()) MissionUIPanel::Open(mission);
    } else if (!GuideManager::isGuiding() || GuideManager::IsRunning(mission->missionData->initTalkID))
        MainlandActivityManager::waterDropMgr.OpenPanel();
}

// Null too for a mission that was just added: its button appears only with the next Refresh.
SceneObject* MissionScrollCtrl::GetMissionItem(int missionID) const {
    const Missions* here = Missions::Here();
    const MissionRef mission = here ? here->Find(missionID) : nullptr;
    return mission ? missionItems->Object().Find(NameOf(*mission)) : nullptr;
}
void MissionScrollCtrl::ForceRePosition() {
    // Inactive objects are searched as well, because Refresh switches uiBg off while there is
    // nothing to show.
    Object().GetInChildren<ScrollView>(SceneObject::WithInactive)->ResetPosition();
}
