// The menu by which the bag of furniture is sorted.
#pragma once

#include <vector>

#include "engine/scene/Event.h"
#include "engine/scene/SceneObject.h"
#include "game/ui/widgets/TabButtons.h"

class TabSortUI : public Component {
    DESCRIBED(TabSortUI, Component)
public:
    std::vector<Ref<Component_Ui_UberShop_Tab>> TabButtons;

    int Index() const { return currentTabIndex; }
    void Reset();  // to the first
    void OnShow();
    void OnHide() { Object().SetActive(false); }
    void OnTabClicked(int index);
    bool IsOnShow() const { return Object().IsActive(); }

    Event<> OnSort;

protected:
    void Created() override;

private:
    int currentTabIndex = 0;
};
