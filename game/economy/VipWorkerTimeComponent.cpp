/*
 * Shows the hired worker's remaining time, rewriting the label only when the whole minutes change.
 */
#include "game/economy/VipWorkerTimeComponent.h"

#include "game/core/ExtensionUtils.h"
#include "game/economy/Currencies.h"

DESCRIBE(VipWorkerTimeComponent, timeLeft)

void VipWorkerTimeComponent::OnRefresh() {
    int left = Currencies::s_vipWorkerEffectTime ? std::max(0, Currencies::s_vipWorkerEffectTime->SecondsLeft()) : 0;
    // 125 and 179 seconds both count as 2 minutes; the initial -1 lets the first refresh through.
    if (std::exchange(shown, left / 60) == left / 60) return;
    timeLeft->SetText(ExtensionUtils::ParseTimerByUnit(left, true, true));
}
