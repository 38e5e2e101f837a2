#include "features/rewards/panels/RewardTips.h"

#include "engine/ui/Label.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/economy/Currencies.h"
#include "game/economy/Reward.h"
#include "game/objects/Rarity.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/loot/LootOrbManager.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/widgets/ItemCell.h"

DESCRIBE(RewardTips, uiGrid, OnClickClose)
DESCRIBE(Component_Ui_RewardScrollItem)
DESCRIBE(Component_RewardObject, tooltip, OnHover)
DESCRIBE(RewardsPanel)

void RewardTips::InitInfo(const std::vector<ItemData>& currencies, const ObjectsByIsland& objects, Callback<> closed) {
    std::vector<Reward> shown;
    for (const ItemData& each : currencies) {
        if (each.itemCount < 1) continue;
        Currencies::Credit(each.currencyID, each.itemCount);
        shown.emplace_back(each);
    }
    for (const auto& [island, names] : objects)
        for (const std::string& name : names) {
            LootOrbManager::AddLootorb(island, name);
            if (MatchObjectDefinition::Find(name)) shown.emplace_back(name);
        }
    levelRewardDicts = objects;
    onHideAction = std::move(closed);
    uiGrid->Show(shown, [](Parts cell, const Reward& each) {
        cell.whole.Get<ItemCell>()->Show(each);
        cell.Text("Count", fmt::format("x{}", each.count));
    });
}

// What belongs to other islands stays owed to them.
void RewardTips::OnClickClose() {
    auto objects = std::exchange(levelRewardDicts, {});
    if (const Level* here = Game::CurrentLevel(); here && objects.contains(here->ID))
        LootOrbManager::CreatFlyPanel(here->ID, objects[here->ID]);
    Object().SetActive(false);
    std::exchange(onHideAction, {})();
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
    nodes.Shown("Elite", tier == Elite);
    nodes.Shown("Exalted", tier == Exalted);
}
