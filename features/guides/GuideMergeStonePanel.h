// Shows again and again how something is dropped on another thing, and what comes of it.
#pragma once

#include "engine/scene/SceneObject.h"

class GuideMergeStonePanel : public Component {
    DESCRIBED(GuideMergeStonePanel, Component)
public:
    Ref<SceneObject> m_FingerObjPar, m_LastObjPar, m_NextObjPar;  // what moves; the thing before and after the merge
    float moveTime = 1, scaleTime = 0.3f, delayTime = 0.5f;       // seconds

protected:
    void Started() override { Run(Play()); }

private:
    Routine Play();
};
