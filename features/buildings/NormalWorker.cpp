/*
 * Brings a worker figure in and takes it away with timed particles.
 */
#include "features/buildings/NormalWorker.h"

#include "game/ui/widgets/SetShown.h"

DESCRIBE(NormalWorker, workerSke, appearPartic, disappearPartic, apperaTime, disapperaTime, ShowWorker, HideWorker)

Routine NormalWorker::AppearWorker() {
    SetShown(workerSke, false);
    SetShown(appearPartic, true);
    co_await WaitSeconds(apperaTime);
    SetShown(workerSke, true);
}

Routine NormalWorker::DisppearWorker() {
    SetShown(disappearPartic, true);
    // Leaves the particles time to be seen before the whole object is destroyed.
    co_await WaitSeconds(disapperaTime);
    Object().Destroy();
}
