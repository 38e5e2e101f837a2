/*
 * Puts a bar with a label over an object and writes into it the remaining seconds it is given.
 * Init has to come first: without the meter it makes, updates of the text and the sorting do
 * nothing.
 */
#include "game/objects/parts/Component_LifeTime.h"

#include "game/core/ExtensionUtils.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/parts/Component_ProgressMeter.h"

DESCRIBE(Component_LifeTime)

void Component_LifeTime::Init(DrawnObject& owner) {
    m_progressMeter = owner.Object().Add<Component_ProgressMeter>();
    m_progressMeter->Init(*owner.Root(), "Ui_InWorld_ProgressMeter_LifeTime", owner.m_originalHeightOffsetToTop, true);
}
void Component_LifeTime::UpdateProgress(int secondsLeft) {
    if (m_progressMeter) m_progressMeter->SetLabel(ExtensionUtils::ParseTimer(secondsLeft));
}
void Component_LifeTime::UpdateProgressSort(int offset) {
    if (m_progressMeter) m_progressMeter->UpdateSortLayer(offset);
}
