#include "features/buildings/NormalWorker.h"

DESCRIBE(NormalWorker, workerSke, appearPartic, disappearPartic, apperaTime, disapperaTime, ShowWorker, HideWorker)

static void Show(SceneObject* what, bool on) {
    if (what) what->SetActive(on);
}

Routine NormalWorker::AppearWorker() {
    Show(workerSke, false);
    Show(appearPartic, true);
    co_await WaitSeconds(apperaTime);
    Show(workerSke, true);
}

Routine NormalWorker::DisppearWorker() {
    Show(disappearPartic, true);
    co_await WaitSeconds(disapperaTime);
    Object().Destroy();
}
