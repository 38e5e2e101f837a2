/*
 * Shows a single mission in a sliding panel, with its count, its rewards and either the chain that
 * leads to the wanted thing or a text. Open stores the mission before the view is opened, because
 * Fill and the find button both read it from the panel.
 */
#include "features/missions/MissionUIPanel.h"

#include "engine/ui/Sprite.h"
#include "features/guides/GuideManager.h"
#include "features/missions/MergeUIItem.h"
#include "features/missions/MissionScrollCtrl.h"
#include "features/missions/Missions.h"
#include "game/objects/definitions/DiscoveryChainManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/panels/UIUtil.h"

DESCRIBE(MissionUIPanel, OnClickFind)

void MissionUIPanel::Open(const MissionRef& mission) {
    auto* panel = UIUtil::Get<MissionUIPanel>(ConstUtils::MissionUIPanel);
    // A panel that is already showing keeps its mission; a second call changes nothing.
    if (!panel || panel->isOnShow) return;
    // Fill follows the definition untested when the row shows its chain, so a mission without one
    // is turned away here.
    if (!mission->missionData->definition) return Log::Error("获取合成数据失败：{}", mission->missionData->prefabName);
    panel->mission = mission;
    UIUtil::OpenView(panel);
}

void MissionUIPanel::Fill() {
    if (!mission) return;
    const MissionRow& row = *mission->missionData;
    Parts parts(*dialog);
    parts.Term("Title", row.title);
    MissionScrollCtrl::ShowIcon(parts.Get<Sprite>("Thing/Icon"), *mission, 200);
    parts.Text("Thing/Count", mission->CountText());

    parts.Shown("Chain", row.showsChain);
    parts.Shown("Text", !row.showsChain);
    if (row.showsChain) {
        std::vector<MatchObjectDefinition*> chain;
        // A thing without a chain leaves the list empty; then no cell is filled and chain.back()
        // is never reached.
        if (row.definition->ChainObj) chain = row.definition->ChainObj->ChainMatchObjectDefinition();
        const MatchObjectDefinition* previous = nullptr;
        parts.Get<Rows>("Chain").Show(chain, [&](Parts cell, const MatchObjectDefinition* step) {
            cell.whole.Get<MergeUIItem>()->InitInfo(*step, step == chain.back(), previous);
            cell.Shown("Wanted", step == row.definition);
            // Trails one step behind, so the first cell gets null; this relies on the cells being
            // filled in order.
            previous = step;
        });
    } else
        parts.Text("Text", row.missionDes.empty() ? "" : ScriptLocalization::Get(row.missionDes));

    mission->ShowRewards(parts.Get<Rows>("Rewards"));
}

void MissionUIPanel::OnClickFind() {
    if (isShowTween) return;
    if (const Missions* here = Missions::Here()) here->ShowWhere(*mission);
    OnHide(!GuideManager::isGuiding());
}
