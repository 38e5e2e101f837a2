/*
 * Shows the reward for finishing the missions of an activity island, lets the player take or buy
 * it, and ties the panel to its HUD button. The panel keeps no copy of the state: Fill reads the
 * island's row and the marks of ActivityMissionMgr anew. Taking goes through the manager and
 * closes the panel, while buying opens an offer on top of it. A check each second opens the panel
 * by itself once the reward is ready.
 */
#include "features/missions/ActivityMissionReawrdPanel.h"

#include "engine/ui/Sprite.h"
#include "features/guides/GuideManager.h"
#include "features/missions/ActivityMissionMgr.h"
#include "features/shops/purchases/PaidGoods.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/Moments.h"
#include "game/lands/Lands.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/hud/HudButton.h"
#include "game/ui/panels/UIUtil.h"
#include "game/ui/widgets/ItemCell.h"
#include "game/ui/widgets/UiAtlasUtils.h"

DESCRIBE(ActivityMissionReawrdPanel, OnReceiveLeft, OnBuyRight)

// None on islands that don't pay.
static const MissionReward_ActivityLevel* RowHere() {
    const Level* level = Game::CurrentLevel();
    return level && !level->IsHomeLevel() ? MissionReward_ActivityLevel::GetReawrdByLevelName(level->ID) : nullptr;
}
static std::string Count() {
    const Level* level = Game::CurrentLevel();
    return fmt::format("{}/{}", ActivityMissionMgr::Instance()->DoneCount(),
                       ActivityMissionMgr::MissionCount(level ? level->ID : ""));
}

void ActivityMissionReawrdPanel::Fill() {
    const auto* row = RowHere();
    if (!row) return;
    const ActivityMissionMgr& missions = *ActivityMissionMgr::Instance();
    Parts parts = *dialog;
    auto list = [&](const char* side, const std::vector<Reward>& rewards, bool isTaken) {
        parts.Get<Rows>(side).Show(
            rewards, [&](Parts cell, const Reward& reward) { cell.whole.Get<ItemCell>()->Show(reward, isTaken); });
    };
    list("Normal/List", row->normal, missions.haveReceiveNormalReward);
    list("Charge/List", row->charge, missions.haveReceiveExtraReward);
    parts.Text("Count", Count());
    parts.Shown("Normal/Take", !missions.haveReceiveNormalReward);
    Sprite& take = parts.Get<Sprite>("Normal/Take");
    // Fill can run more than once, so the material is reset before grey is put on; otherwise a
    // button that was grey would stay so after the reward became ready.
    take.material = nullptr;
    if (!missions.CanReceive()) UiAtlasUtils::SetSpriteGrey(take);
    // The bought side is hidden when the row has nothing for it or the island's pack can't be
    // given. After the purchase its list stays, shown as taken, and just the button goes.
    parts.Shown("Charge",
                !row->charge.empty() && PaidGoods::CanGive(Land::Of(Hud::Instance()->curLandType).finishPack));
    parts.Shown("Charge/Buy", !missions.haveReceiveExtraReward);
}

void ActivityMissionReawrdPanel::OnReceiveLeft() {
    // The grey button is still there to be clicked, so the condition is asked again here.
    if (isShowTween || !ActivityMissionMgr::Instance()->CanReceive()) return;
    ActivityMissionMgr::Instance()->OnReceiveNormalReward();
    OnClickClose();
}

// What is paid arrives by itself, and marks the reward.
void ActivityMissionReawrdPanel::OnBuyRight() {
    if (isShowTween || !RowHere()) return;
    // An object of its own for this offer, because order display and callbacks are set on it and
    // the table's row is const.
    auto offer = std::make_shared<MissionRewardDefinition>(*RowHere());
    offer->SetShowOrder(false);
    // Both callbacks refresh the panel, so either way it shows the current marks.
    offer->SetCallbacks({this, [this] { Refresh(); }}, {this, [this] { Refresh(); }});
    PopupManager::Show(offer, PopupAdditionMode::STACK);
}

// ---- on the HUD ----

static void Open() {
    if (!GuideManager::isGuiding())
        if (NormalUIPanel* panel = UIUtil::GetNormalUIPanel("ActivityMissionReawrdPanel")) UIUtil::OpenView(panel);
}

static bool wasOffered = false;  // once for each time that the island is entered

static const bool joined[]{
    HudButton::Shows("ActivityMissionReawrdPanel", [] { return RowHere() != nullptr; }),
    HudButton::Badge("ActivityMissionReawrdPanel", Count),
    HudButton::Marks("ActivityMissionReawrdPanel", [] { return ActivityMissionMgr::Instance()->CanReceive(); }),
    Moments::SceneLeft.Join("missions of activity islands", [] { wasOffered = false; }),
    Moments::EachSecond.Join("missions of activity islands",
                             [] {
                                 if (wasOffered || !RowHere()) return;
                                 // These checks come before wasOffered is set, so a guide that is
                                 // running only delays the offer to a later second.
                                 if (!ActivityMissionMgr::Instance()->CanReceive() || GuideManager::isGuiding()) return;
                                 wasOffered = true;
                                 Open();
                             }),
};
