// A building on an island that grows with each wish of its builder. What each step changes tells a row of
// "_Data_AcivityLVDrawn Definition"; only the builder's count is saved.
//
// Its template has the places where the steps stand; the last one serves all that follow.
#pragma once

#include "engine/scene/Routine.h"
#include "engine/scene/SceneObject.h"
#include "features/travel/IslandActivityManager.h"

// Creat: it comes at its step. Destory: it goes then. DestoryAndCreat: it changes.
ENUMERATION(AcivityLVOperationType, NONE, Destory, Creat, DestoryAndCreat)

struct ActivityLVDrawnDefinitionData {
    AcivityLVOperationType OperationType = AcivityLVOperationType::NONE;
    std::string OperationAudioKey;
    bool IsStopMainBGMusic = false;
    int DeleteCurWhenOn = 0;  // the builder's count at which it goes; 0 for never

    // Whether it stands when the builder has that count; its own step is from 0.
    bool Stands(int step, int count) const;
};

class ActivityLVDrawn : public Component {
    DESCRIBED(ActivityLVDrawn, Component)
public:
    std::vector<Ref<SceneObject>> m_LvDrawnPoints;

    static ActivityLVDrawn* Here();  // that of this island, or none

    void UpdateLVDrawnInfo(int count);        // as it stands
    void UpdateLVSingleDrawnInfo(int count);  // as it comes to stand so

protected:
    void Started() override;

private:
    SceneObject* SetLvDrawn(int step);
    Routine Change(int count);
    std::map<int, Ref<SceneObject>> steps;  // those that stand
};
