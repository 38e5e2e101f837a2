/*
 * Keeps the list of colliders that can be hit and finds those under a point, the first to be hit
 * in front. Each collider remembers its index in the list, so that leaving needs no search. AllAt
 * sifts by layer, then by distance, then by the exact shape, and works out the draw order for the
 * hits alone.
 */
#include "engine/input/Picking.h"

#include "engine/input/Collider.h"
#include "engine/render/Camera.h"
#include "engine/render/Renderable.h"
#include "engine/scene/Layers.h"

namespace {

std::vector<Collider*> all;

struct Hit {
    Collider* collider;
    DrawOrder order;
    bool operator<(const Hit& other) const {
        if (collider->pickDepth != other.collider->pickDepth) return collider->pickDepth < other.collider->pickDepth;
        return order > other.order;
    }
};

// Where the object stands for a finger: as what it draws itself, or else as the front-most of what it draws at the
// point with the objects below it, other than those that can be hit themselves.
DrawOrder OrderAt(Vec2 world, const SceneObject& object) {
    if (const Renderable* own = object.Get<Renderable>()) return own->Order();
    // A collider can be hit beside what is drawn; then no part lies under the point and the
    // front-most of all parts counts.
    DrawOrder there, anywhere;
    object.VisitTree([&](SceneObject& each) {
        if (!each.IsActiveInTree() || (&each != &object && each.Get<Collider>())) return false;
        for (Renderable* part : each.GetAll<Renderable>()) {
            DrawOrder order = part->Order();
            anywhere = std::max(anywhere, order);
            if (part->IsRunning() && part->WorldBounds().Contains(world)) there = std::max(there, order);
        }
        return true;
    });
    return there != DrawOrder{} ? there : anywhere;
}

}  // namespace

void Picking::Join(Collider& collider) {
    if (collider.place != ~0u) return;
    collider.place = uint32_t(all.size());
    all.push_back(&collider);
}

void Picking::Leave(Collider& collider) {
    if (collider.place == ~0u) return;
    // The last one fills the gap: when A leaves A, B, C, the list becomes C, B. If the leaving one
    // is itself the last, its place is set once more here, so it may be cleared only at the end.
    all[collider.place] = all.back();
    all[collider.place]->place = collider.place;
    all.pop_back();
    collider.place = ~0u;
}

std::vector<Collider*> Picking::AllAt(Vec2 world, const Camera* seenBy) {
    uint32_t layers = ~0u;
    if (seenBy)
        for (int layer = 0; layer < Layers::limit; ++layer)
            if (!seenBy->Sees(layer)) layers &= ~(1u << layer);
    std::vector<Hit> hits;
    for (Collider* each : all) {
        const SceneObject& object = each->Object();
        if (!(layers >> object.layer & 1)) continue;
        const Matrix& at = object.World();
        Vec2 away = world - at.place.Flat();
        // The sum of the squares is never below the square of the greatest stretch, so nothing is
        // ruled out wrongly. Scaled by 2 it is 8, where 4 would do. An infinite reach rules out
        // nothing.
        float reach = each->Reach(), scale = at.x.x * at.x.x + at.x.y * at.x.y + at.y.x * at.y.x + at.y.y * at.y.y;
        if (away.x * away.x + away.y * away.y > reach * reach * scale) continue;
        if (each->Contains(world)) hits.push_back({each, OrderAt(world, object)});
    }
    std::sort(hits.begin(), hits.end());
    std::vector<Collider*> colliders;
    for (const Hit& hit : hits) colliders.push_back(hit.collider);
    return colliders;
}
