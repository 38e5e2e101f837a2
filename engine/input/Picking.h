// Which colliders lie under a point.
#pragma once

#include <vector>

#include "engine/scene/Vector.h"

class Camera;
class Collider;

class Picking {
public:
    // The enabled collider at a point of the world that is in front, as drawn; none where there is none. With a camera,
    // only among what it sees.
    static Collider* At(Vec2 world, const Camera* seenBy = nullptr);
    // All of them, in the order in which they would be hit.
    static std::vector<Collider*> AllAt(Vec2 world, const Camera* seenBy = nullptr);

private:
    friend class Collider;
    static void Join(Collider& collider);
    static void Leave(Collider& collider);
};
