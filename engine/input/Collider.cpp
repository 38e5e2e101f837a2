/*
 * Tests whether a point of the world lies in a box, circle or polygon, and gives the bounds of
 * each in the world. For the test the point is mostly taken back into the object's own units by
 * its inverse matrix; for the bounds, corners go the other way. Colliders are known to Picking
 * from JoinSteps to LeaveSteps.
 */
#include "engine/input/Collider.h"

#include "engine/input/Picking.h"
#include "engine/render/Renderable.h"

DESCRIBE(Collider, pickDepth)
DESCRIBE(BoxCollider, size, center, leastReach)
DESCRIBE(CircleCollider, radius, center)
DESCRIBE(PolygonCollider, path)

void Collider::JoinSteps() {
    Component::JoinSteps();
    Picking::Join(*this);
}

// Picking keeps plain pointers, so a collider has to leave before it is destroyed.
void Collider::LeaveSteps() {
    Component::LeaveSteps();
    Picking::Leave(*this);
}

static Box BoundsOf(const SceneObject& object, std::initializer_list<Vec2> points) {
    Box bounds;
    for (Vec2 point : points) bounds.Add(object.World().Point(point));
    return bounds;
}

// ---- BoxCollider ----

Box BoxCollider::Area() const {
    if (size != Vec2{}) return Box::Around(center, size);
    const Renderable* drawn = Get<Renderable>();
    Box bounds = drawn ? drawn->WorldBounds() : Renderable::BoundsOfTree(Object());
    if (bounds.IsEmpty()) return bounds;
    Matrix back = Object().World().Inverse();
    Box area;
    area.Add(back.Point(bounds.min));
    area.Add(back.Point(bounds.max));
    return area;
}

// No corner is farther away than the centre plus half the diagonal: centre (3, 4) and size (6, 8)
// give 5 + 5 = 10.
float BoxCollider::Reach() const { return size != Vec2{} ? center.Length() + size.Length() / 2 : Collider::Reach(); }

Vec2 BoxCollider::Size() const { return Area().Size().Flat(); }

bool BoxCollider::ContainsExactly(Vec2 world) const {
    return Area().Contains(Object().World().Inverse().Point(world).Flat());
}

bool BoxCollider::Contains(Vec2 world) const {
    const Matrix& at = Object().World();
    if (const Renderable* drawn = size == Vec2{} && at.x.y == 0 && at.y.x == 0 ? Get<Renderable>() : nullptr) {
        // Nearly all on a board: as what they draw isn't turned, nothing needs to be reckoned back.
        Box seen = drawn->WorldBounds();
        if (seen.IsEmpty()) return false;
        Vec3 wide = seen.Size();
        // leastReach is in the object's units but seen in the world's: scaled by 2, 1.5 becomes 3.
        // A mirrored object has a negative scale, hence abs.
        Vec2 least{std::abs(at.x.x) * leastReach, std::abs(at.y.y) * leastReach};
        return Box::Around(seen.Center(), {std::max(wide.x, least.x), std::max(wide.y, least.y), 0}).Contains(world);
    }
    Box area = Area();
    if (area.IsEmpty()) return false;
    Vec3 seen = area.Size();
    area = Box::Around(area.Center(), {std::max(seen.x, leastReach), std::max(seen.y, leastReach), seen.z});
    return area.Contains(Object().World().Inverse().Point(world).Flat());
}

// Takes all four corners: of a square turned by 45 degrees, two opposite ones can lie straight
// above each other and span no width.
Box BoxCollider::Bounds() const {
    Box area = Area();
    if (area.IsEmpty()) return area;
    return BoundsOf(Object(), {area.min.Flat(), {area.max.x, area.min.y}, area.max.Flat(), {area.min.x, area.max.y}});
}

// ---- CircleCollider ----

bool CircleCollider::Contains(Vec2 world) const {
    return (Object().World().Inverse().Point(world).Flat() - center).Length() <= radius;
}

Box CircleCollider::Bounds() const {
    return BoundsOf(Object(), {center - Vec2{radius, radius}, center + Vec2{radius, radius}});
}

// ---- PolygonCollider ----

bool PolygonCollider::Contains(Vec2 world) const {
    Vec2 point = Object().World().Inverse().Point(world).Flat();
    bool inside = false;
    // Starts with the edge from the last corner to the first, which closes the shape. An empty
    // path never enters the loop and contains nothing.
    for (size_t i = 0, before = path.size() - 1; i < path.size(); before = i++) {
        Vec2 from = path[before], to = path[i];
        // Counts the edges to the right of the point; an odd number means inside. Level edges fail
        // the first test, so nothing is divided by zero.
        if ((from.y > point.y) != (to.y > point.y) &&
            point.x < from.x + (point.y - from.y) / (to.y - from.y) * (to.x - from.x))
            inside = !inside;
    }
    return inside;
}

Box PolygonCollider::Bounds() const {
    Box bounds;
    for (Vec2 corner : path) bounds.Add(Object().World().Point(corner));
    return bounds;
}
