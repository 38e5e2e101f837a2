/*
 * Two panels over the wish of an ActivityRole: one hands it over, the other shows how to make what
 * a frozen person needs. Open() sets the person before the view opens, because Fill() looks him up
 * and reads his wish from him; neither panel keeps a copy of it. ClickCollect() checks for space,
 * leaves the exchange to CollectActivityDrawn() and closes, then moves the camera or says what is
 * lacking.
 */
#include "features/travel/ActivityRolePanel.h"

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "features/missions/ActivityMissionMgr.h"
#include "features/missions/MergeUIItem.h"
#include "features/orders/MaterialCell.h"
#include "features/travel/ActivityRole.h"
#include "game/board/CameraManager.h"
#include "game/core/Deeds.h"
#include "game/core/ExtensionUtils.h"
#include "game/core/Game.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/DiscoveryChainManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/PopupManager.h"
#include "game/ui/dialogs/TipsManager.h"
#include "game/ui/panels/UIUtil.h"
#include "game/ui/widgets/ItemCell.h"
#include "game/ui/widgets/UiAtlasUtils.h"

DESCRIBE(ActivityRolePanel, ClickCollect, OnClickTip)
DESCRIBE(ActivityRoleHelpPanel)

void ActivityRolePanel::Open(int roleID) {
    auto* panel = UIUtil::Get<ActivityRolePanel>("ActivityRolePanel");
    // A panel that is already showing stays with its person; a second call doesn't switch it.
    if (!panel || panel->isOnShow) return;
    panel->isAlone = IslandActivityManager::GetActivityLevelType() == LevelActivityType::Progress;
    panel->roleID = roleID;
    // Tabs count from 0 and roles from 1: role 2 opens tab 1, and Role() adds the 1 again. Alone,
    // the tab says nothing and roleID decides.
    panel->currentTabIndex = panel->isAlone ? 0 : roleID - 1;
    UIUtil::OpenView(panel);
}

ActivityRole* ActivityRolePanel::Role() const { return ActivityRole::Find(isAlone ? roleID : Tab() + 1); }

// The second of them may still be to come.
bool ActivityRolePanel::GetIsActiveAtIndex(int tab) const { return !isAlone && ActivityRole::Find(tab + 1); }

void ActivityRolePanel::Fill() {
    ActivityRole* role = Role();
    // He may be gone or wish for nothing. Then the wish part is hidden, but the tabs still get
    // their names.
    const IslandActivityRoleUseData* wish = role ? role->RoleUseData() : nullptr;
    Parts parts = *dialog;
    parts.Shown("Wish", wish);
    for (int tab = 0; tab < int(TabButtons.size()); ++tab)
        if (const ActivityRole* other = ActivityRole::Find(tab + 1))
            parts.Text(fmt::format("Tabs/Role{}/Text", tab + 1), other->Drawn().Definition->Name());
    if (!wish) return;
    parts.Text("Title", role->Drawn().Definition->Name());
    parts.Term("Wish/Words", wish->row->UITitleName);
    ExtensionUtils::SetSprite(parts.Get<Sprite>("Wish/Ground/Role"), role->Drawn().Definition->PrefabName);
    bool isOver = wish->isCompleteLvDrawn;
    parts.Shown("Wish/Over", isOver);
    parts.Shown("Wish/Needs", !isOver);
    parts.Get<Rows>("Wish/Needs/List").Show(wish->order.materials, MaterialCell::Fill);
    parts.Shown("Wish/Gives", !wish->outputs.empty() && !isOver);
    parts.Get<Rows>("Wish/Gives/List").Show(wish->outputs, [](Parts cell, const auto& each) {
        cell.whole.Get<ItemCell>()->Show(Reward(each.kind, each.count));
    });
    parts.Shown("Wish/Builds", wish->Builds());
    if (wish->Builds()) {
        // The count is the index of the next step to build. With five wishes and all five built it
        // would be 5, so it is held at 4, the last picture. It matters only when the row names no
        // picture of its own.
        int step = std::min(role->activityRoleCollectCount, IslandActivityManager::WishCount(role->RoleID()) - 1);
        const std::string& picture = wish->row->LvDrawnOutRes;
        parts.Picture("Wish/Builds/Icon", picture.empty() ? IslandActivityManager::Building(step) : picture);
    }
    // With everything built there is nothing left to exchange, and the button stays only as long
    // as missions are open.
    parts.Shown("Wish/Give", !isOver || ActivityMissionMgr::Instance()->HasOpenMissions());
    Sprite& button = parts.Get<Sprite>("Wish/Give");
    // Cleared at every fill, so that grey from an earlier wish doesn't stay on a button that can
    // be pressed now.
    button.material = nullptr;
    if (!isOver && !wish->order.IsComplete()) UiAtlasUtils::SetSpriteGrey(button);
    parts.Term("Wish/Give", isOver ? "Travel/Help" : "Dialogs/Exchange");
}

void ActivityRolePanel::ClickCollect() {
    ActivityRole* role = Role();
    const IslandActivityRoleUseData* wish = role ? role->RoleUseData() : nullptr;
    if (isShowTween || !wish) return;
    // Asked before anything is taken. A wish that builds passes without free cells.
    if (!wish->IsCanReleaseMeterial()) return TipsManager::ShowTipKey("Script/Info_NotEnoughSpace");
    // Who has built everything still helps with what is left of the missions.
    if (wish->isCompleteLvDrawn) {
        // Nothing is taken or given here; only the deed is told, as after a real exchange.
        Deeds::Tell({.id = DeedID::CompleteActivityOrder, .object = &role->Drawn().Object(), .role = role->RoleID()});
        return OnClickClose();
    }
    // Place and builds are copied now, because CollectActivityDrawn() empties the wish that the
    // pointer leads to. A zero cameraPos means that the view goes to the person himself.
    const Vec3 place = wish->row->cameraPos != Vec3{} ? wish->row->cameraPos : role->Drawn().Position();
    const bool builds = wish->Builds();
    bool isGiven = role->CollectActivityDrawn();
    OnClickClose();
    // The button can be pressed while materials are lacking, since it is only greyed; this is
    // where the player hears of it.
    if (!isGiven) return TipsManager::ShowTipKey("Tip/Insufficient_materials");
    if (!builds) CameraManager::Instance()->SwoopTo(place.x, place.y);
}

void ActivityRolePanel::OnClickTip() {
    auto tip = ModalDialogDefinition::Create("Level_Activity_1_RoleInfoPop");
    tip->SetShowOrder(false);
    PopupManager::Show(tip, PopupAdditionMode::STACK);
}

// ---- who is frozen in ----

void ActivityRoleHelpPanel::Open(ActivityRole& frozen) {
    auto* panel = UIUtil::Get<ActivityRoleHelpPanel>("ActivityRoleHelpPanel");
    if (!panel || panel->isOnShow) return;
    // Must be set before OpenView, as Fill() takes everything from it.
    panel->frozen = frozen;
    UIUtil::OpenView(panel);
}

void ActivityRoleHelpPanel::Fill() {
    const IslandActivityRoleUseData* wish = frozen ? frozen->RoleUseData() : nullptr;
    // Without a wish or a material there is no chain to show, and the parts are left as they were.
    if (!wish || wish->order.materials.empty()) return;
    Parts parts = *dialog;
    parts.Term("Title", wish->row->UITitleName);
    ExtensionUtils::SetSprite(parts.Get<Sprite>("Ground/Role"), frozen->Drawn().Definition->PrefabName);
    // Only the first material of the order is explained, even when there are more.
    const auto* thing = MatchObjectDefinition::Find(wish->order.materials.front().kind);
    std::vector<MatchObjectDefinition*> chain;
    if (thing && thing->ChainObj) chain = thing->ChainObj->ChainMatchObjectDefinition();
    const MatchObjectDefinition* previous = nullptr;
    // previous is captured by reference and moves along with the rows: the first cell gets null,
    // each later one the step before it. This counts on the cells being filled in the order of the
    // chain.
    parts.Get<Rows>("Chain").Show(chain, [&](Parts cell, const MatchObjectDefinition* step) {
        cell.whole.Get<MergeUIItem>()->InitInfo(*step, step == chain.back(), previous);
        cell.Shown("Wanted", step == thing);
        previous = step;
    });
}
