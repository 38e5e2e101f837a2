// What someone who looks at the game can tell of events; see game/core/Spectator.h.
#pragma once

#include <string>
#include <vector>

namespace Spectator {

struct Event {
    std::string id, name;                   // the track's, and which event it is; empty without one
    int exp = 0, levels = 0, received = 0;  // of both sides
    bool isOver = false, isBought = false;
};
std::vector<Event> Events();

}  // namespace Spectator
