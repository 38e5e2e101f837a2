/*
 * Switches the parts of a tab, and the marks of a button, on and off as their screen asks.
 * Selecting and locking a tab are separate calls, and neither resets what the other set. Created
 * keeps the scale to which the pop on selection returns.
 */
#include "game/ui/widgets/TabButtons.h"

#include "engine/tween/Tweens.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/ui/widgets/SetShown.h"

DESCRIBE(Component_Ui_UberShop_Tab, SelectedSprite, NewItemSashSelected, NewItemSashDeselected, isShowArrow, isShowIcon,
         Arrow, Icon, LockedContainer, tabNameLabel, changeNameColor, normalTextColor, selectTextColor, advanceAttr,
         nomalAttr, selectAttr, tweenTr, toScale, toScaleTime, scaleEase)
DESCRIBE(Component_Ui_ShopButton, redTip, Button_Pip, NewItemSash, Button_PipCount)

// ---- a tab ----

void Component_Ui_UberShop_Tab::Created() {
    // Only x is kept and later used for the whole scale, so the node is expected to be scaled
    // evenly.
    if (tweenTr) initScaleValue = tweenTr->LocalScale().x;
}

void Component_Ui_UberShop_Tab::SetSelected(bool isSelected) {
    SelectedSprite->Object().SetActive(isSelected);
    SetShown(NewItemSashSelected, isSelected);
    SetShown(NewItemSashDeselected, !isSelected);
    SetShown(Arrow, isShowArrow && isSelected);
    if (tabNameLabel && changeNameColor) {
        // This choice counts only while changeNameColor is on; otherwise the label keeps its look.
        if (advanceAttr)
            SetTextAttr(isSelected);
        else
            tabNameLabel->color = isSelected ? selectTextColor : normalTextColor;
    }
    if (!isSelected || !tweenTr) return;
    // A pop still running is stopped first, or two tweens would drive the same scale.
    Tweens::Stop(*tweenTr);
    // It starts smaller and grows back: a scale of 1 with toScale 1.1 starts at about 0.91.
    tweenTr->SetLocalScale(initScaleValue / toScale);
    Tweens::ScaleTo(*tweenTr, initScaleValue, toScaleTime).Ease(scaleEase);
}

void Component_Ui_UberShop_Tab::SetIsDisabled(bool isDisabled) {
    SetShown(tabNameLabel, !isDisabled);
    SetShown(LockedContainer, isDisabled);
    SetShown(Icon, !isDisabled && isShowIcon);
}

void Component_Ui_UberShop_Tab::SetTextAttr(bool isSelect) {
    (isSelect ? selectAttr : nomalAttr).SetAttr(*tabNameLabel);
}

// ---- marks ----

void Component_Ui_ShopButton::Created() {
    for (SceneObject* mark : {NewItemSash.Get(), Button_Pip.Get(), redTip.Get()}) SetShown(mark, false);
}
void Component_Ui_ShopButton::SetPipStatus(int count) {
    // Any count but 0 shows the pip, and at 0 the old text stays in the label.
    Button_Pip->SetActive(count != 0);
    if (count != 0) Button_PipCount->SetText(std::to_string(count));
}
void Component_Ui_ShopButton::SetNewItemStatus(bool isNewItemAvailable) { SetShown(NewItemSash, isNewItemAvailable); }
void Component_Ui_ShopButton::SetRedTipShow(bool isShow) { SetShown(redTip, isShow); }
