// The little figure that shows up over a thing while somebody works on it.
#pragma once

#include "engine/scene/SceneObject.h"

class NormalWorker : public Component {
    DESCRIBED(NormalWorker, Component)
public:
    Ref<SceneObject> workerSke, appearPartic, disappearPartic;
    float apperaTime = 0.2f, disapperaTime = 0.4f;  // seconds until it shows, and until it is gone

    void ShowWorker() { Run(AppearWorker()); }
    void HideWorker() { Run(DisppearWorker()); }

private:
    Routine AppearWorker();
    Routine DisppearWorker();
};
