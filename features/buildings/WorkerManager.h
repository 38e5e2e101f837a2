// The player's workers. One goes out for each work and comes home at its end. They are counted as currencies; the
// second one is hired for a time, and always goes first.
#pragma once

#include "engine/scene/Enumeration.h"

class DrawnObject;
class MatchObjectDefinition;
class SceneObject;

// Who can start a repair now: nobody, a worker or energy, or only a super worker.
ENUMERATION(WorkerType, 空, 普通工人, 超级工人)

class WorkerManager {
public:
    static bool HaveAvailabelWorker();
    // Sends one out, if there is one.
    static bool UseWorker(const MatchObjectDefinition* work);
    static void UseWorkerImmediately(const MatchObjectDefinition* work);
    // He is used up, unless there is nothing for him to repair.
    static bool SendSuperWorker(DrawnObject& worker, DrawnObject& site);
    // One comes home.
    static void ResetWorker();
    // Home, too, is whoever worked on an island that was damaged and began anew.
    static void BringBackLost();

    static WorkerType HasAnyWorker();
    // All waiting repairs show who can start them.
    static void CheckAllFixBuild();

    // A figure at work on that object.
    static SceneObject* CreatWorkerDrawn(DrawnObject& work);
    // Those on the board leave for the workers' bar, where they have been counted all along.
    static void FlyWorker();
    static void RecycleWorker(SceneObject& effect);  // he, or the dust in his place, goes
};
