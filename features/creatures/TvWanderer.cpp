/*
 * Moves an object in a straight line to one destination after another, with a random rest before
 * each; getDestination must be set before the walk starts.
 */
#include "features/creatures/TvWanderer.h"

#include <limits>

#include "engine/host/Clock.h"

DESCRIBE(TvWanderer)

void TvWanderer::Init(float speed, float speedFactor, RangeF idleTimeRange,
                      std::function<TvDestination()> getDestination) {
    this->speed = speed;
    this->speedFactor = speedFactor;
    this->idleTimeRange = idleTimeRange;
    this->getDestination = std::move(getDestination);
}

void TvWanderer::StartWandering() {
    walk.Stop();
    SetEnabled(true);
    walk = Run(Wander());
}
void TvWanderer::StopWandering() {
    SetEnabled(false);
    walk.Stop();
}

Routine TvWanderer::Wander() {
    while (IsEnabled()) {
        co_await WaitSeconds(idleTimeRange.Random());
        Vec3 destination = getDestination().position;
        Vec3 way = destination - Object().Position();
        // Already being there gives no direction, which avoids dividing by zero.
        Vec3 direction = way.Length() > 0 ? way * (1 / way.Length()) : Vec3{};
        // The distance is measured before the move, so the last step may overshoot: with 0.3 left
        // and a step of 0.5 it ends 0.2 too far for a frame, and is then set exactly on the
        // destination.
        for (float step = 0, left = std::numeric_limits<float>::max(); step < left;) {
            step = speed * speedFactor * Clock::FrameTime();
            left = (destination - Object().Position()).Length();
            Object().SetPosition(Object().Position() + direction * step);
            co_await NextFrame();
        }
        Object().SetPosition(destination);
    }
}
