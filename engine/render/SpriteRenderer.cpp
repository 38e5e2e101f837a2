/*
 * Turns a picture into coloured corners in world space and keeps them until something they were
 * made from changes. WorldBounds refreshes both the corners and the box; Draw hands over the
 * corners as they stand, so WorldBounds has to run first after a change.
 */
#include "engine/render/SpriteRenderer.h"

DESCRIBE(SpriteRenderer, picture, color, flipX, flipY, slicedSize, fill, fillsAcross)

void SpriteRenderer::Refresh() const {
    Made now{picture.Get(), Pictures::Version(), Object().WorldVersion(), color, slicedSize, fill, flipX,
             flipY,         fillsAcross};
    if (now == made) return;
    made = now;
    held = picture;
    corners.clear();
    bounds = {};
    if (!made.picture) return;
    const Picture& shown = *made.picture;
    bool sliced = slicedSize != Vec2{};
    Vec2 size = sliced ? slicedSize : shown.size / shown.pixelsPerUnit;
    Vec2 min = -(shown.pivot * size), max = min + size;
    Vertex look;
    look.color = PackColor(color);
    shown.Spread(corners, min, max, look, sliced, 1 / shown.pixelsPerUnit);
    if (fill < 1) {
        // With x from -1 to 1, a `fill` of 0.25 across cuts at -0.5.
        float share = std::max(fill, 0.0f);
        CutQuads(corners, min,
                 fillsAcross ? Vec2{Lerp(min.x, max.x, share), max.y} : Vec2{max.x, Lerp(min.y, max.y, share)});
    }
    // Flips mirror about the pivot, which lies at 0, so they come before the move into the world.
    const Matrix& world = Object().World();
    for (Vertex& corner : corners) {
        if (flipX) corner.position.x = -corner.position.x;
        if (flipY) corner.position.y = -corner.position.y;
        corner.position = world.Point(corner.position);
    }
    for (Vec2 corner : {min, Vec2{max.x, min.y}, max, Vec2{min.x, max.y}})
        bounds.Add(world.Point({flipX ? -corner.x : corner.x, flipY ? -corner.y : corner.y}));
}

Box SpriteRenderer::WorldBounds() const {
    Refresh();
    return bounds;
}

void SpriteRenderer::Draw(Canvas& canvas) { canvas.Quads(corners); }
