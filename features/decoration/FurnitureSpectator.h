// What someone who looks at the game can tell of furnishing; see game/core/Spectator.h.
#pragma once

#include <map>
#include <string>

namespace Spectator {

// Pieces in the bag, by kind.
std::map<std::string, int> Bag();

}  // namespace Spectator
