/*
 * Fills the book's tabs with a row for each chain and picks the tab that it opens on. OnShow
 * settles the tab index before the base class shows the panel; Fill then starts a routine that
 * adds the rows over several frames. Rows call back when something in them changes, which brings
 * the total progress up to date.
 */
#include "features/collection/AtlasUIPanel.h"

#include <span>

#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "features/collection/AtlasInfoItem.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/ui/widgets/JumpScrollView.h"

DESCRIBE(AtlasUIPanel, isOcean, progress)

static std::string Island() {
    const Level* level = Game::CurrentLevel();
    return level ? level->ID : "";
}

bool AtlasUIPanel::GetIsActiveAtIndex(int tab) const { return !Pages()[size_t(tab)].ChainsOn(Island()).empty(); }
bool AtlasUIPanel::TabRedShow(int tab) const { return AtlasRedUtils::HaveRed(Pages()[size_t(tab)], Island()); }

// Away from home with what belongs there, at home with the first box; later with the tab that was open last.
void AtlasUIPanel::OnShow() {
    // The loop runs down without stopping, so the lowest tab with a box wins: boxes on tabs 4 and
    // 1 open tab 1. Opening on the activity tab leaves wasOpen alone, so the search for a box is
    // still due afterwards.
    int last = int(TabButtons.size()) - 1;
    if (!isOcean && AtlasPage::IslandOf(Island()) == AtlasPage::Other && GetIsActiveAtIndex(last))
        currentTabIndex = last;
    else if (!std::exchange(wasOpen, true))
        for (int tab = last; tab >= 0; --tab)
            if (TabRedShow(tab)) currentTabIndex = tab;
    SlidingPanel::OnShow();
}

// The earlier routine is stopped first, or it would go on adding its own rows beside the new ones.
void AtlasUIPanel::Fill() {
    filling.Stop();
    filling = Run(ShowRows(Pages()[size_t(Tab())].ChainsOn(Island())));
    if (progress) RefreshTotalProgress();
}

// Some a frame, so that no frame takes long: the first ones fill the window.
Routine AtlasUIPanel::ShowRows(std::vector<const DiscoveryChain*> chains) {
    constexpr size_t perFrame = 10;
    SceneObject& page = *pages[size_t(Tab())];
    Ref<Rows> list = page.GetInChildren<Rows>();
    Ref<SceneObject> first;
    // With 23 chains the passes show 10, 20 and 23 rows. Each pass hands over the whole list so
    // far, and the index skips rows that were filled before.
    for (size_t shown = 0; shown < chains.size();) {
        size_t next = std::min(shown + perFrame, chains.size()), index = 0;
        list->Show(std::span(chains).first(next), [&](Parts row, const DiscoveryChain* chain) {
            if (index++ < shown) return;
            auto& item = *row.whole.Get<AtlasInfoItem>();
            item.InitInfo(*chain, {this, [this] { RefreshTotalProgress(); }});
            if (!first && item.haveRed) first = row.whole;
        });
        list->Get<Table>()->Reposition();  // each row shows its things only where they are seen
        shown = next;
        co_await NextFrame();
    }
    // Waits until all rows are placed.
    if (first) first->GetInParents<JumpScrollView>()->JumpToTarget(*first);
}

void AtlasUIPanel::RefreshTotalProgress() {
    if (!progress) return;
    bool isShown = Tab() == int(TabButtons.size()) - 1;
    progress->Object().SetActive(isShown);
    if (!isShown) return;
    float share = AtlasRedUtils::GetLevelAtlasProgress(Island());
    progress->SetValue(share);
    // The cast cuts the fraction off, so 2 of 3 reads 66%. The small addition keeps a product just
    // below a whole number from losing a percent.
    Parts(progress->Object()).Text("Text", fmt::format("{}%", int(share * 100 + 0.001f)));
}
