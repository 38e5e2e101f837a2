// A rectangle in the world, y upwards, that can be moved as a whole.
#pragma once

#include "engine/scene/SceneObject.h"

// Keeps the four edges and works out centre and size from them, so these can't disagree.
struct UberBounds {
    float Left = 0, Right = 0, Top = 0, Bottom = 0;

    UberBounds() = default;
    // Bottom comes before top here, unlike in the order of the fields.
    UberBounds(float left, float right, float bottom, float top) : Left(left), Right(right), Top(top), Bottom(bottom) {}

    float X() const { return Left + Width() * 0.5f; }
    float Y() const { return Bottom + Height() * 0.5f; }
    float Width() const { return Right - Left; }
    float Height() const { return Top - Bottom; }
    float HalfWidth() const { return Width() * 0.5f; }
    float HalfHeight() const { return Height() * 0.5f; }

    // Keeps the size: 0 to 4 across, centred on x = 10, becomes 8 to 12.
    void CenterOn(float x, float y) {
        float width = HalfWidth(), height = HalfHeight();
        *this = {x - width, x + width, y - height, y + height};
    }
    bool ContainsX(float x) const { return Left <= x && x <= Right; }
    bool ContainsY(float y) const { return Bottom <= y && y <= Top; }
    // Tests only the object's position, not its extent; the edges count as inside.
    bool Contains(const SceneObject& object) const {
        return ContainsX(object.Position().x) && ContainsY(object.Position().y);
    }
};
