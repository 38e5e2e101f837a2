#pragma once

#include <string>
#include <vector>

namespace FloatingSeeds {

// One of these kinds: mostly what the board has fewest of.
std::string PickDrop(std::vector<std::string> candidates);

}  // namespace FloatingSeeds
