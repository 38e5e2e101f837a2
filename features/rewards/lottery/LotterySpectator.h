// What someone who looks at the game can tell of the lotteries; see game/core/Spectator.h.
#pragma once

#include <string>
#include <vector>

namespace Spectator {

struct Lottery {
    std::string name;
    int draws, freeDraws, misses;  // of this day; since the last of the two best qualities
};
std::vector<Lottery> Lotteries();

}  // namespace Spectator
