// The dialogs that show the definitions of GenericDialogs.h.
#pragma once

#include "game/ui/dialogs/PopupManager.h"

class Button;
class Component_Ui_DrawnObjectIcon;
class Label;
class MatchObjectDefinition;
class ScrollView;
class Sprite;

// A message, with one button, and perhaps an object that it is about.
class Component_Ui_ModalDialog1ButtonPlain : public Component, public IModalDialog {
    DESCRIBED(Component_Ui_ModalDialog1ButtonPlain, Component)
public:
    Ref<Label> Header, Body, Button;
    Ref<::ScrollView> ScrollView;
    Ref<SceneObject> SpinningRays;
    Ref<Component_Ui_DrawnObjectIcon> DrawnFocalObject;

    void InitFromDefinition(ModalDialogDefinition& definition) override;
    void GivesWay() override { ModalClosedCallback = {}; }
    void MainButtonPressed();
    void Event_CloseBoxPressed() { Hide(); }
    void Hide();

protected:
    void Disabled() override;

    void ShowObject(const MatchObjectDefinition& kind);
    Callback<> ModalClosedCallback, ButtonPressed;
};

// A question with two answers.
class Component_Ui_ModalDialog2ButtonPlain : public Component_Ui_ModalDialog1ButtonPlain {
    DESCRIBED(Component_Ui_ModalDialog2ButtonPlain, Component_Ui_ModalDialog1ButtonPlain)
public:
    Ref<Label> ButtonActionLabel, BodyBottom;
    int heightWithObject = 900;

    void InitFromDefinition(ModalDialogDefinition& definition) override;
    void RedButtonPressed();

private:
    Callback<> _buttonRedPressedCallback;
};

// Whether something may cost so much. The button shows the price.
class Component_Ui_ModalConfirmPurchase : public Component_Ui_ModalDialog1ButtonPlain {
    DESCRIBED(Component_Ui_ModalConfirmPurchase, Component_Ui_ModalDialog1ButtonPlain)
public:
    Ref<Label> m_costLabel;
    Ref<Sprite> m_drawnCurrencyIcon;
    Ref<::Button> m_confirmButton;

    void InitFromDefinition(ModalDialogDefinition& definition) override;
    void GivesWay() override { m_purchaseCancelledCallback = {}; }
    void ConfirmButtonPressed();
    void CloseBoxPressed() { Hide(); }

protected:
    void Disabled() override;

private:
    Callback<> m_purchaseConfirmedCallback, m_purchaseCancelledCallback;
    CurrencyID m_currencyType = CurrencyID::NONE;
    int m_currencyAmount = 0;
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
