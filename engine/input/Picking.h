// Which colliders lie under a point.
#pragma once

#include <vector>

#include "engine/scene/Vector.h"

class Camera;
class Collider;

class Picking {
public:
    // The enabled colliders at a point of the world, the front-most as drawn first. With a camera, only among what it
    // sees.
    static std::vector<Collider*> AllAt(Vec2 world, const Camera* seenBy = nullptr);

private:
    friend class Collider;
    static void Join(Collider& collider);
    static void Leave(Collider& collider);
};
