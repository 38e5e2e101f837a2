// Push balls: offers that appear on the board after merges.
#pragma once

#include "engine/host/Log.h"
#include "engine/scene/Vector.h"

class MatchObjectDefinition;

class PushManager {
public:
    static void PushBalloon(const MatchObjectDefinition& made, Vec3 place) { UNBUILT("push balls"); }
};
