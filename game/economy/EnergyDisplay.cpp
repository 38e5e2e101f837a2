/*
 * Shows when the next point of energy comes and credits energy collected on the board. The dialog
 * reads its time anew each frame, while the label beside the bar waits to be given one.
 */
#include "game/economy/EnergyDisplay.h"

#include "engine/text/Text.h"
#include "game/board/Level.h"
#include "game/core/ExtensionUtils.h"
#include "game/core/Game.h"
#include "game/economy/Currencies.h"
#include "game/objects/DrawnObject.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/Component_Ui_UITransition.h"

DESCRIBE(Component_EnergyAppointment, showObj, m_labelTime)
DESCRIBE(Component_Ui_ModalEnergyInfo, EnergyCountdown, Event_OkayClicked)
DESCRIBE(Component_Energy, Event_EnergyHitUI)

void Component_EnergyAppointment::UpdateTimeLabel(int leftTime) {
    m_labelTime->SetText(ExtensionUtils::ParseTimer(leftTime));
}
void Component_EnergyAppointment::ShowTimeObject(bool isShow) { showObj->SetActive(isShow); }

void Component_Ui_ModalEnergyInfo::EachFrame() {
    const Level* level = Game::CurrentLevel();
    // A level has its own time; away from one the time kept by Currencies is shown.
    std::optional<TimeStamp> next = level ? level->m_EnergyTimeS : Currencies::s_nextEnergyTime;
    // No time, or a level that is not recovering, means there is nothing to count down to.
    if (!next || (level && !level->IsRecoverTime()))
        return EnergyCountdown->SetText(ScriptLocalization::Script::Dialog_Energy_Full());
    EnergyCountdown->SetText(
        Text::Format(ScriptLocalization::Get("Dialogs/Energy_Next"), next->GetDisplayStringOfCountdown(false, 2)));
}
void Component_Ui_ModalEnergyInfo::Event_OkayClicked() { Get<Component_Ui_UITransition>()->Hide(); }

void Component_Energy::Event_EnergyHitUI() {
    // The cast drops any fraction of the strength. Currencies passes the credit on to
    // EnergyManager.
    Currencies::Credit(CurrencyID::Energy, int(Get<DrawnObject>()->Strength()), EnumEconEarnType::COLLECT);
}
