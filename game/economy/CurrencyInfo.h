// The dialogs that tell about a currency, and the buttons that open them.
#pragma once

#include "engine/ui/Label.h"
#include "game/economy/CurrencyID.h"
#include "game/ui/dialogs/ModalDialog.h"

// How much of it there is.
class Component_Ui_ModalCurrencyInfo : public ModalDialog {
    DESCRIBED(Component_Ui_ModalCurrencyInfo, ModalDialog)
private:
    void Fill() override;
    CurrencyID m_currencyType = CurrencyID::NONE;
    Ref<Label> Label_CurrentAmount;
};

class Component_Ui_Button_Currency : public Component {
    DESCRIBED(Component_Ui_Button_Currency, Component)
private:
    void OnClick();
    CurrencyID m_currencyType = CurrencyID::NONE;
};
