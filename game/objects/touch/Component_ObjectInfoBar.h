// The bar that describes the object selected last, with its action and its price. It can be folded away.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/core/Moment.h"
#include "game/core/Singletons.h"
#include "game/ui/dialogs/Component_Ui_UITransition.h"

class DrawnObject;
class MatchObjectDefinition;

class Component_ObjectInfoBar : public Component, public SingleMono<Component_ObjectInfoBar> {
    DESCRIBED(Component_ObjectInfoBar, Component)
public:
    // Without a level's screen there is no bar, and nothing happens.
    static void Show(DrawnObject& selected) {
        if (Exists()) Instance()->ShowFor(selected);
    }
    static void Refresh() {
        if (Exists()) Instance()->UpdateActionButtonState();
    }
    // What it tells of the object has changed.
    static void Retell(const DrawnObject& changed) {
        if (Exists() && Instance()->m_activeInfoObject == &changed) Instance()->SayAgain();
    }
    void ShowFor(DrawnObject& selected);
    void ShowForDefinition(const MatchObjectDefinition& kind);
    void ClearInfo();
    void UpdateActionButtonState();

    Ref<Component_Ui_UITransition> ObjectInfoPanel;
    Ref<Label> ObjectName, ObjectDesc, Button_Action_Text, Button_Sell_Amount, Label_DragonPower;
    Ref<Button> Button_Action, Button_Sell, Button_Chain, Button_DragonPower;
    Ref<SceneObject> SellIcon, TrashIcon;
    Ref<SceneObject> ShowHideButton_LeftArrow, ShowHideButton_RightArrow;  // one while it is unfolded, one while folded

    // ---- its buttons ----
    void TryTriggerObjectAction();
    void TrashSellButtonClicked();
    void DragonPowerClicked();
    void ShowHideButtonPressed();
    void ObjectChainInfoButtonClicked();
    // Whoever can show what a kind merges into joins here.
    static inline Moment<const MatchObjectDefinition&> AsksForChain;

protected:
    void Started() override;

private:
    void Forget(DrawnObject* gone);  // its text stays, its buttons go
    void SayAgain();                 // in another language
    void Tell(DrawnObject& selected);
    void HideButtons();
    void FitTexts();  // the bar is no wider than its words and buttons
    void Describe(const MatchObjectDefinition& kind, const std::string& text);
    void UpdateVisibility(bool sounds);

    Ref<DrawnObject> m_activeInfoObject;
};
