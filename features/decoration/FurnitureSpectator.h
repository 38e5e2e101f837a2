// What someone who looks at the game can tell of furnishing; see game/core/Spectator.h.
#pragma once

#include <map>
#include <string>

namespace Spectator {

// What is in the bags, furniture and the fish of this island, by kind.
std::map<std::string, int> Bag();

}  // namespace Spectator
