#include "game/economy/EnergyDisplay.h"

#include "game/board/Level.h"
#include "game/core/ExtensionUtils.h"
#include "game/core/Game.h"
#include "game/economy/Currencies.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/Component_Ui_UITransition.h"

DESCRIBE(Component_EnergyAppointment, showObj, m_labelTime)
DESCRIBE(Component_Ui_ModalEnergyInfo, EnergyCountdown, Event_OkayClicked)

void Component_EnergyAppointment::UpdateTimeLabel(int leftTime) {
    m_labelTime->SetText(ExtensionUtils::ParseTimer(leftTime));
}
void Component_EnergyAppointment::ShowTimeObject(bool isShow) { showObj->SetActive(isShow); }

void Component_Ui_ModalEnergyInfo::EachFrame() {
    const Level* level = Game::CurrentLevel();
    const TimeStamp* next = level                          ? &level->m_EnergyTimeS
                            : Currencies::s_nextEnergyTime ? &*Currencies::s_nextEnergyTime
                                                           : nullptr;
    bool isFull = !next || (level && !level->IsRecoverTime());
    EnergyCountdown->SetText(isFull ? ScriptLocalization::Script::Dialog_Energy_Full()
                                    : next->GetDisplayStringOfCountdown(false, 2));
}
void Component_Ui_ModalEnergyInfo::Event_OkayClicked() { Get<Component_Ui_UITransition>()->Hide(); }
