// What someone who looks at the game can tell of missions; see game/core/Spectator.h.
#pragma once

#include <string>
#include <vector>

namespace Spectator {

// What the player is asked to do on the home island.
struct Mission {
    int id = 0, count = 0, needed = 0;
    std::vector<std::string> steps;  // to what is to be made, that last; none for other missions
};
std::vector<Mission> Missions();
int MissionsDone();

}  // namespace Spectator
