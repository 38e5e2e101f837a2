/*
 * Keeps a copy of the corners placed in the world, with their bounds, and makes it anew when the
 * object's world version or the colour has changed.
 */
#include "engine/render/MeshRenderable.h"

DESCRIBE(MeshRenderable, color)

void MeshRenderable::Refresh() const {
    if (madeFor == Object().WorldVersion() && madeColor == color) return;
    madeFor = Object().WorldVersion();
    madeColor = color;
    placed = corners;
    bounds = {};
    for (Vertex& corner : placed) {
        corner.position = Object().World().Point(corner.position);
        bounds.Add(corner.position);
        corner.color = MultiplyColors(corner.color, PackColor(color));
    }
}

Box MeshRenderable::WorldBounds() const {
    Refresh();
    return bounds;
}

// Only Refresh fills the placed corners, and WorldBounds calls it, so the bounds must be asked for
// before drawing.
void MeshRenderable::Draw(Canvas& canvas) { canvas.Triangles(placed, indices); }
