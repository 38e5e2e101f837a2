// A building that stands broken until somebody repairs it: a worker, a super worker, or with energy. The repair ends at
// a fixed time, also while the game is closed, and the site becomes what its row of the catalogue names.
#pragma once

#include <optional>

#include "engine/scene/SceneObject.h"
#include "features/buildings/WorkerManager.h"
#include "game/save/records/ObjectRecord.h"

class BuildMenu_ItemDefinition;
class DrawnObject;

// Tells over a site who can repair it now.
class FixBuildTag : public Component {
    DESCRIBED(FixBuildTag, Component)
public:
    Ref<SceneObject> normalWorkerTag, superWorkerTag;
    void ShowFixBuildTag(WorkerType type);
};

class Component_FixBuild : public Component {
    DESCRIBED(Component_FixBuild, Component)
public:
    void StartBuild(bool withWorker);
    // So many seconds of work at once. What the super worker has left of them comes back with him.
    // False where there is nothing to repair: he stays.
    bool SuperWorkeSpeed(int superWorkerTime);
    void FinishBuilding();
    void StopFix();                // what it cost is lost, and the next start begins anew
    void SpeedBuild(int seconds);  // earlier by so much

    bool IsStart() const { return m_BuildFixInfo.has_value(); }
    bool IsSuperWorkerSpeed() const { return IsStart() && m_BuildFixInfo->m_IsSuperWorkerSpeed; }
    int LeftTime() const;
    int BuildSeconds() const;
    const BuildMenu_ItemDefinition* BuildInfo() const;

    void Event_SpeedUpClicked();  // a tap on it while it goes on
    void ShowFixNotice(WorkerType who);

    // The repair, while it goes on. Its worker comes home when it ends, however that is.
    std::optional<SaveData_Constructible> m_BuildFixInfo;
    static bool HadWorker(const SaveData_DrawnObject& saved);
    static bool SendHome(SaveData_DrawnObject& saved);  // false without one; the work goes on
    static const SaveFields<Component_FixBuild> fields;
    void Restored();

protected:
    void Started() override;
    void EachFrame() override;

private:
    DrawnObject& Site() const;
    void SetDeadline(int secondsFromNow);
    void ShowMeter();
    void End();
    void CountDownForSuperWorker();
    void ReturnSuperWorker(int seconds);

    float speedFixBuildTime = 0;  // how far a super worker's work is shown, from 0 to 1
};
