// Letters as small pictures on pages of the texture array, made when first drawn at a size.
#pragma once

#include "engine/scene/Vector.h"

struct Glyph {
    int page;
    Vec2 uvMin, uvMax;
    Vec2 min, max;  // in pixels from its origin on the base line; nothing to draw when both are the same
};

class Glyphs {
public:
    // Sizes and widths are in steps of a pixel.
    static constexpr int steps = 8;
    // With an outline, the letter and what surrounds it at that width.
    static const Glyph& Get(uint32_t font, uint32_t glyph, int size, int outline);

    // The frame's share, before filling: starts anew when the pages overflow.
    static void StartFrame();
    // Changes when all were made anew.
    static uint32_t Generation();
};
