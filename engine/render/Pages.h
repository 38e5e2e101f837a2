// The texture array in which all pictures and letters lie, so that one call can draw them all.
#pragma once

#include <cstdint>
#include <functional>
#include <vector>

class Pages {
public:
    static constexpr int side = 1024;

    // Pixels are red, green, blue and alpha, the colours multiplied by alpha, the top row first.
    using Pixels = std::vector<uint8_t>;

    static int Take();  // a number of one's own
    static void Release(int page);
    // Kept until there is a screen. Areas that start and end at multiples of 8 may be drawn much smaller than they are.
    static void Write(int page, int x, int y, int width, int height, Pixels pixels);
    // Called before the next frame is drawn, to write what takes time to read.
    static void WriteLater(std::function<void()> write);

    // The frame's share: hands what is new to the graphics card.
    static void Upload();
    // Halves an image, for drawing it small.
    static Pixels Half(const Pixels& pixels, int width, int height);
};
