// A drawing as it lies in the baked atlases, and the look-up by name.
#pragma once

#include <string>
#include <string_view>

#include "engine/scene/Vector.h"

struct Picture {
    std::string name;           // "atlas|drawing"
    Vec2 size;                  // in pixels of the drawing
    Vec2 pivot{0.5f, 0.5f};     // shares of the size, from the lower left
    float pixelsPerUnit = 100;  // how many of its pixels make one world unit
    // How far from each edge a stretched picture keeps its own size: left, bottom, right, top, in pixels.
    float left = 0, bottom = 0, right = 0, top = 0;
    // Where it lies: the page of the texture array, and the corners on it. Empty margins are cut away, so what is drawn
    // is the part from `trimMin` to `trimMax`, in pixels from the lower left.
    int page = 0;
    Vec2 uvMin, uvMax, trimMin, trimMax;
};

class Pictures {
public:
    // By "atlas|drawing", or by the drawing's name alone where that is unique. None when there is none.
    static const Picture* Find(std::string_view name);
    static const Picture* Find(std::string_view atlas, std::string_view drawing);
};
