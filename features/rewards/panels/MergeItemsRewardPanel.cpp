/*
 * Gives rewards, queues them, and shows one entry of the queue at a time. AddRewards and
 * ShowRewards both end in Show, which opens the panel for the first entry; Fill lays out the front
 * entry, and Closed removes it, starts the flights, runs its callback and opens the next. The
 * front entry therefore stays in the queue while it is visible, and code that counts the queue
 * must allow for it.
 */
#include "features/rewards/panels/MergeItemsRewardPanel.h"

#include "engine/ui/Widget.h"
#include "features/rewards/panels/PlaneShow.h"
#include "game/board/Level.h"
#include "game/board/LevelData.h"
#include "game/core/Game.h"
#include "game/objects/loot/LootOrbManager.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/panels/UIUtil.h"
#include "game/ui/widgets/ItemCell.h"

DESCRIBE(MergeItemsRewardPanel)

static std::string Here() { return Game::CurrentLevel() ? Game::CurrentLevel()->ID : ""; }

// By their islands; what is no object has none.
static ObjectsByIsland ObjectsIn(const std::vector<RewardDataItem>& items) {
    ObjectsByIsland objects;
    for (const RewardDataItem& each : items)
        if (each.curRewardType == RewardDataType::Object) {
            auto& there = objects[LootOrbManager::IslandOf(each.rewardLevel)];
            // An item with a count of 3 becomes three equal names in a row, since orbs and planes
            // take single objects.
            there.insert(there.end(), size_t(each.itemCount), each.prefabName);
        }
    return objects;
}

// ---- given, and shown in turn ----

void MergeItemsRewardPanel::AddRewards(std::vector<RewardDataItem> items, Callback<> closed) {
    // Given before anything is shown, so the player has it even when there is no panel to open.
    for (const RewardDataItem& each : items) each.Give();
    Show({.items = std::move(items), .closed = std::move(closed)});
}

void MergeItemsRewardPanel::ShowRewards(const ObjectsByIsland& objects) {
    std::vector<RewardDataItem> items;
    for (const auto& [island, names] : objects)
        for (const std::string& name : names) {
            auto isSame = [&](const RewardDataItem& each) {
                return each.prefabName == name && each.rewardLevel == island;
            };
            // The opposite of ObjectsIn: names A, A, B of one island become A with count 2 and B
            // with count 1. The same name on another island gets its own entry.
            if (auto same = std::ranges::find_if(items, isSame); same != items.end())
                ++same->itemCount;
            else
                items.push_back({RewardDataType::Object, 0, name, 1, island});
        }
    Show({.items = std::move(items), .isOnlyShown = true});
}

void MergeItemsRewardPanel::Show(Gains gains) {
    auto* panel = UIUtil::Get<MergeItemsRewardPanel>("MergeRewardsPanel");
    // Without a panel nothing will ever close, so the callback runs now and the caller's sequence
    // goes on.
    if (!panel) return gains.closed();
    // What comes while such a one still waits for its turn is seen with it.
    size_t shown = panel->isOnShow ? 1 : 0;
    // The entry on screen was laid out already and must not grow. With the panel open and one
    // entry, 1 > 1 fails and a new one is queued; with two, the second takes the items in. Entries
    // from AddRewards stay apart, as each has its own callback and release.
    if (gains.isOnlyShown && panel->waiting.size() > shown && panel->waiting.back().isOnlyShown) {
        auto& items = panel->waiting.back().items;
        items.insert(items.end(), gains.items.begin(), gains.items.end());
        return;
    }
    panel->waiting.push_back(std::move(gains));
    // Only the first entry opens the panel. With more, it is open already or Closed will open it.
    if (panel->waiting.size() == 1) UIUtil::OpenView(panel);
}

void MergeItemsRewardPanel::Release(const std::vector<RewardDataItem>& items) {
    ObjectsByIsland objects = ObjectsIn(items);
    if (auto here = objects.find(Here()); here != objects.end())
        LootOrbManager::CreatFlyPanel(here->first, here->second);
}

static const bool joined = FlysCtrl::WentElsewhere.Join("reward panel", MergeItemsRewardPanel::ShowRewards);

// ---- the panel ----

void MergeItemsRewardPanel::Fill() {
    if (waiting.empty()) return;
    // A line for each island; what belongs to none or stays here comes first.
    std::map<std::string, std::vector<RewardDataItem>> lines;
    for (const RewardDataItem& each : waiting.front().items) {
        bool isObject = each.curRewardType == RewardDataType::Object;
        std::string island = isObject ? LootOrbManager::IslandOf(each.rewardLevel) : "";
        // The empty key sorts before all others in the map, which puts this line on top.
        if (each.CanGive()) lines[island == Here() ? "" : island].push_back(each);
    }
    int height = 0;
    rows->Show(lines, [&](Parts row, const auto& line) {
        const LevelData* island = LevelDataManager::LevelData[line.first];
        constexpr int perLine = 6, cell = 206, heading = 80;
        // Rounds up: 7 things need (7 + 5) / 6 = 2 lines, so with a heading the row is 2 * 206 +
        // 80 = 492 high.
        int lines = (int(line.second.size()) + perLine - 1) / perLine;
        const int high = lines * cell + (island ? heading : 0);
        row.whole.Get<Widget>()->SetHeight(high);
        height += high;
        row.Text("Name", island ? island->LevelBanner() : "");
        row.Get<Rows>("Things").Show(
            line.second, [](Parts cell, const RewardDataItem& each) { each.Show(*cell.whole.Get<ItemCell>()); });
    });
    // Little doesn't lie in a large empty paper; much is scrolled.
    constexpr int mostHeight = 920, around = 420;
    // One line without a heading gives 420 + 206 = 626; three give 1038, which is cut to 920.
    dialog->Get<Widget>()->SetHeight(std::min(around + height, mostHeight));
}

void MergeItemsRewardPanel::Closed() {
    if (waiting.empty()) return;
    // Taken out before the callback runs, because the callback may call Show, which looks at the
    // queue.
    Gains gains = std::move(waiting.front());
    waiting.pop_front();
    Hud* hud = Hud::Instance();
    if (Game::IsChangingScenes || !hud) return;
    for (const RewardDataItem& each : gains.items)
        if (each.curRewardType == RewardDataType::Currency)
            hud->PlayCurrecyUITween(CurrencyID(each.itemId), each.itemCount, Object(), HudTween::PaidBefore);
    // What was only shown had been dealt with before, so it must not come out in an orb here.
    if (!gains.isOnlyShown) Release(gains.items);
    int planes = 0;
    // The counter rises per plane, not per island looked at, so the planes leave without a gap for
    // this island.
    for (const auto& [island, names] : ObjectsIn(gains.items))
        if (island != Here()) PlaneShow::Fly(island, names, Object().Position(), planes++);
    // Must be read before the callback. If the queue is empty and the callback adds an entry, Show
    // opens the panel; testing afterwards would open it a second time.
    const bool isNext = !waiting.empty();  // what comes by this call opens by itself
    gains.closed();
    if (isNext) UIUtil::OpenView(this);
}
