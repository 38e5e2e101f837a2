// Lets a plain scene object stand and walk by turns, such as the dragons of a friend's island.
//
//     wanderer.Init(2, 0.65f, {2.5f, 5.5f}, [] { return TvDestination{SomeTile()}; });
//     wanderer.StartWandering();
#pragma once

#include <functional>

#include "engine/scene/SceneObject.h"
#include "game/core/tables/Range.h"

struct TvDestination {
    Vec3 position;
};

class TvWanderer : public Component {
    DESCRIBED(TvWanderer, Component)
public:
    float speed = 0, speedFactor = 1;
    RangeF idleTimeRange;
    std::function<TvDestination()> getDestination;

    void Init(float speed, float speedFactor, RangeF idleTimeRange, std::function<TvDestination()> getDestination);
    void StartWandering();
    void StopWandering();

protected:
    void Created() override { StopWandering(); }

private:
    Routine Wander();
    RoutineHandle walk;
};
