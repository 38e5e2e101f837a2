// The dialogs that show the definitions of GenericDialogs.h.
#pragma once

#include "game/ui/dialogs/ModalDialog.h"

class Button;
class Component_Ui_DrawnObjectIcon;
class Component_Ui_LootInfoButton;
class Label;
class MatchObjectDefinition;
class ScrollView;
class Sprite;

// A message, with one button, and perhaps an object that it is about.
class Component_Ui_ModalDialog1ButtonPlain : public ModalDialog {
    DESCRIBED(Component_Ui_ModalDialog1ButtonPlain, ModalDialog)
public:
    Ref<Label> Header, Body, Button;
    Ref<::ScrollView> ScrollView;
    Ref<SceneObject> SpinningRays;
    Ref<Component_Ui_DrawnObjectIcon> DrawnFocalObject;

    void GivesWay() override;
    void OnClickClose() override { Close(); }
    void MainButtonPressed() { OnClickSure(); }
    void Event_CloseBoxPressed() { Close(); }
    void Hide() { Close(); }

protected:
    void Fill() override;
    void Disabled() override;

    void ShowObject(const MatchObjectDefinition& kind);
    Callback<> ModalClosedCallback;  // whatever was answered
};

// A question with two answers.
class Component_Ui_ModalDialog2ButtonPlain : public Component_Ui_ModalDialog1ButtonPlain {
    DESCRIBED(Component_Ui_ModalDialog2ButtonPlain, Component_Ui_ModalDialog1ButtonPlain)
public:
    Ref<Label> ButtonActionLabel, BodyBottom;
    int heightWithObject = 900;

    void RedButtonPressed();

protected:
    void Fill() override;
};

// Whether something may cost so much. The button shows the price.
class Component_Ui_ModalConfirmPurchase : public Component_Ui_ModalDialog1ButtonPlain {
    DESCRIBED(Component_Ui_ModalConfirmPurchase, Component_Ui_ModalDialog1ButtonPlain)
public:
    Ref<Label> m_costLabel;
    Ref<Sprite> m_drawnCurrencyIcon;
    Ref<::Button> m_confirmButton;
    Ref<Component_Ui_LootInfoButton> m_lootInfoButton;
    int heightWithoutObject = 700;

    void ConfirmButtonPressed();
    void CloseBoxPressed() { Close(); }

protected:
    void Fill() override;
};

// Two buttons that only tell which one was clicked.
class Component_Ui_GenericPopup : public Component {
    DESCRIBED(Component_Ui_GenericPopup, Component)
public:
    void Init(Callback<> confirm, Callback<> cancel);
    void OnConfirmClicked() { onConfirm(); }
    void OnCancelClicked() { onCancel(); }

private:
    Callback<> onConfirm, onCancel;
};
