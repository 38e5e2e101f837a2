/*
 * Gives a cell an edge picture on each side where its ground stands higher than the neighbour's,
 * and removes it when that ends. Started refreshes the cell and then its neighbours, since each
 * side's edge belongs to the higher cell.
 */
#include "game/board/land/GrassEdge.h"

#include "engine/render/SpriteRenderer.h"
#include "game/board/Cell.h"
#include "game/board/land/Component_FilledWithDeath.h"
#include "game/objects/ObjectDuty.h"

DESCRIBE(GrassEdge, height, color)

void GrassEdge::Started() {
    Show();
    // Land that comes out of the fog has neighbours that stand there already.
    const Cell& cell = *Get<Cell>();
    for (Cell* neighbor : {cell.m_up.Get(), cell.m_right.Get(), cell.m_down.Get(), cell.m_left.Get()})
        if (GrassEdge* edge = neighbor ? neighbor->Get<GrassEdge>() : nullptr) edge->Show();
}

void GrassEdge::Show() {
    const Cell& cell = *Get<Cell>();
    const Cell* neighbors[]{cell.m_up, cell.m_right, cell.m_down, cell.m_left};
    bool changed = false;
    for (size_t side = 0; side < 4; ++side) {
        const Cell* neighbor = neighbors[side];
        const GrassEdge* other = neighbor ? neighbor->Get<GrassEdge>() : nullptr;
        // Height 2 hangs over 1, but 1 doesn't hang over 1. A neighbour without this component
        // counts as 0; a missing cell gets no edge.
        bool hangs = neighbor && height > (other ? other->height : 0);
        if (hangs == bool(edges[side])) continue;
        changed = true;
        if (!hangs) {
            edges[side]->Destroy();
            edges[side] = nullptr;
            continue;
        }
        SceneObject* made = HangUnder(Object(), "GroundEdge");
        if (!made) return;
        SpriteRenderer& picture = *made->Get<SpriteRenderer>();
        picture.color = color;
        // One picture serves four sides: up flips Y, right flips both, down flips X, left neither.
        picture.flipX = side == 1 || side == 2;
        picture.flipY = side < 2;
        edges[side] = *made;
    }
    // New edges on dead land must take on the dead look too.
    if (changed && cell.Dead()) cell.DeathComponent()->UpdateRendererSetAndAlignVisuals();
}
