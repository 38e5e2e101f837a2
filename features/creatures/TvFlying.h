// Lets an object hover: after a while it bobs up and down for good, such as the dragons of a friend's island.
#pragma once

#include "engine/scene/SceneObject.h"
#include "game/core/tables/Range.h"

class TvFlying : public Component {
    DESCRIBED(TvFlying, Component)
public:
    float displacementY = 0, animationDuration = 0;  // of one way, up or down
    RangeF animationDelayRange;                      // so that two don't move in step

    void Init(float displacementY, float animationDuration, RangeF animationDelayRange);
    void StartFlying();
    void StopFlying();  // one that bobs already goes on

private:
    Routine FlyingLoop();
    RoutineHandle flight;
};
