// What dragons work on: building sites, which become what was bought for them, and other things such as monuments. A
// bar shows the work while it goes on.
#pragma once

#include "engine/scene/SceneObject.h"
#include "game/core/time/TimeStamp.h"
#include "game/core/time/Timer.h"
#include "game/objects/ObjectTypes.h"
#include "game/save/records/ObjectRecord.h"

class Component_ProgressMeter;
class DrawnObject;
class MatchObjectDefinition;

class DragonWork : public Component {
    DESCRIBED(DragonWork, Component)
public:
    virtual float PercentDone() const { return 0; }  // a fraction

protected:
    // Shows the bar. It goes when nobody has worked for three frames.
    Component_ProgressMeter* Worked();
    void EachFrame() override;
    DrawnObject& Site() const;

private:
    Ref<Component_ProgressMeter> m_progressMeter;
    int m_updatesSinceLastProgress = 0;
};

class WorkableOn : public DragonWork {
    DESCRIBED(WorkableOn, DragonWork)
public:
    void Init(float workNeededToFinish) { TotalWorkNeededToFinish = workNeededToFinish; }
    void AddWorkProgress(float progress);
    float PercentDone() const override { return WorkProgress / TotalWorkNeededToFinish; }
    bool Done() const { return WorkProgress >= TotalWorkNeededToFinish; }

    float WorkProgress = 0, TotalWorkNeededToFinish = 1;
    static const SaveFields<WorkableOn> fields;
};

class Component_Constructible : public DragonWork {
    DESCRIBED(Component_Constructible, DragonWork)
public:
    // By the build menu, when it has made the site.
    void Init(const MatchObjectDefinition* target, float secondsOfWork, int speedUpCost);
    void AddProgress(float secondsOfProgress);
    float PercentDone() const override { return m_timeLeft.PercentElapsed(); }
    bool Done() const { return isDone; }

    void Event_SpeedUpClicked();  // asks whether gems may finish it
    void Event_SpeedUpConfirmed();
    void SpeedupComplete();  // but for the last second

    SaveData_Constructible GetSaveDataObject() const;
    void InitFromSaveData(const SaveData_Constructible& data);
    static const SaveFields<Component_Constructible> fields;

protected:
    void Started() override;

private:
    void FinishBuilding();

    const MatchObjectDefinition* m_targetDefinition = nullptr;
    Timer m_timeLeft;  // of work
    TimeStamp m_timeStampLeft;
    int m_speedUpCost = 99;
    bool m_spedUp = false, isDone = false;
};

// How a dragon finds a site.
class Buildings {
public:
    static bool BuildingAvailableForWork();
    static DrawnObject* TryReserveABuildTarget(DrawnObject& builder);
};
