#include "game/economy/CurrencyInfo.h"

#include "engine/text/Text.h"
#include "game/core/Game.h"
#include "game/economy/Currencies.h"

DESCRIBE(Component_Ui_ModalCurrencyInfo, m_currencyType, Label_CurrentAmount, Slider_CurrencyBar)
DESCRIBE(Component_Ui_Button_Currency, m_currencyType, OnClick)

void Component_Ui_ModalCurrencyInfo::Fill() {
    int amount = Currencies::GetCurrencyAmount(m_currencyType), cap = Currencies::CurrencyCaps[m_currencyType];
    Label_CurrentAmount->SetText(Text::Format("{0:n0} / {1:n0}", amount, cap));
    Slider_CurrencyBar->SetValue(cap > 0 ? float(amount) / float(cap) : 0);
}

void Component_Ui_Button_Currency::OnClick() {
    const char* dialog = "ModalEnergy";
    if (m_currencyType == CurrencyID::Emblems) dialog = "ModalCoins";
    if (m_currencyType == CurrencyID::Stone) dialog = "ModalStone";
    if (m_currencyType == CurrencyID::Energy && Game::InWorld()) dialog = "ModalEnergyWorldMap";
    PopupManager::Show(dialog, PopupAdditionMode::STACK);
}
