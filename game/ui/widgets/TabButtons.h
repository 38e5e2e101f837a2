// A tab of a panel, and the marks that buttons and tabs can carry. What they show is decided by their screen.
#pragma once

#include "engine/tween/Ease.h"
#include "game/ui/widgets/SmallWidgets.h"

class Sprite;

// See the template "TabText". Everything but SelectedSprite may be missing.
class Component_Ui_UberShop_Tab : public Component {
    DESCRIBED(Component_Ui_UberShop_Tab, Component)
public:
    Ref<Sprite> SelectedSprite;
    Ref<SceneObject> NewItemSashSelected, NewItemSashDeselected;
    bool isShowArrow = false, isShowIcon = false;  // whether these may show
    Ref<Sprite> Arrow;                             // of the selected tab
    Ref<SceneObject> Icon, LockedContainer;        // of an open tab, and of a locked one

    Ref<Label> tabNameLabel;
    bool changeNameColor = false;  // when it is selected: by the plain colours, or by whole styles
    Color normalTextColor, selectTextColor;
    bool advanceAttr = false;
    TextAttr nomalAttr, selectAttr;

    Ref<SceneObject> tweenTr;  // pops when the tab is selected
    float toScale = 1.1f, toScaleTime = 1, initScaleValue = 1;
    Ease scaleEase = Ease::OutElastic;

    void SetSelected(bool isSelected);
    void SetIsDisabled(bool isDisabled);
    void SetObjActive(bool isShow) { Object().SetActive(isShow); }
    void SetTextAttr(bool isSelect);

protected:
    void Created() override;
};

class Component_Ui_ShopButton : public Component {
    DESCRIBED(Component_Ui_ShopButton, Component)
public:
    Ref<SceneObject> redTip, Button_Pip, NewItemSash;
    Ref<Label> Button_PipCount;

    void SetPipStatus(int count);  // 0 hides the number
    void SetNewItemStatus(bool isNewItemAvailable);
    void SetRedTipShow(bool isShow);

protected:
    void Created() override;
};
