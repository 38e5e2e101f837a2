// An alarm clock on the board that is offered for a time: a bar tells how long, and then it goes.
#pragma once

#include <string>

#include "engine/scene/SceneObject.h"
#include "game/save/records/SaveFields.h"

class Component_ProgressMeter;
class DrawnObject;
struct TvAlarmClock;

class Component_AlarmBonus : public Component {
    DESCRIBED(Component_AlarmBonus, Component)
public:
    void Init(TvAlarmClock& clock);
    TvAlarmClock* AlarmClock() const { return alarmClock; }
    float GetTimeRemaining() const;  // seconds
    bool isOnCell() const;

    std::string m_alarmBonusId;  // of its clock
    int64_t startingTime = 0;    // UTC, in steps of 100 nanoseconds
    void Restored();
    static const SaveFields<Component_AlarmBonus> fields;

protected:
    void Started() override;
    void EachFrame() override;

private:
    void UpdateMeterProgress(float timeRemaining);

    TvAlarmClock* alarmClock = nullptr;
    Ref<Component_ProgressMeter> _meter;
    float _previousTimeRemaining = -1;
};

// What alarm clocks merge into.
class Component_AlarmBonus_Merged : public Component {
    DESCRIBED(Component_AlarmBonus_Merged, Component)

protected:
    void Created() override;
};
