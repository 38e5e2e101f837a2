/*
 * Writes the held amount of a currency into its dialog and chooses by currency which dialog a
 * button opens.
 */
#include "game/economy/CurrencyInfo.h"

#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/economy/Currencies.h"

DESCRIBE(Component_Ui_ModalCurrencyInfo, m_currencyType, Label_CurrentAmount)
DESCRIBE(Component_Ui_Button_Currency, m_currencyType, OnClick)

void Component_Ui_ModalCurrencyInfo::Fill() {
    Label_CurrentAmount->SetText(Globals::FormatWithCommas(Currencies::GetCurrencyAmount(m_currencyType)));
}

void Component_Ui_Button_Currency::OnClick() {
    // This is also the fallback: a button for gems, or one with no currency set, opens it too.
    const char* dialog = "ModalEnergy";
    if (m_currencyType == CurrencyID::Emblems) dialog = "ModalCoins";
    if (m_currencyType == CurrencyID::Stone) dialog = "ModalStone";
    if (m_currencyType == CurrencyID::Energy && Game::InWorld()) dialog = "ModalEnergyWorldMap";
    PopupManager::Show(dialog, PopupAdditionMode::STACK);
}
