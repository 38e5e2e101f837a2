#include "features/rewards/panels/MergeItemsRewardPanel.h"

#include "features/rewards/panels/PlaneShow.h"
#include "game/board/Level.h"
#include "game/board/LevelData.h"
#include "game/core/Game.h"
#include "game/core/Moments.h"
#include "game/economy/Currencies.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/loot/LootOrbManager.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/panels/UIUtil.h"
#include "game/ui/widgets/ItemCell.h"

DESCRIBE(MergeItemsRewardPanel)

static bool IsHere(const std::string& island) { return Game::CurrentLevel() && Game::CurrentLevel()->ID == island; }

// ---- given, and shown in turn ----

void MergeItemsRewardPanel::AddRewards(const ItemData& currency, Callback<> closed) {
    Currencies::Credit(currency.currencyID, currency.itemCount);
    Show({.currency = currency, .closed = std::move(closed)});
}
void MergeItemsRewardPanel::AddRewards(const ObjectsByIsland& objects, Callback<> closed) {
    for (const auto& [island, names] : objects)
        for (const std::string& name : names) LootOrbManager::AddLootorb(island, name);
    Show({.objects = objects, .closed = std::move(closed)});
}
void MergeItemsRewardPanel::ShowRewards(const ObjectsByIsland& objects) {
    Show({.objects = objects, .isOnlyShown = true});
}

void MergeItemsRewardPanel::Show(Gains gains) {
    auto* panel = UIUtil::Get<MergeItemsRewardPanel>("MergeRewardsPanel");
    if (!panel) return gains.closed();
    // What comes while such a one still waits for its turn is seen with it.
    size_t shown = panel->isOnShow ? 1 : 0;
    if (gains.isOnlyShown && panel->waiting.size() > shown && panel->waiting.back().isOnlyShown) {
        for (const auto& [island, names] : gains.objects) {
            auto& there = panel->waiting.back().objects[island];
            there.insert(there.end(), names.begin(), names.end());
        }
        return;
    }
    panel->waiting.push_back(std::move(gains));
    if (panel->waiting.size() == 1) UIUtil::OpenView(panel);
}

static const bool joined[]{
    FlysCtrl::WentElsewhere.Join("reward panel", MergeItemsRewardPanel::ShowRewards),
};

// ---- the panel ----

namespace {
struct Island {
    std::string name;
    std::vector<Reward> things;
};
}  // namespace

static std::vector<Island> IslandsOf(const ItemData& currency, const ObjectsByIsland& objects) {
    std::vector<Island> islands;
    if (currency.itemCount > 0) islands.push_back({"", {Reward(currency.currencyID, currency.itemCount)}});
    for (const auto& [id, names] : objects) {
        const LevelData* row = LevelDataManager::LevelData[id];
        Island& island = islands.emplace_back(row ? row->LevelBanner() : "");
        for (const std::string& name : names) {
            if (!MatchObjectDefinition::Find(name)) continue;
            auto same = std::ranges::find(island.things, name, &Reward::object);
            if (same == island.things.end())
                island.things.emplace_back(name);
            else
                ++same->count;
        }
    }
    return islands;
}

void MergeItemsRewardPanel::Fill() {
    if (waiting.empty()) return;
    const Gains& gains = waiting.front();
    rows->Show(IslandsOf(gains.currency, gains.objects), [](Parts row, const Island& island) {
        row.Shown("Name", !island.name.empty());
        row.Text("Name", island.name);
        row.Get<Rows>("Things").Show(island.things,
                                     [](Parts cell, const Reward& thing) { cell.whole.Get<ItemCell>()->Show(thing); });
    });
}

void MergeItemsRewardPanel::Closed() {
    if (waiting.empty()) return;
    Gains gains = std::move(waiting.front());
    waiting.pop_front();
    if (Game::IsChangingScenes || !Hud::Instance()) return;
    if (gains.currency.itemCount > 0)
        Hud::Instance()->PlayCurrecyUITween(gains.currency.currencyID, gains.currency.itemCount, Object(), false);
    int planes = 0;
    for (const auto& [island, names] : gains.objects)
        if (!IsHere(island))
            PlaneShow::Fly(island, names, Object().Position(), planes++);
        else if (!gains.isOnlyShown)
            LootOrbManager::CreatFlyPanel(island, names);
    gains.closed();
    if (!waiting.empty()) UIUtil::OpenView(this);
}
