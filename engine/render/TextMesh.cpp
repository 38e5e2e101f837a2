/*
 * Lays out a text and places it in the world around its pivot. Measuring and drawing both hand the
 * current text and style to the one kept layout first, so changed fields need no notice.
 */
#include "engine/render/TextMesh.h"

DESCRIBE(TextMesh, text, size, bold, width, pivot, alignment, color, effect, effectColor, effectDistance)

TextLayout& TextMesh::Layout() const {
    TextStyle style;
    style.size = size;
    style.bold = bold;
    style.width = width;
    style.alignment = alignment;
    layout.Set(text, style);
    return layout;
}

Vec2 TextMesh::Size() const { return Layout().Size(); }

Box TextMesh::WorldBounds() const {
    Vec2 whole = Size(), min = -(pivot * whole);
    Box bounds;
    if (whole.x <= 0) return bounds;
    for (Vec2 corner : {min, Vec2{min.x + whole.x, min.y}, min + whole, Vec2{min.x, min.y + whole.y}})
        bounds.Add(Object().World().Point(corner));
    return bounds;
}

void TextMesh::Draw(Canvas& canvas) {
    TextLook look;
    look.color = color;
    look.effect = effect;
    look.effectColor = effectColor;
    look.effectDistance = effectDistance;
    Matrix place = Object().World();
    // Moves the origin alone: a text 2 wide with pivot 0.5 starts at -1 in the object's own units.
    place.place = place.Point(-(pivot * Size()));
    Layout().Draw(canvas, place, look);
}
