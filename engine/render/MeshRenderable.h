// Free triangles at the object's place, for shapes made by code.
#pragma once

#include "engine/render/Renderable.h"

class MeshRenderable : public Renderable {
    DESCRIBED(MeshRenderable, Renderable)
public:
    Color color;
    // Positions are the object's own. Call Changed() after a change of either.
    std::vector<Vertex> corners;
    std::vector<uint16_t> indices;
    void Changed() { madeFor = ~0u; }

    Box WorldBounds() const override;
    void Draw(Canvas& canvas) override;

private:
    void Refresh() const;
    mutable std::vector<Vertex> placed;
    mutable Box bounds;
    mutable uint32_t madeFor = ~0u;
    mutable Color madeColor;
};
