/*
 * Hands out numbered slots from a fixed table, each with an area and the number of an outer clip.
 * Area follows those numbers anew at each call, so a change to an outer clip shows in the ones
 * inside it.
 */
#include "engine/render/Clips.h"

#include "engine/host/Log.h"

namespace {

struct Clip {
    Box area;
    int outer = 0;
    bool taken = false;
};
std::array<Clip, Clips::limit> clips;

}  // namespace

int Clips::Take() {
    // Slot 0 is never handed out, as it means no clip and ends the walk in Area.
    for (int number = 1; number < limit; ++number) {
        if (clips[number].taken) continue;
        clips[number] = {Box{}, 0, true};
        return number;
    }
    Log::Error("all {} clips are taken", limit);
    return 0;
}

void Clips::Release(int number) {
    if (number > 0 && number < limit) clips[number] = {};
}

void Clips::Set(int number, const Box& area, int outer) {
    if (number <= 0 || number >= limit || outer == number) return;
    clips[number].area = area;
    clips[number].outer = outer;
}

Box Clips::Area(int number) {
    constexpr float far = 1e9f;
    Box area{{-far, -far, 0}, {far, far, 0}};
    // As many steps as there are clips, should two name each other.
    for (int steps = 0; number != 0 && steps < limit; ++steps) {
        const Clip& clip = clips[number];
        // An inner x range of 0 to 10 within an outer one of 5 to 20 leaves 5 to 10.
        area.min = {std::max(area.min.x, clip.area.min.x), std::max(area.min.y, clip.area.min.y), 0};
        area.max = {std::min(area.max.x, clip.area.max.x), std::min(area.max.y, clip.area.max.y), 0};
        number = clip.outer;
    }
    return area;
}
