// A small plane, or for an island that is visited a flying boat, takes things from a panel to the travel button: they
// wait on their island.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/Vector.h"

class PlaneShow {
public:
    // Several take off one after the other.
    static void Fly(const std::string& island, std::vector<std::string> objects, Vec3 from, int number = 0);

private:
    static constexpr float moveTime = 1, smallSize = 0.35f, between = 0.4f;  // seconds, share
};
