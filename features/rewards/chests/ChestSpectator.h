// What someone who looks at the game can tell of won chests; see game/core/Spectator.h.
#pragma once

namespace Spectator {

struct Chests {
    int won = 0;   // wherever they are: in the room, on the way home, on the board
    int gems = 0;  // the player's, and those for which chests were opened
};
Chests WonChests();

}  // namespace Spectator
