/*
 * Lets the player pick one thing from each offer of a level. curTopItem is the offer in view and
 * curShowItem the marked thing in it, -1 for none; Fill draws both grids from these two and the
 * saved choices, and the click handlers change them and call Fill again. A mark reaches the event
 * through Save, on confirming or on switching to the other offer, so closing with an unsaved mark
 * leaves the earlier choice as it was.
 */
#include "features/activities/ship/OptionalRewardUI.h"

#include "engine/tween/Tweens.h"
#include "features/activities/schedule/MainlandActivityManager.h"
#include "game/ui/dialogs/TipsManager.h"
#include "game/ui/widgets/ItemCell.h"

DESCRIBE(OptionalRewardUI, topGrid, bottomGrid)

static LimitedEvent& Trade() { return MainlandActivityManager::eventMgr; }

// Those of a level that have something to choose.
static std::vector<int> SlotsOf(const TrackLevel& level) {
    // A slot listed here has offer data, which Fill relies on when it dereferences
    // GetOptionalRewardData without a test.
    std::vector<int> slots;
    for (int slot : {0, 1})
        if (level.optionalReward[slot] > 0 && Trade().GetOptionalRewardData(level.optionalReward[slot]))
            slots.push_back(slot);
    return slots;
}
bool OptionalRewardUI::AllRewardSelected(const TrackLevel& level) {
    // Both slots are asked, even one without an offer, so a level with a single offer can close
    // only if IsChosen says yes for the empty slot.
    return Trade().IsChosen(level, 0) && Trade().IsChosen(level, 1);
}

const TrackLevel& OptionalRewardUI::Level() const {
    // Levels count from 1, so level 3 is levels[2]. A level of 0 wraps to a huge index, and at()
    // throws.
    return Trade().track.levels.at(size_t(Told<OptionalRewardDefinition>().level) - 1);
}

void OptionalRewardUI::Fill() {
    const TrackLevel& level = Level();
    const std::vector<int> slots = SlotsOf(level);
    // The first time it is about the first one that is still open.
    if (curTopItem < 0 && !slots.empty()) {
        auto open = std::ranges::find_if(slots, [&](int slot) { return !Trade().IsChosen(level, slot); });
        // With everything chosen already, it opens on the first offer, marked with its saved
        // choice, so that it can be changed.
        curTopItem = open == slots.end() ? slots.front() : *open;
        curShowItem = Trade().TryGetOptionReawrdData(level.optionalReward[curTopItem], curTopItem).value_or(-1);
    }
    // -1 stands for what comes along anyway.
    std::vector<int> cells = slots;
    if (!level.normalItems.empty()) cells.push_back(-1);
    topGrid->Show(cells, [&](Parts cell, int slot) {
        const RewardDataItem* shown = slot < 0 ? &level.normalItems.front() : nullptr;
        if (slot >= 0) {
            const auto& items = Trade().GetOptionalRewardData(level.optionalReward[slot])->normalItems;
            // In the offer in view the unsaved mark goes before the saved choice, so the top cell
            // previews a tap at once.
            int index = slot == curTopItem && curShowItem >= 0
                            ? curShowItem
                            : Trade().TryGetOptionReawrdData(level.optionalReward[slot], slot).value_or(-1);
            if (index >= 0 && size_t(index) < items.size()) shown = &items[size_t(index)];
        }
        if (shown) shown->Show(cell.Get<ItemCell>(""));
        cell.Shown("Icon", shown);
        cell.Shown("Count", shown);
        cell.Shown("Empty", !shown);
        // The test for slot >= 0 matters when there are no offers: curTopItem is then -1 too and
        // would match the extra cell.
        cell.Shown("Chosen", slot >= 0 && slot == curTopItem);
        cell.Shown("Locked", slot < 0);
        cell.OnClick("", [this, slot] { OnClickOptionItem(slot); });
    });
    static const std::vector<RewardDataItem> none;
    const auto& offer =
        curTopItem < 0 ? none : Trade().GetOptionalRewardData(level.optionalReward[curTopItem])->normalItems;
    // Counts along as the cells are filled. Things that can't be given are hidden but still
    // counted, so own is the position in the full list, which is what Save stores.
    int index = 0;
    bottomGrid->Show(offer, [&](Parts cell, const RewardDataItem& item) {
        item.Show(cell.Get<ItemCell>(""));
        cell.Shown("Chosen", index == curShowItem);
        cell.whole.SetActive(item.CanGive());
        cell.OnClick("", [this, own = index++] { OnClickShowItem(own); });
    });
}

void OptionalRewardUI::OnClickOptionItem(int slot) {
    if (slot < 0 || slot == curTopItem) return;
    // Switching offers keeps the mark without a press of the confirm button.
    Save();
    curTopItem = slot;
    curShowItem = Trade().TryGetOptionReawrdData(Level().optionalReward[slot], slot).value_or(-1);
    Fill();
}
void OptionalRewardUI::OnClickShowItem(int index) {
    curShowItem = index;
    Fill();
}

void OptionalRewardUI::Save() {
    if (curTopItem < 0 || curShowItem < 0) return;
    Trade().SetOptionData(curTopItem, Level().optionalReward[curTopItem], curShowItem);
}
void OptionalRewardUI::OnClickSure() {
    if (curTopItem < 0 || curShowItem < 0) return Hint();
    Save();
    TipsManager::ShowTipKey("Dialogs/MainIslandActivityIsland_7/UI_2");
    if (AllRewardSelected(Level())) return ModalDialog::OnClickSure();
    // Makes Fill look for the next open offer: once slot 0 is chosen, it turns to slot 1.
    curTopItem = -1;
    Fill();
}
void OptionalRewardUI::OnClickClose() {
    if (AllRewardSelected(Level())) return ModalDialog::OnClickClose();
    TipsManager::ShowTipKey("Dialogs/MainIslandActivityIsland_7/UI_1");
    Hint();
}

// The offer that is still open trembles.
void OptionalRewardUI::Hint() {
    const TrackLevel& level = Level();
    const std::vector<int> slots = SlotsOf(level);
    for (size_t i = 0; i < slots.size(); ++i) {
        if (Trade().IsChosen(level, slots[i])) continue;
        // Row i of topGrid is slots[i], because Fill puts the offers first and the -1 cell after
        // them.
        SceneObject& icon = Parts(*(*topGrid)[int(i)])["Empty"];
        // A shake that still runs is stopped and the icon put back, or repeated taps could start
        // from a shifted place.
        Tweens::Stop(icon);
        icon.SetLocalPosition({0, 0, 0});
        Tweens::ShakePosition(icon, {5, 5, 0}, 0.75f, 10);
        return;
    }
}
