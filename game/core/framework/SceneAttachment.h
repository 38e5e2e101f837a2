// Lets code without a scene object run routines that go on through all scenes.
#pragma once

#include "engine/scene/Routine.h"

class SceneAttachment {
public:
    static RoutineHandle AttachCoroutine(Routine routine) { return Routines::Run(std::move(routine)); }
    static void KillCoroutine(RoutineHandle routine) { routine.Stop(); }
};
