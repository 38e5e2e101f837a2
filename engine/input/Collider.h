// Areas that a finger or the mouse can hit, in the world and in the UI. Nothing bumps into them.
#pragma once

#include <limits>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Vector.h"

class Collider : public Component {
    DESCRIBED(Collider, Component)
public:
    // Where several lie under a point, the one with the smallest is hit first; equal ones as they are drawn.
    float pickDepth = 0;

    virtual bool Contains(Vec2 world) const = 0;
    virtual Box Bounds() const = 0;  // in the world

protected:
    // How far from its place the object's collider goes at most, in its own units: most are ruled out by that alone.
    virtual float Reach() const { return std::numeric_limits<float>::infinity(); }
    void JoinSteps() override;
    void LeaveSteps() override;

private:
    friend class Picking;
    uint32_t place = ~0u;  // in the list of those that can be hit
};

class BoxCollider : public Collider {
    DESCRIBED(BoxCollider, Collider)
public:
    Vec2 size;  // none: as large as what the object draws
    Vec2 center;
    float leastReach = 0;  // it can be hit so wide and high at least, around what is seen

    Vec2 Size() const;
    bool Contains(Vec2 world) const override;
    bool ContainsExactly(Vec2 world) const;  // not just beside what is seen
    Box Bounds() const override;

private:
    float Reach() const override;
    Box Area() const;  // in the object's own units
};

class CircleCollider : public Collider {
    DESCRIBED(CircleCollider, Collider)
public:
    float radius = 0.5f;
    Vec2 center;

    bool Contains(Vec2 world) const override;
    Box Bounds() const override;

private:
    float Reach() const override { return center.Length() + radius; }
};

class PolygonCollider : public Collider {
    DESCRIBED(PolygonCollider, Collider)
public:
    std::vector<Vec2> path;  // the corners, in the object's own units

    bool Contains(Vec2 world) const override;
    Box Bounds() const override;
};
