#include "features/decoration/TabSortUI.h"

#include "engine/ui/Button.h"
#include "game/assets/AudioManager.h"

DESCRIBE(TabSortUI, TabButtons)

void TabSortUI::Created() {
    for (int i = 0; i < int(TabButtons.size()); ++i)
        if (Button* button = TabButtons[i]->Get<Button>()) button->click.Add(this, [this, i] { OnTabClicked(i); });
}

void TabSortUI::InitInfo(HomeTownBagTabMenu& menu) {
    if (bagTabMenu && bagTabMenu != &menu) currentTabIndex = 0;
    bagTabMenu = &menu;
}

void TabSortUI::SetTab(int index, bool isSelected) {
    TabButtons.at(index)->SetSelected(isSelected);
    UNBUILT("HomeTownBagTabMenu.OnClickSort");
}

void TabSortUI::OnShow() {
    isOnShow = true;
    Object().SetActive(true);
    for (int i = 0; i < int(TabButtons.size()); ++i)
        if (i != currentTabIndex) TabButtons[i]->SetSelected(false);
    SetTab(currentTabIndex, true);
}
void TabSortUI::OnHide() {
    isOnShow = false;
    Object().SetActive(false);
}

void TabSortUI::OnTabClicked(int index) {
    if (index == currentTabIndex) return;
    SetTab(currentTabIndex, false);
    SetTab(index, true);
    currentTabIndex = index;
    AudioManager::Instance()->PlayByClipName("SFX_EmptyStarAppearsOnWinScreen");
}
