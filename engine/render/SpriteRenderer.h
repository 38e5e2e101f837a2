// Shows a picture at the object's place, in the world.
#pragma once

#include "engine/render/Pictured.h"
#include "engine/render/Renderable.h"
#include "engine/render/Tinted.h"

class SpriteRenderer : public Renderable, public Tinted, public Pictured {
    DESCRIBED(SpriteRenderer, Renderable)
public:
    PictureRef picture;
    Color color;
    bool flipX = false, flipY = false;
    // With a size, in world units, the picture is stretched to it; its borders keep their own.
    Vec2 slicedSize;
    // How much of it shows, from the bottom up or, with `fillsAcross`, from the left.
    float fill = 1;
    bool fillsAcross = false;

    Color Tint() const override { return color; }
    void SetTint(Color to) override { color = to; }
    const PictureRef& ShownPicture() const override { return picture; }
    void ShowPicture(const PictureRef& to) override { picture = to; }
    Box WorldBounds() const override;
    void Draw(Canvas& canvas) override;

private:
    void Refresh() const;

    // What was drawn last, and of what it was made.
    struct Made {
        const Picture* picture = nullptr;
        uint32_t pictures = 0, world = ~0u;
        Color color;
        Vec2 slicedSize;
        float fill = 1;
        bool flipX = false, flipY = false, fillsAcross = false;
        bool operator==(const Made&) const = default;
    };
    mutable Made made;
    mutable std::vector<Vertex> corners;
    mutable Box bounds;
    mutable PictureRef held;  // keeps the place of the picture taken
};
