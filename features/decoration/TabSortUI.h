// The tabs by which the bag of decorations is sorted.
#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"
#include "game/ui/widgets/TabButtons.h"

class HomeTownBagTabMenu;

class TabSortUI : public Component {
    DESCRIBED(TabSortUI, Component)
public:
    std::vector<Ref<Component_Ui_UberShop_Tab>> TabButtons;

    // Another menu begins with the first tab.
    void InitInfo(HomeTownBagTabMenu& bagTabMenu);
    void OnShow();
    void OnHide();
    void OnTabClicked(int index);
    bool GetIsActiveAtIndex(int) const { return true; }
    bool IsOnShow() const { return isOnShow; }

protected:
    void Created() override;

private:
    void SetTab(int index, bool isSelected);
    HomeTownBagTabMenu* bagTabMenu = nullptr;
    int currentTabIndex = 0;
    bool isOnShow = false;
};
