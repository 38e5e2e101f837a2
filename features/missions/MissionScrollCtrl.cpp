#include "features/missions/MissionScrollCtrl.h"

#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "features/guides/GuideManager.h"
#include "features/missions/MissionCompletePanel.h"
#include "features/missions/MissionUIPanel.h"
#include "features/missions/Missions.h"
#include "game/core/ExtensionUtils.h"
#include "game/core/Moments.h"
#include "game/ui/widgets/UiAtlasUtils.h"

DESCRIBE(MissionScrollCtrl, uiBg, missionItems)

void MissionScrollCtrl::Enabled() { Missions::OnRefreshMission.Add(this, &MissionScrollCtrl::TakeNote); }
void MissionScrollCtrl::Disabled() { Missions::OnRefreshMission.Remove(this, &MissionScrollCtrl::TakeNote); }

// Each second, as the other buttons of the HUD; what is completed while something else is open isn't forgotten.
static const bool looks = Moments::EachSecond.Join("missions", [] { Missions::OnRefreshMission(); });

// Once a frame at most, however much was done in it.
void MissionScrollCtrl::EachFrame() {
    if (std::exchange(isStale, false)) Refresh();
}

void MissionScrollCtrl::Refresh() {
    const Missions* here = Missions::Here();
    std::vector<MissionRef> newestFirst;
    if (here)
        for (const MissionRef& each : here->Active())
            if (!MissionCompletePanel::IsCurMission(each->missionId)) newestFirst.insert(newestFirst.begin(), each);
    uiBg->SetActive(!newestFirst.empty());
    // Beside the other buttons, or in their place while there are none.
    auto& buttons = Object().Parent()->Find("Buttons")->Children();
    bool isAlone = std::ranges::none_of(buttons, [](SceneObject* each) { return each->IsActive(); });
    uiBg->Get<Widget>()->left.offset = isAlone ? 24 : 196;
    missionItems->Show(newestFirst, [this](Parts row, const MissionRef& mission) {
        row.whole.SetName("MissionBtnItem" + std::to_string(mission->missionId));
        row.Shown("Content", mission->isPresented);
        if (mission->missionData->isWaterDrop) UNBUILT("the water drops' picture, red mark and panel");
        ShowIcon(row.Get<Sprite>("Content/Icon"), *mission, 92);
        row.Text("Content/Count/Text", mission->CountText());
        row.OnClick("Content", [this, mission] { OnClickUIItem(mission); });
    });
    for (const MissionRef& each : std::vector(newestFirst.rbegin(), newestFirst.rend()))
        if (each->CanReceive() && each->isPresented) MissionCompletePanel::Celebrate(each);
}

void MissionScrollCtrl::ShowIcon(Sprite& icon, const ActiveMission& mission, float size) {
    if (mission.missionData->definition)
        UiAtlasUtils::SetCreateItemSpriteByType(icon, mission.missionData->definition, size,
                                                SpriteSizeType::WidthAndHeight, true);
}

void MissionScrollCtrl::OnClickUIItem(const MissionRef& mission) {
    if (GuideManager::IsCanClickMission() && !mission->missionData->isWaterDrop) MissionUIPanel::Open(mission);
}

SceneObject* MissionScrollCtrl::GetMissionItem(int missionID) const {
    return missionItems->Object().Find("MissionBtnItem" + std::to_string(missionID));
}
void MissionScrollCtrl::ForceRePosition() {
    Object().GetInChildren<ScrollView>(SceneObject::WithInactive)->ResetPosition();
}
