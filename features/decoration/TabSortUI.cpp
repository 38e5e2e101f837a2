/*
 * Lets the player choose a sort order from a row of tabs. A tap closes the menu and, if the choice
 * is new, raises OnSort, when Index already gives the new tab.
 */
#include "features/decoration/TabSortUI.h"

#include "engine/ui/Button.h"
#include "game/assets/AudioManager.h"

DESCRIBE(TabSortUI, TabButtons)

void TabSortUI::Created() {
    for (int i = 0; i < int(TabButtons.size()); ++i)
        if (Button* button = TabButtons[i]->Get<Button>()) button->click.Add(this, [this, i] { OnTabClicked(i); });
}

void TabSortUI::Reset() {
    currentTabIndex = 0;
    OnHide();
}

void TabSortUI::OnShow() {
    Object().SetActive(true);
    for (int i = 0; i < int(TabButtons.size()); ++i) TabButtons[i]->SetSelected(i == currentTabIndex);
}

// Whoever has chosen needs it no more.
void TabSortUI::OnTabClicked(int index) {
    OnHide();
    // Tapping the chosen tab again only closes the menu, without sound or sorting.
    if (std::exchange(currentTabIndex, index) == index) return;
    AudioManager::Instance()->PlayByClipName("SFX_EmptyStarAppearsOnWinScreen");
    OnSort();
}
