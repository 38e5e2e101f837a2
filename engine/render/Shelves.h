// Finds room for rectangles on a square page, in rows of about the same height.
#pragma once

#include <optional>
#include <vector>

class Shelves {
public:
    explicit Shelves(int side) : side(side) {}

    struct Place {
        int x, y;
    };
    // None when the page is full.
    std::optional<Place> Take(int width, int height) {
        Shelf* best = nullptr;
        for (Shelf& each : shelves)
            if (each.height >= height && side - each.used >= width && (!best || each.height < best->height))
                best = &each;
        // A low thing on a high shelf wastes room that a new shelf may save.
        if (width <= side && top + height <= side && (!best || best->height > height * 5 / 4 + 4)) {
            best = &shelves.emplace_back(Shelf{top, height, 0});
            top += height;
        }
        if (!best) return {};
        Place place{best->used, best->y};
        best->used += width;
        return place;
    }

private:
    struct Shelf {
        int y, height, used;
    };
    int side, top = 0;
    std::vector<Shelf> shelves;
};
