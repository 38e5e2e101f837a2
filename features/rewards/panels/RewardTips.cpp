/*
 * Runs small windows over a panel and fills the lines that show rewards. An inner window enters
 * the back key's order while it is enabled and leaves it when disabled, so hiding it in
 * OnClickClose also hands the key back.
 */
#include "features/rewards/panels/RewardTips.h"

#include "engine/ui/Label.h"
#include "game/economy/Reward.h"
#include "game/objects/Rarity.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/ui/dialogs/BackKey.h"
#include "game/ui/widgets/ItemCell.h"

DESCRIBE(InnerWindow, OnClickClose)
DESCRIBE(RewardTips, uiGrid)
DESCRIBE(Component_Ui_RewardScrollItem)
DESCRIBE(Component_RewardObject, tooltip, OnHover)
DESCRIBE(RewardsPanel)

void InnerWindow::Enabled() { BackKey::Enter(Object()); }
void InnerWindow::Disabled() { BackKey::Leave(Object()); }
void InnerWindow::EachFrame() {
    // Asked each frame, and true only for the window whose turn it is.
    if (BackKey::IsFor(Object())) OnClickClose();
}

void InnerWindow::OnClickClose() {
    Object().SetActive(false);
    // The callback is taken out before it runs, so it runs once and may itself set a new one for
    // the next opening.
    std::exchange(closed, {})();
}

void RewardTips::InitInfo(std::vector<RewardDataItem> won) {
    // Works on the window's own copy; the caller's list keeps its items.
    std::erase_if(won, [](const RewardDataItem& each) { return !each.CanGive(); });
    uiGrid->Show(won, [](Parts cell, const RewardDataItem& each) { each.Show(*cell.whole.Get<ItemCell>()); });
}

void Component_Ui_RewardScrollItem::SetInfo(const MatchObjectDefinition& kind, Enums::RewardTierID tier,
                                            bool isEnabled) {
    using enum Enums::RewardTierID;
    Parts nodes = Object();
    nodes.Get<ItemCell>("Item").Show(Reward(kind.PrefabName));
    nodes.Shown("Item/Taken", isEnabled);
    nodes.Shown("Item/Locked", !isEnabled);
    nodes.Text("Name", kind.Name());
    if (kind.Rarity && isEnabled) kind.Rarity->FormatRarityLabel(nodes.Get<Label>("Name"));
    nodes.Text("Level", kind.GetVisibleLevelTextShortParenthetical());
    nodes.Text("Text", kind.DescriptionShort_Base());
    // A Free line shows neither badge.
    nodes.Shown("Elite", tier == Elite);
    nodes.Shown("Exalted", tier == Exalted);
}
