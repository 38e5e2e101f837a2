// Shows a picture: a drawing from the atlases, or one that came at run time, `sprite->picture = Pictures::Read(bytes)`.
#pragma once

#include "engine/render/Pictured.h"
#include "engine/ui/Widget.h"

// How it fills: towards a side, or around the middle from the top.
ENUMERATION(FillDirection, Right, Left, Up, Down, Clockwise, CounterClockwise)

class Sprite : public Widget, public Pictured {
    DESCRIBED(Sprite, Widget)
public:
    PictureRef picture;  // "drawing" or "atlas|drawing"; one with borders keeps them when stretched
    bool flipX = false, flipY = false;
    // How much of it shows. One with borders gets shorter instead of being cut.
    float fill = 1;
    FillDirection fillDirection = FillDirection::Right;
    // The part of the picture that is spread over the widget; beyond 0 to 1 the picture repeats.
    Vec2 windowPlace, windowSize{1, 1};

    const PictureRef& ShownPicture() const override { return picture; }
    void ShowPicture(const PictureRef& to) override { picture = to; }
    void Draw(Canvas& canvas) override;

private:
    Vec2 Measure(Vec2 told) const override;
    void Fill(const Box& area);
    void CutRound(const Box& area, float shown, bool clockwise);

    // What was drawn last, and of what it was made.
    struct Made {
        const Picture* picture = nullptr;
        uint32_t pictures = 0;
        Color color;
        uint32_t world = ~0u;
        Vec2 size, windowPlace, windowSize;
        float fill = 1;
        FillDirection fillDirection = FillDirection::Right;
        bool flipX = false, flipY = false;
        Light light;
        bool operator==(const Made&) const = default;
    };
    Made made;
    std::vector<Vertex> corners;
};
