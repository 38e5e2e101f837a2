/*
 * Ties an object on the board to an alarm clock offer, shows the time left on a bar and destroys
 * the object when the time is up. A bonus gets its clock from Init, from its saved id in Restored,
 * or from the manager when it starts on a cell without one. The time left is worked out from the
 * saved start, so it needs no counting from frame to frame.
 */
#include "features/shops/bundles/Component_AlarmBonus.h"

#include "features/shops/bundles/TvAlarmClockManager.h"
#include "features/shops/packs/TimedOffers.h"
#include "game/core/time/SyncTime.h"
#include "game/core/time/Timer.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/ObjectParts.h"
#include "game/objects/parts/Component_ProgressMeter.h"
#include "game/objects/touch/Component_OnTapBehavior.h"
#include "game/objects/touch/CustomCalls.h"

DESCRIBE(Component_AlarmBonus)
DESCRIBE(Component_AlarmBonus_Merged)
SAVE_FIELDS(Component_AlarmBonus, Key(21, &R::m_alarmBonusId), Key(22, &R::startingTime))

// Its template carries it.
static const bool kept = ObjectParts::Keep<Component_AlarmBonus>([](const MatchObjectDefinition&) { return false; });

void Component_AlarmBonus::Init(TvAlarmClock& clock) {
    // The pointer leads into the manager's list of clocks. Only the id and the start are saved,
    // and Restored finds the clock again by that id.
    alarmClock = &clock;
    m_alarmBonusId = clock.id;
    clock.attachedDrawnObjectGuid = Get<DrawnObject>()->GUID_String();
    startingTime = SyncTime::UtcNow().Ticks();
}

void Component_AlarmBonus::Restored() {
    // The start is left as it was saved, so the time that passed in between counts. An id that is
    // empty or no longer known leaves the bonus without a clock.
    alarmClock = m_alarmBonusId.empty() ? nullptr : TvAlarmClockManager::GetAlarmClockWithId(m_alarmBonusId);
    if (alarmClock) alarmClock->attachedDrawnObjectGuid = Get<DrawnObject>()->GUID_String();
}

bool Component_AlarmBonus::isOnCell() const { return bool(Get<DrawnObject>()->m_metaCell); }

float Component_AlarmBonus::GetTimeRemaining() const {
    if (!alarmClock) return 0;
    // Ticks are 100 nanoseconds long, hence the conversion to seconds. With a timeout of 600 and
    // 150 seconds passed, 450 remain; past the end it stays at 0.
    double passed = TimeSpan{SyncTime::UtcNow().Ticks() - startingTime}.TotalSeconds();
    return std::max(float(alarmClock->timeout - passed), 0.0f);
}

void Component_AlarmBonus::Started() {
    DrawnObject* bonus = Get<DrawnObject>();
    // A bonus that has a clock keeps it, since Init would begin its time anew. If no clock is left
    // to offer, there is no bar either.
    if (isOnCell() && !alarmClock)
        if (TvAlarmClock* next = TvAlarmClockManager::GetNextAlarmClock()) Init(*next);
    if (!alarmClock) return;
    _meter = bonus->AttachProgressBar("Ui_InWorld_ProgressMeter_AlarmBonus", true, -0.15f);
    UpdateMeterProgress(GetTimeRemaining());
}

void Component_AlarmBonus::UpdateMeterProgress(float timeRemaining) {
    _previousTimeRemaining = timeRemaining;
    if (!_meter) return;
    // A timeout of 0 would otherwise divide by zero. Callers must have a clock by now.
    _meter->SetProgress(timeRemaining / float(std::max(alarmClock->timeout, 1)));
    _meter->SetLabel(Timer::GetDisplayString(timeRemaining, false));
}

void Component_AlarmBonus::EachFrame() {
    // Without a clock there is nothing to count, so the component switches itself off.
    if (!alarmClock) return SetEnabled(false);
    float left = GetTimeRemaining();
    // The bar is redrawn only when more than a second has passed since the last time: after
    // showing 90 it waits until less than 89 are left.
    if (left <= 0)
        Get<DrawnObject>()->DestroyDrawnObject();
    else if (std::abs(left - _previousTimeRemaining) > 1)
        UpdateMeterProgress(left);
}

void Component_AlarmBonus_Merged::Created() { TvAlarmClockManager::OnAlarmsMerge(); }

// A bonus without a clock doesn't react to a tap. The dialog gets the seconds left at the moment
// of the tap.
static const bool tapped = CustomCalls::AddTap("CustomCall_OnTapAlarmBonus", [](Component_OnTapBehavior& tap) {
    if (const auto* bonus = tap.Get<Component_AlarmBonus>(); bonus && bonus->AlarmClock())
        Modal_TimedBonus::Show(*bonus->AlarmClock(), bonus->GetTimeRemaining());
});
