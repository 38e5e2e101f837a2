// The tokens that appear on the board where something is done that an activity counts. Tapped, they are its experience.
#pragma once

#include "engine/host/Log.h"
#include "engine/scene/Vector.h"
#include "features/activities/UIActivityEnum.h"

class ActivityTokens {
public:
    // For what the island counts now; otherwise there is none.
    static void CreatActivityDrwan(UIActivityEnum activity, int exp, Vec3 place) { UNBUILT("tokens of activities"); }
    static void CreatMainActivitySunDrawn(int exp, Vec3 place) { UNBUILT("tokens of the sun activity"); }
};
